import type { ActivitySchedule } from '#features/activities/activity/ActivityRules';
import { DAY } from '../Clock';
import type { Player } from '../Player';
import { dice } from './chance';
import { isBackgroundBot, weaknessOf } from './people';

/** Pace of the best and of the worst bot, compared with a player who plays daily. */
const [FIRST, LAST] = [3, 0.1];

type Span = Pick<ActivitySchedule, 'startTime' | 'endTime'> & { readonly activityId?: string };

/** Pace of a bot in a contest. Partly random for each contest, so that strong bots don't win all of them. */
function paceOf(neighbour: Player, { activityId, startTime }: Span): number {
  if (isBackgroundBot(neighbour)) return LAST;
  const luck = dice(neighbour.id, activityId ?? startTime)();
  return FIRST * (LAST / FIRST) ** ((luck + weaknessOf(neighbour)) / 2);
}

/**
 * Score of a bot in a contest so far, if a daily player gains `daily` in a day. It only depends on the time, so it also
 * works on servers without players.
 */
export function botScore(neighbour: Player, daily: number, span: Span): number {
  const until = Math.min(neighbour.world.clock.now(), span.endTime);
  return Math.floor((daily * paceOf(neighbour, span) * Math.max(0, until - span.startTime)) / DAY);
}
