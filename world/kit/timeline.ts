import { DAY, nextOf } from '../Clock';
import type { Player } from '../Player';
import type { World } from '../world';
import { dice } from './chance';
import { defineWorldState } from './defineState';
import { eldersOf } from './people';

/** Something that will happen. Plain data, kept over restarts. */
interface Moment {
  readonly due: number;
  readonly what: string;
  readonly who: number;
  readonly about?: unknown;
}

export interface Rhythm {
  readonly every: number;
  /** The first moment of the day, or of the week that begins on Monday with `MONDAY`. */
  readonly at?: number;
  /** How much of a pause is made up for: what lies further back nobody will ever see. A day, if it doesn't say. */
  readonly reach?: number;
  /** How long it has gone on when somebody comes to a street on which nobody played before. */
  readonly past?: number;
}

const acts = new Map<string, (player: Player, about: any) => void>();
const rhythms = new Map<string, Rhythm>();

/** The earliest moment comes first. */
const queue = defineWorldState('timeline', (world) => ({ moments: plansBefore(world) }));

/** In worlds that were saved earlier each street kept by itself what its people were about to do. */
function plansBefore({ store: { data } }: World): Moment[] {
  const streets = Object.values(data.servers ?? {}) as { readonly reactions?: { readonly waiting: Moment[] } }[];
  return streets.flatMap(({ reactions }) => reactions?.waiting ?? []).sort((a, b) => a.due - b.due);
}

function plan(moments: Moment[], moment: Moment): void {
  moments.splice(moments.findLastIndex(({ due }) => due <= moment.due) + 1, 0, moment);
}

/**
 * Something that happens later: `const open = later('open', (player, gift: Gift) => …)`, and then `open(player, gift,
 * HOUR)`. `about` is plain data.
 */
export function later<T>(what: string, act: (player: Player, about: T) => void) {
  if (acts.has(what)) throw new Error(`two things that happen are called "${what}"`);
  acts.set(what, act);
  return ({ id: who, world }: Player, about: T, within: number): void =>
    plan(queue(world).moments, { due: Math.ceil(world.clock.now() + within), what, who, about });
}

/**
 * Something that happens again and again on each street on which somebody plays; its elder leads to all who live there.
 * `random` throws the same in each world that was opened at the same time, so that tests can rely on it.
 */
export function source(name: string, rhythm: Rhythm, act: (elder: Player, random: () => number) => void): void {
  later(name, (elder) => act(elder, dice(elder.world.store.data.openTime, name, elder.id, elder.world.clock.now())));
  rhythms.set(name, rhythm);
}

/** Streets on which all that happens again and again has begun. */
const awake = new WeakSet<Player>();

function wake(elder: Player, moments: Moment[]): void {
  const { world, id, record } = elder;
  if (awake.has(elder) || !world.played.some((player) => player.record.serverId === record.serverId)) return;
  awake.add(elder);
  for (const [what, { every, at, past = 0 }] of rhythms) {
    if (moments.some((moment) => moment.what === what && moment.who === id)) continue;
    plan(moments, { due: nextOf(every, world.clock.now() - past, at), what, who: id });
  }
}

/** Lets all that is due happen in its order, each thing at its moment: the world's clock stands there meanwhile. */
export function live(world: World): void {
  const { clock, players, store } = world;
  const { moments } = queue(world);
  for (const elder of eldersOf(world)) wake(elder, moments);
  const now = clock.now();
  while (moments[0] && moments[0].due <= now) {
    const moment = moments.shift()!;
    const { due, what, who, about } = moment;
    const { every, at, reach = DAY } = rhythms.get(what) ?? {};
    if (every) plan(moments, { ...moment, due: nextOf(every, Math.max(due, now - reach), at) });
    const player = players.get(who);
    if (!player || (every && due < now - reach)) continue;
    try {
      clock.at(due, () => acts.get(what)?.(player, about));
    } catch (error) {
      console.error(`world: "${what}" failed`, error);
    }
    store.changed();
  }
}
