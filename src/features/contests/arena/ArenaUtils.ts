import { TimerUtils } from '#framework/util/TimerUtils';
import { layerNumber, maxRank, versionFor, weeklyRewards } from './ArenaRules';

/** Where somebody sits in the arena, and what it brings. */
export const ArenaUtils = {
  layerNumber,
  maxRank,
  getMaxServerOpenDays: (refId: number): number => versionFor(refId, TimerUtils.distanceOpenServiceDay()),
  getSeeReward: () => weeklyRewards(TimerUtils.distanceOpenServiceDay()),
};
