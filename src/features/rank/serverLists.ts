import { CmdRemoteFunction } from '#protocol/net';
import { InvestProxy } from '../invest/InvestProxy';
import { RemoteProxy } from './RemoteProxy';

/** Whose servers `InvestServerList` shows, by what opens it. */
export const serverLists = {
  InvestMain: () => InvestProxy.re.getInvestInfoVO?.getServerNames() ?? [],
  ChatDialogView: () => RemoteProxy.re.getGroupServerNames(CmdRemoteFunction.KuaFuChat),
} satisfies Record<string, () => readonly string[]>;

export type ServerListOf = keyof typeof serverLists;
