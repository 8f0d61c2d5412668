import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { weekEnd } from '#framework/time/week';
import { TimerUtils } from '#framework/util/TimerUtils';
import { TimeLineUI } from '#ui/frame/timeLine';

/** How long something lasts. */
export class TimeLine extends TimeLineUI {
  private ownWords: string | undefined;

  /** Other words for a while; without any, its own again. */
  say(words: string): void {
    this.ownWords ??= this.lbWhat.text;
    this.lbWhat.text = words || this.ownWords;
  }

  /** Counts down to a server time in milliseconds; `done` runs when that has come. */
  until(end: number, done?: () => void): void {
    const show = (left: number): void => {
      this.lbTime.text = TimerUtils.leftTime(left);
    };
    countdown(this, end, show, done);
  }

  /** Shows no time until then. */
  wait(end: number, done: () => void): void {
    const show = (): void => {
      this.lbTime.text = '';
    };
    countdown(this, end, show, done);
  }

  /** Counts down to Monday, week after week. */
  untilMonday(): void {
    this.until(weekEnd(), () => this.untilMonday());
  }

  /** Counts down to a server time, and says from then on that it is over. */
  untilOver(end: number): void {
    countdown(this, end, (left) => {
      this.lbTime.text = left > 0 ? TimerUtils.leftTime(left) : Language.p181;
    });
  }
}
