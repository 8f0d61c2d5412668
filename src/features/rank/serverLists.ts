import { CmdRemoteFunction } from '#protocol/net';
import { RemoteProxy } from './RemoteProxy';

/** Whose servers `InvestServerList` shows, by what opens it. */
export const serverLists = {
  ChatDialogView: () => RemoteProxy.re.getGroupServerNames(CmdRemoteFunction.KuaFuChat),
} satisfies Record<string, () => readonly string[]>;

export type ServerListOf = keyof typeof serverLists;
