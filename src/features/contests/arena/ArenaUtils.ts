import { TimerUtils } from '#framework/util/TimerUtils';
import { layerNumber, maxRank, rewardVersion, weeklyRewards } from './ArenaRules';

/** Finds the gallery (range of ranks) for an arena rank, and this server's weekly arena rewards. */
export const ArenaUtils = {
  layerNumber,
  maxRank,
  getMaxServerOpenDays: (refId: number): number => rewardVersion(refId, TimerUtils.distanceOpenServiceDay()),
  getSeeReward: () => weeklyRewards(TimerUtils.distanceOpenServiceDay()),
};
