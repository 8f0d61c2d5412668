/*
 * Tells the badge system which contest badges are lit. `lights` goes through the contests of both
 * proxies and returns pairs of a badge path and a flag, and the events in `on` are those that can
 * change the result.
 */
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { BOARD_KINDS } from './contest';
import { kfContestProxies } from './kfContestProxies';

const { FuncOpenBc, RankStageAllReward, RankStageInfo, RankStageReward } = CmdCode;
const { ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;

/** Badges of the cross-server contests. They appear while the player can claim a reward for a rank or a score. */
export const kfChallengeRankCtrl = badges({
  fnId: eOpenRefId.kfChallengeRank,
  on: [ACTIVITY_KNOWN, ACTIVITY_REWARDING, FuncOpenBc, RankStageAllReward, RankStageInfo, RankStageReward],
  lights: () =>
    kfContestProxies().flatMap((contests) =>
      contests.records.all.flatMap((contest) => {
        const { activityId } = contest.activity;
        // A contest yields three pairs: one for its score rewards and one for each ranking. The
        // paths are built from the activity id, which keeps contests that run at the same time
        // apart.
        return [
          [contests.getRPPathRankStage(activityId), contests.hasStageReward(contest)] as const,
          ...BOARD_KINDS.map(
            (kind) => [contests.getRPPathTab(activityId, kind), contests.isActivityHasGift(contest, kind)] as const,
          ),
        ];
      }),
    ),
});
