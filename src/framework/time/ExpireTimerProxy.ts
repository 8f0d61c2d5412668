import { clock } from '#engine/Clock';
import { Second } from '../constants';
import { AppFacade } from '../facade/AppFacade';
import { BaseProxy } from '../facade/BaseProxy';
import type { EventArgs, Name } from '../facade/EventMap';
import { TimerUtils } from '../util/TimerUtils';

/** Notification to send when the timer expires: its name, its data (`body`) and its type. */
export interface ExpireTimer {
  readonly name: Name;
  readonly body?: unknown;
  /** Distinguishes timers that have the same `name` and end in the same second. */
  readonly type?: string;
}

/** Converts a time to seconds. Rounds up, so that timers never fire before their end time. */
const secondOf = (time: number): number => Math.ceil(time / Second);

/** Sends a notification, and raises the event of the same name, when the server time reaches a given second. */
export class ExpireTimerProxy extends BaseProxy {
  static override readonly NAME: string = 'ExpireTimerProxy';
  declare static readonly re: ExpireTimerProxy;

  private readonly due = new Map<number, ExpireTimer[]>();

  override onRegister(): void {
    clock.real.loop(Second, this, this.tick);
  }

  /**
   * Adds a timer that fires at `time`. Does nothing if `time` has passed, or if a timer with the same name and type
   * already ends in the same second.
   */
  add(time: number, timer: ExpireTimer): void {
    const { serverTime, timestampToSec } = TimerUtils;
    if (timestampToSec(time) < timestampToSec(serverTime)) return;
    const second = secondOf(time);
    const timers = this.due.get(second) ?? [];
    if (timers.some(({ name, type }) => name === timer.name && type === timer.type)) return;
    this.due.set(second, [...timers, timer]);
  }

  /** Removes all timers that end in the same second as `time`, including those of other features. */
  remove(time: number): void {
    this.due.delete(secondOf(time));
  }

  removeByNotifierName(time: number, name: Name, type?: string): void {
    const second = secondOf(time);
    const others = this.due.get(second)?.filter((timer) => timer.name !== name || timer.type !== type);
    if (others?.length) this.due.set(second, others);
    else this.due.delete(second);
  }

  override clear(): void {
    this.due.clear();
  }

  private tick(): void {
    const now = TimerUtils.timestampToSec(TimerUtils.serverTime);
    const seconds = [...this.due.keys()].filter((second) => second <= now).sort((a, b) => a - b);
    for (const second of seconds) {
      const timers = this.due.get(second) ?? [];
      // Remove these timers before calling the handlers, which may add new timers for the same second.
      this.due.delete(second);
      for (const { name, body, type } of timers) {
        AppFacade.it.eventAll(name, ...([body, type] as unknown as EventArgs<Name>));
      }
    }
  }
}
