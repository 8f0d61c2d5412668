import { clock } from '#engine/Clock';
import { Second } from '../constants';
import { AppFacade } from '../facade/AppFacade';
import { BaseProxy } from '../facade/BaseProxy';
import type { Name, Said } from '../facade/EventMap';
import { TimerUtils } from '../util/TimerUtils';

export interface ExpireTimer {
  readonly name: Name;
  readonly body?: unknown;
  /** Tells apart entries of one name that fall due in the same second. */
  readonly type?: string;
}

/** Never early: whoever hears of an end may look whether that has passed. */
const secondOf = (time: number): number => Math.ceil(time / Second);

/** Raises a notification, and the event of its name, when the server's clock reaches a second. */
export class ExpireTimerProxy extends BaseProxy {
  static override readonly NAME: string = 'ExpireTimerProxy';
  declare static readonly re: ExpireTimerProxy;

  private readonly due = new Map<number, ExpireTimer[]>();

  override onRegister(): void {
    clock.real.loop(Second, this, this.tick);
  }

  /** Ignored when the second has passed, or holds an entry of the same name and type. */
  add(time: number, timer: ExpireTimer): void {
    const { serverTime, timestampToSec } = TimerUtils;
    if (timestampToSec(time) < timestampToSec(serverTime)) return;
    const second = secondOf(time);
    const timers = this.due.get(second) ?? [];
    if (timers.some(({ name, type }) => name === timer.name && type === timer.type)) return;
    this.due.set(second, [...timers, timer]);
  }

  /** Drops everything that falls due in that second, whoever added it. */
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
      // A handler may add a timer for this very second.
      this.due.delete(second);
      for (const { name, body, type } of timers) {
        AppFacade.it.eventAll(name, ...([body, type] as unknown as Said<Name>));
      }
    }
  }
}
