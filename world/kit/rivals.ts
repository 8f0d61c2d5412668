import type { ActivitySchedule } from '#features/activities/activity/ActivityRules';
import { DAY } from '../Clock';
import type { Player } from '../Player';
import { createSeededRandom } from './chance';
import { isBackgroundBot, weaknessOf } from './people';

/** Speed at which the best and the worst bot earn points in a contest: 1 is that of a player who plays daily. */
const [BEST_PACE, WORST_PACE] = [3, 0.1];

type ContestPeriod = Pick<ActivitySchedule, 'startTime' | 'endTime'> & { readonly activityId?: string };

/**
 * How fast a bot earns points in a contest. Partly random for each contest, so that strong bots don't win every time.
 */
function paceOf(neighbour: Player, { activityId, startTime }: ContestPeriod): number {
  if (isBackgroundBot(neighbour)) return WORST_PACE;
  const luck = createSeededRandom(neighbour.id, activityId ?? startTime)();
  return BEST_PACE * (WORST_PACE / BEST_PACE) ** ((luck + weaknessOf(neighbour)) / 2);
}

/** Simulated score of a bot in a contest so far. `daily` is the daily score of a player who plays every day. */
export function botScore(neighbour: Player, daily: number, span: ContestPeriod): number {
  const until = Math.min(neighbour.world.clock.now(), span.endTime);
  return Math.floor((daily * paceOf(neighbour, span) * Math.max(0, until - span.startTime)) / DAY);
}
