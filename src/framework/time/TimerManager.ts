import { clock } from '#engine/Clock';
import { Minute } from '../constants';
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
  /** Whether a game server has sent its time. */
  private isSynced = false;

  /** Server time, rounded to whole milliseconds because the client also saves it as text. */
  static getServerNowTime(): number {
    return Math.round(TimerManager.instance.ahead + clock.real.now);
  }

  syncTime(serverTime: number): void {
    this.isSynced = true;
    this.ahead = serverTime - clock.real.now;
  }

  /**
   * Corrects the clock before the login if the device's clock is wrong. `date` is the time at which a web service sent a
   * response, as in its HTTP header "Date". Small differences are ignored, because this time is rounded to seconds.
   */
  correct(date: string | null): void {
    const time = Date.parse(date ?? '');
    if (!this.isSynced && Math.abs(time - TimerManager.getServerNowTime()) > Minute) this.ahead = time - clock.real.now;
  }
}
