import { TimerUtils } from '#framework/util/TimerUtils';
import { layerNumber, maxRank, rewardVersion, weeklyRewards } from './ArenaRules';

/** Looks up galleries, seats and rewards of the arena. */
export const ArenaUtils = {
  layerNumber,
  maxRank,
  getMaxServerOpenDays: (refId: number): number => rewardVersion(refId, TimerUtils.distanceOpenServiceDay()),
  getSeeReward: () => weeklyRewards(TimerUtils.distanceOpenServiceDay()),
};
