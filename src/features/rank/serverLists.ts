import { CmdRemoteFunction } from '#protocol/net';
import { BuildingStarNewProxy } from '../buildingNewStar/BuildingStarNewProxy';
import { InvestProxy } from '../invest/InvestProxy';
import { KFChallengeGuildRankProxy } from '../kfContest/KFChallengeGuildRankProxy';
import { SpokesmanProxy } from '../spokesman/SpokesmanProxy';
import { RemoteProxy } from './RemoteProxy';
import { serverName } from './serverName';

/** Whose servers `InvestServerList` shows, by what opens it. */
export const serverLists = {
  InvestMain: () => InvestProxy.re.getInvestInfoVO?.getServerNames() ?? [],
  KFChallengeRankDetailView: (activityId) =>
    (KFChallengeGuildRankProxy.re.records.get(activityId)?.serverIds ?? []).map(serverName),
  spokesman: () => SpokesmanProxy.re.infoVO.getServerNames(),
  ChatDialogView: () => RemoteProxy.re.getGroupServerNames(CmdRemoteFunction.KuaFuChat),
  BuildingNewStarAuditionView: () => BuildingStarNewProxy.re.getBuildingNewStarMainVO.getServerNames(),
} satisfies Record<string, (activityId?: string) => readonly string[]>;

export type ServerListOf = keyof typeof serverLists;
