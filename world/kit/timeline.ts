import { DAY, nextOccurrence } from '../Clock';
import type { Player } from '../Player';
import type { World } from '../world';
import { createSeededRandom } from './chance';
import { defineWorldState } from './defineState';
import { representativeBots } from './people';

/**
 * A scheduled call of a callback. `what` is the callback's name, `who` the id of the player or bot that is passed to
 * it. Plain data, so that scheduled calls survive a restart.
 */
interface DelayedCall {
  readonly due: number;
  readonly what: string;
  readonly who: number;
  readonly about?: unknown;
}

export interface RepeatOptions {
  readonly every: number;
  /** Milliseconds from midnight (server time) to the event. For an event on each Monday, add `FIRST_MONDAY`. */
  readonly at?: number;
  /** Maximum age in milliseconds of missed events that run when the server starts again. Default: one day. */
  readonly reach?: number;
  /**
   * Milliseconds of history to simulate when the first player joins a server, so that the chat, for example, already
   * has messages. Default: 0.
   */
  readonly past?: number;
}

const callbacks = new Map<string, (player: Player, about: any) => void>();
const repeatOptions = new Map<string, RepeatOptions>();

/** Scheduled calls, sorted by `due`. */
const queue = defineWorldState('timeline', (world) => ({ moments: callsFromOlderSave(world) }));

/** Reads the scheduled calls from an older save, where each server had a list of its own. */
function callsFromOlderSave({ store: { data } }: World): DelayedCall[] {
  const streets = Object.values(data.servers ?? {}) as { readonly reactions?: { readonly waiting: DelayedCall[] } }[];
  return streets.flatMap(({ reactions }) => reactions?.waiting ?? []).sort((a, b) => a.due - b.due);
}

function enqueue(moments: DelayedCall[], moment: DelayedCall): void {
  moments.splice(moments.findLastIndex(({ due }) => due <= moment.due) + 1, 0, moment);
}

/** Returns a function that schedules calls of `act`. The calls survive a restart, so `about` must be plain data. */
export function defineDelayedCall<T>(what: string, act: (player: Player, about: T) => void) {
  if (callbacks.has(what))
    throw new Error(`the name "${what}" is already used by another delayed call or repeating event`);
  callbacks.set(what, act);
  return ({ id: who, world }: Player, about: T, within: number): void =>
    enqueue(queue(world).moments, { due: Math.ceil(world.clock.now() + within), what, who, about });
}

/** Defines an event that repeats on each server that has players. `elder` is the server's first bot. */
export function defineRepeatingEvent(
  name: string,
  rhythm: RepeatOptions,
  act: (elder: Player, random: () => number) => void,
): void {
  defineDelayedCall(name, (elder) =>
    act(elder, createSeededRandom(elder.world.store.data.openTime, name, elder.id, elder.world.clock.now())),
  );
  repeatOptions.set(name, rhythm);
}

/** Servers whose repeating events are already scheduled. Each server is represented by its first bot. */
const startedServers = new WeakSet<Player>();

function startRepeating(elder: Player, moments: DelayedCall[]): void {
  const { world, id, record } = elder;
  if (startedServers.has(elder) || !world.played.some((player) => player.record.serverId === record.serverId)) return;
  startedServers.add(elder);
  for (const [what, { every, at, past = 0 }] of repeatOptions) {
    if (moments.some((moment) => moment.what === what && moment.who === id)) continue;
    enqueue(moments, { due: nextOccurrence(every, world.clock.now() - past, at), what, who: id });
  }
}

/** Brings scheduled calls forward after the machine's clock was set back. Otherwise, they would come too late. */
export function rescheduleCalls(world: World): void {
  const { moments } = queue(world);
  const now = world.clock.now();
  for (const moment of moments.splice(0)) {
    const { every, at } = repeatOptions.get(moment.what) ?? {};
    const due = every ? nextOccurrence(every, now, at) : now;
    enqueue(moments, { ...moment, due: Math.min(moment.due, due) });
  }
}

/** Runs scheduled calls that are due. During each call, the clock shows the time at which the call was due. */
export function runDueCalls(world: World): void {
  const { clock, players, store } = world;
  const { moments } = queue(world);
  for (const elder of representativeBots(world)) startRepeating(elder, moments);
  const now = clock.now();
  while (moments[0] && moments[0].due <= now) {
    const moment = moments.shift()!;
    const { due, what, who, about } = moment;
    const { every, at, reach = DAY } = repeatOptions.get(what) ?? {};
    const oldest = clock.present - reach;
    if (every) enqueue(moments, { ...moment, due: nextOccurrence(every, Math.max(due, oldest), at) });
    const player = players.get(who);
    if (!player || (every && due < oldest)) continue;
    try {
      clock.at(due, () => callbacks.get(what)?.(player, about));
    } catch (error) {
      console.error(`world: the scheduled call "${what}" failed`, error);
    }
    store.changed();
  }
}
