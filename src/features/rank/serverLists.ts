import { CmdRemoteFunction } from '#protocol/net';
import { BuildingStarNewProxy } from '../buildingNewStar/BuildingStarNewProxy';
import { InvestProxy } from '../invest/InvestProxy';
import { RemoteProxy } from './RemoteProxy';

/** Whose servers `InvestServerList` shows, by what opens it. */
export const serverLists = {
  InvestMain: () => InvestProxy.re.getInvestInfoVO?.getServerNames() ?? [],
  ChatDialogView: () => RemoteProxy.re.getGroupServerNames(CmdRemoteFunction.KuaFuChat),
  BuildingNewStarAuditionView: () => BuildingStarNewProxy.re.getBuildingNewStarMainVO.getServerNames(),
} satisfies Record<string, () => readonly string[]>;

export type ServerListOf = keyof typeof serverLists;
