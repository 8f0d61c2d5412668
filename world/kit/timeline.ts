import { DAY, nextOf } from '../Clock';
import type { Player } from '../Player';
import type { World } from '../world';
import { dice } from './chance';
import { defineWorldState } from './defineState';
import { eldersOf } from './people';

/** Scheduled call of the callback `what` for the player `who`. Plain data, so that it survives a restart. */
interface Moment {
  readonly due: number;
  readonly what: string;
  readonly who: number;
  readonly about?: unknown;
}

export interface Rhythm {
  readonly every: number;
  /** Offset in server time, in milliseconds: a time of day, or `MONDAY` plus a time of day for weekly events. */
  readonly at?: number;
  /** How far back missed events are made up for after a pause, in milliseconds. Default: one day. */
  readonly reach?: number;
  /** History to simulate when the first player joins a server, in milliseconds. */
  readonly past?: number;
}

const acts = new Map<string, (player: Player, about: any) => void>();
const rhythms = new Map<string, Rhythm>();

/** Scheduled calls, sorted by `due`. */
const queue = defineWorldState('timeline', (world) => ({ moments: plansBefore(world) }));

/** Takes over the calls of older saves, which kept them for each server. */
function plansBefore({ store: { data } }: World): Moment[] {
  const streets = Object.values(data.servers ?? {}) as { readonly reactions?: { readonly waiting: Moment[] } }[];
  return streets.flatMap(({ reactions }) => reactions?.waiting ?? []).sort((a, b) => a.due - b.due);
}

function plan(moments: Moment[], moment: Moment): void {
  moments.splice(moments.findLastIndex(({ due }) => due <= moment.due) + 1, 0, moment);
}

/**
 * Defines a callback that runs after a delay, also across restarts. `later('open', (player, gift: Gift) => …)` returns
 * a function that schedules it: `open(player, gift, HOUR)`. `about` must be plain data.
 */
export function later<T>(what: string, act: (player: Player, about: T) => void) {
  if (acts.has(what)) throw new Error(`two things that happen are called "${what}"`);
  acts.set(what, act);
  return ({ id: who, world }: Player, about: T, within: number): void =>
    plan(queue(world).moments, { due: Math.ceil(world.clock.now() + within), what, who, about });
}

/**
 * Defines an event that repeats on each server that has players. `elder` is the bot that represents the server.
 * `random` is seeded with the world's opening time, so that tests are reproducible.
 */
export function source(name: string, rhythm: Rhythm, act: (elder: Player, random: () => number) => void): void {
  later(name, (elder) => act(elder, dice(elder.world.store.data.openTime, name, elder.id, elder.world.clock.now())));
  rhythms.set(name, rhythm);
}

/** Representative bots of the servers whose repeating events are scheduled. */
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

/** Runs all calls that are due, in order. During each call the world's clock shows the time at which it was due. */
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
