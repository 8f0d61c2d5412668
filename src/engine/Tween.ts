import { clock } from './Clock';
import { type Ease, ease } from './ease';
import { type Callback, call } from './Handler';
import { hooks } from './hooks';

export interface TweenOptions {
  ease?: Ease;
  delay?: number;
  done?: Callback;
  /** Called after each change of the values. */
  step?: () => void;
  /** Stops the target's other tweens first. */
  replace?: boolean;
}

type Numbers = Record<string, number>;

/** Animation of an object's numeric properties. Stops without calling `done` if the target is destroyed. */
export class Tween {
  live = true;
  private from: Numbers | null = null;
  private passed = 0;

  constructor(
    readonly target: object,
    private readonly to: Readonly<Numbers>,
    private readonly ms: number,
    private readonly options: TweenOptions,
  ) {}

  stop(): void {
    this.live = false;
  }

  /** Jumps to the end values and calls `done`. */
  complete(): void {
    if (this.live) this.advance(Number.POSITIVE_INFINITY);
  }

  advance(delta: number): void {
    const target = this.target as Numbers;
    if ((target as unknown as { destroyed?: boolean }).destroyed) {
      this.live = false;
      return;
    }
    this.passed += delta;
    const time = this.passed - (this.options.delay ?? 0);
    if (time < 0) return;
    this.from ??= Object.fromEntries(Object.keys(this.to).map((key) => [key, Number(target[key])]));
    const ratio = time >= this.ms ? 1 : (this.options.ease ?? ease.linear)(time / this.ms);
    for (const key in this.to) {
      const start = this.from[key]!;
      target[key] = time >= this.ms ? this.to[key]! : start + (this.to[key]! - start) * ratio;
    }
    this.options.step?.();
    if (time < this.ms || !this.live) return;
    this.live = false;
    call(this.options.done);
  }
}

const running = {
  tweens: [] as Tween[],

  add(tween: Tween): Tween {
    if (!clock.has(this, this.advance)) clock.frameLoop(1, this, this.advance);
    this.tweens.push(tween);
    return tween;
  },

  advance(): void {
    for (const tween of [...this.tweens]) {
      if (!tween.live) continue;
      try {
        tween.advance(clock.delta);
      } catch (error) {
        tween.stop();
        hooks.failed(error, 'tween');
      }
    }
    this.tweens = this.tweens.filter((t) => t.live);
    if (this.tweens.length === 0) clock.clear(this, this.advance);
  },
};

/** Animates numeric properties to the given values. Never ends during this call, even if `ms` is 0. */
export function tween(target: object, to: Readonly<Numbers>, ms: number, options: TweenOptions = {}): Tween {
  if (options.replace) clearTweens(target);
  return running.add(new Tween(target, to, ms, options));
}

/** Animates numeric properties from the given values to their current ones. */
export function tweenFrom(target: object, from: Readonly<Numbers>, ms: number, options: TweenOptions = {}): Tween {
  const values = target as Numbers;
  const to = Object.fromEntries(Object.keys(from).map((key) => [key, Number(values[key])]));
  if (options.replace) clearTweens(target);
  Object.assign(values, from);
  return running.add(new Tween(target, to, ms, options));
}

/** Stops all animations of an object. They don't jump to their end values, and don't call `done`. */
export function clearTweens(target: object): void {
  if (running.tweens.length === 0) return;
  for (const tween of running.tweens) if (tween.target === target) tween.stop();
}

export function tweenCount(): number {
  return running.tweens.filter((t) => t.live).length;
}
