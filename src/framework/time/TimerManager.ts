import { clock } from '#engine/Clock';
import { singleton } from '../singleton';

/** Clock with the server's time. Some server messages set it; between them, the device's clock advances it. */
export class TimerManager {
  static get instance(): TimerManager {
    return singleton(this);
  }

  /**
   * Difference between the server time and the local clock, in milliseconds. Before the login, the device's time is
   * used as server time, because notices already need it.
   */
  private ahead = Date.now() - clock.real.now;

  /** Server time, rounded to whole milliseconds because the client also saves it as text. */
  static getServerNowTime(): number {
    return Math.round(TimerManager.instance.ahead + clock.real.now);
  }

  syncTime(serverTime: number): void {
    this.ahead = serverTime - clock.real.now;
  }
}
