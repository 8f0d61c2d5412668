import { clock } from '#engine/Clock';
import { singleton } from '../singleton';

/** Server time. The local clock advances it between two messages that synchronise it. */
export class TimerManager {
  static get instance(): TimerManager {
    return singleton(this);
  }

  /**
   * Difference between server time and local clock, in milliseconds. Until the login it gives the device's time, which
   * notices need.
   */
  private ahead = Date.now() - clock.real.now;

  static getServerNowTime(): number {
    return TimerManager.instance.ahead + clock.real.now;
  }

  syncTime(serverTime: number): void {
    this.ahead = serverTime - clock.real.now;
  }
}
