import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { TimeLineUI } from '#ui/frame/timeLine';

/** How long something lasts. */
export class TimeLine extends TimeLineUI {
  override $varName = 'TimeLine';

  /** Counts down to a server time in milliseconds; `done` runs when that has come. */
  until(end: number, done?: () => void): void {
    const show = (left: number): void => {
      this.lbTime.text = TimerUtils.leftTime(left);
    };
    countdown(this, end, show, done);
  }
}
