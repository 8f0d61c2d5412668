import { clock } from '#engine/Clock';
import { singleton } from '../singleton';

/** The server's time, carried on frame by frame between two messages that bring it. */
export class TimerManager {
  static get instance(): TimerManager {
    return singleton(this);
  }

  /** Until the login brings the server's time, the device's own stands in: notices are dated too. */
  private ahead = Date.now() - clock.real.now;

  static getServerNowTime(): number {
    return TimerManager.instance.ahead + clock.real.now;
  }

  syncTime(serverTime: number): void {
    this.ahead = serverTime - clock.real.now;
  }
}
