import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { weekEnd } from '#framework/time/week';
import { TimerUtils } from '#framework/util/TimerUtils';
import { TimeLineUI } from '#ui/frame/timeLine';

/** Label with a countdown. */
export class TimeLine extends TimeLineUI {
  private ownWords: string | undefined;

  /** Replaces the text beside the time. An empty text restores the original one. */
  say(words: string): void {
    this.ownWords ??= this.lbWhat.text;
    this.lbWhat.text = words || this.ownWords;
  }

  /** Counts down to a server time in milliseconds, then calls `done`. */
  until(end: number, done?: () => void): void {
    const show = (left: number): void => {
      this.lbTime.text = TimerUtils.leftTime(left);
    };
    countdown(this, end, show, done);
  }

  /** Hides the time and calls `done` at a server time in milliseconds. */
  wait(end: number, done: () => void): void {
    const show = (): void => {
      this.lbTime.text = '';
    };
    countdown(this, end, show, done);
  }

  /** Counts down to the end of the week, and starts over every Monday. */
  untilMonday(): void {
    this.until(weekEnd(), () => this.untilMonday());
  }

  /** Counts down to a server time in milliseconds, then shows that the time is over. */
  untilOver(end: number): void {
    countdown(this, end, (left) => {
      this.lbTime.text = left > 0 ? TimerUtils.leftTime(left) : Language.p181;
    });
  }
}
