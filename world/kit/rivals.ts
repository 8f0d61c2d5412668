import type { Schedule } from '#features/activities/activity/ActivityRules';
import { DAY } from '../Clock';
import type { Player } from '../Player';
import { dice } from './chance';
import { isTownsfolk, weaknessOf } from './people';

/** The best do three times as much as others who play daily, the last a tenth. */
const [FIRST, LAST] = [3, 0.1];

type Span = Pick<Schedule, 'startTime' | 'endTime'> & { readonly activityId?: string };

/** Dealt anew for each contest: the strong do well more often, but nobody wins them all. */
function paceOf(neighbour: Player, { activityId, startTime }: Span): number {
  if (isTownsfolk(neighbour)) return LAST;
  const luck = dice(neighbour.id, activityId ?? startTime)();
  return FIRST * (LAST / FIRST) ** ((luck + weaknessOf(neighbour)) / 2);
}

/**
 * What a neighbour has gathered in a contest so far, if who plays daily gathers `daily` in a day. It follows from the
 * time alone, so it holds on streets where nobody plays, too.
 */
export function rivalScore(neighbour: Player, daily: number, span: Span): number {
  const until = Math.min(neighbour.world.clock.now(), span.endTime);
  return Math.floor((daily * paceOf(neighbour, span) * Math.max(0, until - span.startTime)) / DAY);
}
