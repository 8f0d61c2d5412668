import { KFChallengeGuildRankProxy } from '#features/contests/kfContest/KFChallengeGuildRankProxy';
import { SpokesmanProxy } from '#features/contests/spokesman/SpokesmanProxy';
import { BuildingStarNewProxy } from '#features/theatre/buildingNewStar/BuildingStarNewProxy';
import { InvestProxy } from '#features/trade/invest/InvestProxy';
import { CmdRemoteFunction } from '#protocol/net';
import { RemoteProxy } from './RemoteProxy';
import { serverName } from './serverName';

/** Server names that the dialog `InvestServerList` lists, by the view or game feature that opens the dialog. */
export const serverNamesByOpener = {
  InvestMain: () => InvestProxy.re.getInvestInfoVO?.getServerNames() ?? [],
  KFChallengeRankDetailView: (activityId) =>
    (KFChallengeGuildRankProxy.re.records.get(activityId)?.serverIds ?? []).map(serverName),
  spokesman: () => SpokesmanProxy.re.infoVO.getServerNames(),
  ChatDialogView: () => RemoteProxy.re.getGroupServerNames(CmdRemoteFunction.KuaFuChat),
  BuildingNewStarAuditionView: () => BuildingStarNewProxy.re.getBuildingNewStarMainVO.getServerNames(),
} satisfies Record<string, (activityId?: string) => readonly string[]>;

/** Name of the view or game feature that opens the dialog `InvestServerList`. */
export type ServerListOpener = keyof typeof serverNamesByOpener;
