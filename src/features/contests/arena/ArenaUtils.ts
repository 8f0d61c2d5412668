import { TimerUtils } from '#framework/util/TimerUtils';
import { layerNumber, maxRank, weeklyRewards, weeklyRewardVersion } from './ArenaRules';

/** Finds the gallery (range of ranks) for an arena rank, and this server's weekly arena rewards. */
export const ArenaUtils = {
  layerNumber,
  maxRank,
  getMaxServerOpenDays: (refId: number): number => weeklyRewardVersion(refId, TimerUtils.distanceOpenServiceDay()),
  getSeeReward: () => weeklyRewards(TimerUtils.distanceOpenServiceDay()),
};
