import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { CmdRankType, CmdRemoteFunction } from '#protocol/net';
import { RankProxy } from './RankProxy';
import { RankUtils } from './RankUtils';
import { RemoteProxy } from './RemoteProxy';

const { RankDailyReward, RankDailyRewardInfo, RemoteSystemRankDailyReward, RemoteSystemRankDailyRewardInfo } = CmdCode;

/** Returns by ranking id whether to show a red dot. Omits the popularity ranking, which has no tab. */
const badgesByRanking = (isWaiting: (kind: number) => boolean): Record<number, boolean> =>
  Object.fromEntries(
    RankUtils.getRankIdsByType()
      .filter((kind) => kind !== CmdRankType.popularity)
      .map((kind) => [kind, isWaiting(kind)]),
  );

/**
 * Badge controller: marks the rankings whose leader the player can still thank today. Path 0 is for rankings of the
 * player's server, path 1 for cross-server rankings.
 */
export const rankCtrl = badges({
  fnId: EFnId.rank,
  on: [
    RankDailyReward,
    RankDailyRewardInfo,
    RemoteSystemRankDailyReward,
    RemoteSystemRankDailyRewardInfo,
    CmdCode.ServerGroup,
  ],
  lights: {
    0: () => badgesByRanking(RankProxy.re.hasDailyRewardRedPoint),
    1: () => {
      const isOpen = RemoteProxy.re.getFuncOpen(CmdRemoteFunction.KuaFu_System_Rank);
      return badgesByRanking((kind) => isOpen && RankProxy.re.hasKfDailyRewardRedPoint(kind));
    },
  },
});
