import { badges } from '#data/redpoint/badges';
import { DynamicActivityState } from '#framework/enums/activities';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { DynamicActivityProxy } from '../activity/DynamicActivityProxy';
import { DyRankActivityProxy } from './DyRankActivityProxy';

const { DynamicRankActivityInfo, DynamicRankActivityReward, FuncOpenBc } = CmdCode;

/** By contest: a place that can be paid out. */
export const dyRankActivityCtrl = badges({
  fnId: EFnId.dyRankActivity,
  on: [...[DynamicRankActivityInfo, DynamicRankActivityReward, FuncOpenBc], 'ACTIVITY_REMOVE'],
  lights: {
    '': () => {
      const ids = DyRankActivityProxy.re.getActivitySorted().map(({ activityId }) => activityId);
      return Object.fromEntries(ids.map((id) => [`${id}.${RANK_REWARD}`, hasReward(id)]));
    },
  },
});

const RANK_REWARD = 'rankReward';
export const getRPPathListItem = (activityId: string): string => dyRankActivityCtrl.path(activityId);
export const getRPPathGift = (activityId: string): string => dyRankActivityCtrl.path(activityId, RANK_REWARD);

function hasReward(activityId: string): boolean {
  const { state } = DynamicActivityProxy.re.getActivityStateByActivityId(activityId);
  const info = DyRankActivityProxy.re.getActivityRankRewardInfo(activityId);
  if (state !== DynamicActivityState.rewarding || !info?.canReceivedReward) return false;
  return !info.alreadyReceived || info.guildMemberReward;
}
