import { DAY } from '../Clock';
import type { Player } from '../Player';
import type { World } from '../world';
import { dice } from './chance';
import { isTownsfolk, NEIGHBOURS } from './people';
import { remember } from './remember';

interface Habit {
  readonly name: string;
  readonly every: number;
  readonly act: Act;
}

/** `random` throws the same in each world that was opened at the same time, so that tests can rely on it. */
type Act = (neighbour: Player, time: number, random: () => number) => void;

const habits: Habit[] = [];

/**
 * What each neighbour does once in `every`, in turn: with a day, each acts at her own hour, and somebody every 48
 * minutes. For one of them every half hour, `every` is `NEIGHBOURS` times as long.
 */
export function habit(name: string, every: number, act: Act): void {
  habits.push({ name, every, act });
}

const lived = remember('habits', ({ world }) => ({ until: world.clock.now() }));

/** Lets the neighbours live until now. What they missed while the world stood still they catch up on, a day at most. */
export function live(world: World): void {
  const now = world.clock.now();
  const due: { readonly time: number; readonly neighbour: Player; readonly habit: Habit }[] = [];
  for (const neighbour of world.players.values()) {
    if (!neighbour.isNeighbour || isTownsfolk(neighbour)) continue;
    const own = lived(neighbour);
    const from = Math.max(own.until, now - DAY);
    own.until = now;
    for (const habit of habits) {
      for (let time = nextTurn(habit, neighbour, from); time <= now; time += habit.every) {
        due.push({ time, neighbour, habit });
      }
    }
  }
  for (const { time, neighbour, habit } of due.sort((a, b) => a.time - b.time)) {
    try {
      habit.act(neighbour, time, dice(world.store.data.openTime, habit.name, neighbour.id, time));
    } catch (error) {
      console.error(`world: the neighbours' "${habit.name}" failed`, error);
    }
  }
  if (due.length > 0) world.store.changed();
}

/** When somebody's next turn comes: everybody has a time of her own. */
export function nextTurn({ name, every }: Pick<Habit, 'name' | 'every'>, { id }: Player, after: number): number {
  const turn = (id * 7 + name.length) % NEIGHBOURS;
  const first = Math.round((turn * every) / NEIGHBOURS);
  return first + (Math.floor((after - first) / every) + 1) * every;
}
