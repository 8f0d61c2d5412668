import type { Schedule } from '#features/activity/ActivityRules';
import { DAY } from '../Clock';
import type { Player } from '../Player';
import { everybody } from './people';

/** The first neighbour does three times as much as others who play daily, the last a tenth. */
const [FIRST, LAST] = [3, 0.1];

function paceOf(neighbour: Player): number {
  const rivals = everybody(neighbour.world, neighbour.record.serverId).filter(({ isNeighbour }) => isNeighbour);
  const place = rivals.indexOf(neighbour);
  // Townsfolk compete only with their guilds.
  return place < 0 ? LAST : FIRST * (LAST / FIRST) ** (place / (rivals.length - 1));
}

/** What a neighbour has gathered in an activity so far, if who plays daily gathers `daily` in a day. */
export function rivalScore(neighbour: Player, daily: number, run: Pick<Schedule, 'startTime' | 'endTime'>): number {
  const until = Math.min(neighbour.world.clock.now(), run.endTime);
  return Math.floor((daily * paceOf(neighbour) * Math.max(0, until - run.startTime)) / DAY);
}
