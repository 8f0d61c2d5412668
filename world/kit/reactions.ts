import type { Player } from '../Player';
import type { World } from '../world';
import { eldersOf } from './people';
import { rememberTogether } from './remember';

interface Waiting {
  readonly due: number;
  readonly what: string;
  readonly who: number;
  readonly about: unknown;
}

type Act = (neighbour: Player, about: any, time: number) => void;

const acts = new Map<string, Act>();
const thoughts = rememberTogether('reactions', () => ({ waiting: [] as Waiting[] }));

/**
 * What people who are not played do about something, a little later: `const thank = reaction('thank', (neighbour, gift:
 * Gift, time) => …)`, and then `thank(neighbour, gift, HOUR)`. Nothing happens when a player is asked: she decides
 * for herself. `about` is plain data, kept over restarts.
 */
export function reaction<T>(what: string, act: (neighbour: Player, about: T, time: number) => void) {
  if (acts.has(what)) throw new Error(`two reactions are called "${what}"`);
  acts.set(what, act);
  return (who: Player, about: T, within: number): void => {
    if (!who.isNeighbour) return;
    thoughts(who).waiting.push({ due: who.world.clock.now() + within, what, who: who.id, about });
  };
}

/** Lets everybody do what is due, in its order, also what follows from it. */
export function react(world: World): void {
  const now = world.clock.now();
  for (const elder of eldersOf(world)) {
    const own = thoughts(elder);
    for (let due = dueBy(own.waiting, now); due.length > 0; due = dueBy(own.waiting, now)) {
      own.waiting = own.waiting.filter((one) => !due.includes(one));
      for (const one of due) run(world, one);
    }
  }
}

const dueBy = (waiting: readonly Waiting[], now: number): Waiting[] =>
  waiting.filter(({ due }) => due <= now).sort((a, b) => a.due - b.due);

function run(world: World, { what, who, about, due }: Waiting): void {
  const neighbour = world.players.get(who);
  try {
    if (neighbour) acts.get(what)?.(neighbour, about, due);
  } catch (error) {
    console.error(`world: "${what}" failed`, error);
  }
  world.store.changed();
}
