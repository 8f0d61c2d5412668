import { clock } from './Clock';
import { Dispatcher } from './Dispatcher';
import { type Callback, call } from './Handler';
import { type Tween, type TweenOptions, tween } from './Tween';

type Step = (next: () => void) => void;

/** Sequence of tweens, pauses and callbacks. Raises 'complete' each time the sequence ends. */
export class Timeline extends Dispatcher {
  private readonly steps: Step[] = [];
  private current: Tween | null = null;
  private run = 0;

  to(target: object, props: Readonly<Record<string, number>>, ms: number, options: TweenOptions = {}): this {
    this.steps.push((next) => {
      const done = (): void => {
        call(options.done);
        next();
      };
      this.current = tween(target, props, ms, { ...options, done });
    });
    return this;
  }

  wait(ms: number): this {
    return this.to({}, {}, ms);
  }

  call(callback: Callback): this {
    this.steps.push((next) => {
      call(callback);
      next();
    });
    return this;
  }

  play(loop = false): this {
    this.stop();
    const run = this.run;
    const start = (index: number): void => {
      if (run !== this.run) return;
      const step = this.steps[index];
      if (step) {
        step(() => start(index + 1));
        return;
      }
      this.event('complete');
      // Repeat in the next frame, not immediately: a sequence that contains only callbacks would block the game.
      if (loop && run === this.run) clock.frameOnce(1, this, start, [0]);
    };
    start(0);
    return this;
  }

  stop(): void {
    this.run++;
    this.current?.stop();
    this.current = null;
    clock.clearAll(this);
  }

  destroy(): void {
    this.stop();
    this.steps.length = 0;
    this.offAll();
  }
}
