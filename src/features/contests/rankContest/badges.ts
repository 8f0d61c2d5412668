import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { DynamicActivityState } from '#framework/enums/activities';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { stageScore } from './claims';
import { DyRankActivityProxy } from './DyRankActivityProxy';
import type { DyRankActivityVO } from './DyRankActivityVO';
import { RankStageRewardProxy } from './RankStageRewardProxy';

const { DynamicGuildMemberRank, DynamicRankActivityInfo, DynamicRankActivityReward, FuncOpenBc } = CmdCode;
const { RankInfo, RankStageAllReward, RankStageInfo, RankStageReward } = CmdCode;

const RANK_REWARD = 'rankReward';
const RANK_STAGE = 'rankStage';

/** Badge controller: marks contests while the player can claim a rank reward or a stage reward. */
export const dyRankActivityCtrl = badges({
  fnId: EFnId.dyRankActivity,
  on: [
    DynamicRankActivityInfo,
    DynamicRankActivityReward,
    FuncOpenBc,
    RankInfo,
    RankStageInfo,
    RankStageReward,
    RankStageAllReward,
    DynamicGuildMemberRank,
    'ACTIVITY_KNOWN',
  ],
  lights: () =>
    DyRankActivityProxy.re.all.flatMap((record) => [
      [getRPPathGift(record.activityId), hasReward(record)] as const,
      [getRPPathRankStage(record.activityId), hasStageReward(record)] as const,
    ]),
});

/** Returns the path of a contest's badge: below the badge of the contest list, if the list shows the contest. */
export function getRPPathListItem(activityId: string): string {
  const isElsewhere = DyRankActivityProxy.re.getDyRankActivityVO(activityId)?.isShow() === false;
  return isElsewhere ? activityId : dyRankActivityCtrl.path(activityId);
}
/** Path of the badge for the rank reward of a contest. */
export const getRPPathGift = (activityId: string): string => RPPathMgr.p2(getRPPathListItem(activityId), RANK_REWARD);
/** Path of the badge for the stage rewards of a contest. */
export const getRPPathRankStage = (activityId: string): string =>
  RPPathMgr.p2(getRPPathListItem(activityId), RANK_STAGE);

export const canClaimContestReward = (record: DyRankActivityVO): boolean => hasReward(record) || hasStageReward(record);

function hasReward({ activityId }: DyRankActivityVO): boolean {
  const { state } = DynamicActivityProxy.re.getActivityStateByActivityId(activityId);
  const info = DyRankActivityProxy.re.getActivityRankRewardInfo(activityId);
  if (state !== DynamicActivityState.rewarding || !info?.canReceivedReward) return false;
  return !info.alreadyReceived || info.guildMemberReward;
}

function hasStageReward(record: DyRankActivityVO): boolean {
  const taken = RankStageRewardProxy.re.getIds(record.activityId);
  const score = stageScore(record);
  return !!taken && record.getRankStageRef().some(({ refId, process }) => !taken.includes(refId) && score >= process);
}
