import type { Method } from './Dispatcher';
import { hooks } from './hooks';

interface Entry {
  readonly caller: unknown;
  readonly method: Method;
  readonly args: readonly unknown[];
  /** Time until the call, or between repeated calls. In milliseconds, or in frames if `byFrame` is set. */
  readonly period: number;
  readonly byFrame: boolean;
  readonly repeat: boolean;
  readonly born: number;
  due: number;
  live: boolean;
}

/** Maximum length of a chain of `callLater` callbacks, each scheduled by the previous one, within a frame. */
const LATER_ROUNDS = 20;

/** Set of timers. Time only passes for them when `advance` is called. */
export class Timers {
  /** Time that has passed for these timers in milliseconds: the sum of all `advance` calls. */
  now = 0;
  /** Length of the current frame in milliseconds. */
  delta = 0;
  frame = 0;
  private entries: Entry[] = [];
  private readonly byCaller = new Map<unknown, Entry[]>();
  private later: Entry[] = [];

  once(ms: number, caller: unknown, method: Method, args?: readonly unknown[], replace = true): void {
    this.add(ms, false, false, caller, method, args, replace);
  }

  /** Calls the method repeatedly, for the first time after one period. */
  loop(ms: number, caller: unknown, method: Method, args?: readonly unknown[], replace = true): void {
    this.add(ms, false, true, caller, method, args, replace);
  }

  frameOnce(frames: number, caller: unknown, method: Method, args?: readonly unknown[], replace = true): void {
    this.add(frames, true, false, caller, method, args, replace);
  }

  frameLoop(frames: number, caller: unknown, method: Method, args?: readonly unknown[]): void {
    this.add(frames, true, true, caller, method, args, true);
  }

  /** Calls the method once at the end of the frame, even if requested several times. */
  callLater(caller: unknown, method: Method): void {
    if (this.later.some((e) => e.live && e.caller === caller && e.method === method)) return;
    this.later.push({ ...LATER_DEFAULTS, caller, method });
  }

  clear(caller: unknown, method: Method): void {
    for (const entry of this.byCaller.get(caller) ?? []) if (entry.method === method) entry.live = false;
    for (const entry of this.later) if (entry.caller === caller && entry.method === method) entry.live = false;
    this.forgetDead(caller);
  }

  clearAll(caller: unknown): void {
    const own = this.byCaller.get(caller);
    if (own) {
      for (const entry of own) entry.live = false;
      this.byCaller.delete(caller);
    }
    for (const entry of this.later) if (entry.caller === caller) entry.live = false;
  }

  has(caller: unknown, method: Method): boolean {
    return this.byCaller.get(caller)?.some((e) => e.method === method) ?? false;
  }

  /** Number of active timers. */
  get count(): number {
    let count = 0;
    for (const own of this.byCaller.values()) count += own.length;
    return count;
  }

  advance(ms: number): void {
    this.delta = ms;
    this.now += ms;
    this.frame++;
    const { entries, frame } = this;
    for (let i = 0, end = entries.length; i < end; i++) {
      const entry = entries[i]!;
      if (!entry.live || entry.born === frame) continue;
      const time = entry.byFrame ? frame : this.now;
      if (time < entry.due) continue;
      if (entry.repeat) entry.due = nextDue(entry, time);
      else {
        entry.live = false;
        this.forgetDead(entry.caller);
      }
      run(entry);
    }
    if (this.entries.some((e) => !e.live)) this.entries = this.entries.filter((e) => e.live);
  }

  flushLater(): void {
    for (let round = 0; round < LATER_ROUNDS && this.later.length > 0; round++) {
      const calls = this.later;
      this.later = [];
      for (const entry of calls) if (entry.live) run(entry);
    }
  }

  private add(
    period: number,
    byFrame: boolean,
    repeat: boolean,
    caller: unknown,
    method: Method,
    args: readonly unknown[] = [],
    replace: boolean,
  ): void {
    if (replace) this.clear(caller, method);
    const due = (byFrame ? this.frame : this.now) + period;
    const entry = { caller, method, args, period, byFrame, repeat, born: this.frame, due, live: true };
    this.entries.push(entry);
    const own = this.byCaller.get(caller);
    if (own) own.push(entry);
    else this.byCaller.set(caller, [entry]);
  }

  private forgetDead(caller: unknown): void {
    const own = this.byCaller.get(caller);
    if (!own) return;
    const live = own.filter((e) => e.live);
    if (live.length === 0) this.byCaller.delete(caller);
    else this.byCaller.set(caller, live);
  }
}

const LATER_DEFAULTS = { args: [], period: 0, byFrame: false, repeat: false, born: 0, due: 0, live: true };

/**
 * Time of the next call of a repeating timer. Calls that were missed during a long frame are skipped, and the following
 * ones keep their original schedule.
 */
function nextDue(entry: Entry, time: number): number {
  if (entry.period <= 0) return time;
  return entry.due + entry.period * (Math.floor((time - entry.due) / entry.period) + 1);
}

function run(entry: Entry): void {
  try {
    entry.method.apply(entry.caller, entry.args as unknown[]);
  } catch (error) {
    hooks.failed(error, 'timer');
  }
}

/** Drives all timers, tweens, animations and skeletons. Tests advance it with `step`. */
export class Clock extends Timers {
  /** Speed factor of all timers except those of `real`. */
  scale = 1;
  /** Timers that run after the normal ones of the same frame. */
  readonly late = new Timers();
  /** Timers that ignore `scale`, for example for network timeouts. */
  readonly real = new Timers();

  step(ms: number): void {
    this.real.advance(ms);
    this.advance(ms * this.scale);
    this.late.advance(ms * this.scale);
    this.real.flushLater();
    this.flushLater();
  }

  /** Removes all timers of an owner. */
  release(owner: unknown): void {
    this.clearAll(owner);
    this.late.clearAll(owner);
    this.real.clearAll(owner);
  }
}

export const clock = new Clock();
