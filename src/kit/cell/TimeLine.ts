import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { weekEnd } from '#framework/time/week';
import { TimerUtils } from '#framework/util/TimerUtils';
import { TimeLineUI } from '#ui/frame/timeLine';

/** Line of text with a countdown, such as the time until an activity ends. */
export class TimeLine extends TimeLineUI {
  private ownWords: string | undefined;

  /** Replaces the text beside the countdown. An empty text restores the original one. */
  say(words: string): void {
    this.ownWords ??= this.lbWhat.text;
    this.lbWhat.text = words || this.ownWords;
  }

  /** Shows a countdown to a server time in milliseconds, then calls `done`. */
  until(end: number, done?: () => void): void {
    const show = (left: number): void => {
      this.lbTime.text = TimerUtils.leftTime(left);
    };
    countdown(this, end, show, done);
  }

  /** Calls `done` at a server time in milliseconds, without showing a countdown. */
  wait(end: number, done: () => void): void {
    const show = (): void => {
      this.lbTime.text = '';
    };
    countdown(this, end, show, done);
  }

  /** Shows a countdown to the end of the week, which starts again every Monday. */
  untilMonday(): void {
    this.until(weekEnd(), () => this.untilMonday());
  }

  /** Shows a countdown to a server time in milliseconds, then a text that the time is over. */
  untilOver(end: number): void {
    countdown(this, end, (left) => {
      this.lbTime.text = left > 0 ? TimerUtils.leftTime(left) : Language.p181;
    });
  }
}
