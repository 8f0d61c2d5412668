import { type Ease, ease } from '#engine/ease';
import { Script } from '#engine/Script';

interface Way {
  readonly from: {
    readonly y?: number;
    readonly scaleX?: number;
    readonly scaleY?: number;
    readonly rotation?: number;
  };
  readonly ms: number;
  readonly ease: Ease;
  readonly delay?: number;
  /** Where it hangs or stands, as a share of its height. */
  readonly hold?: number;
}

const WAYS = {
  /** An awning rolls down. */
  unroll: { from: { scaleY: 0.15 }, ms: 300, ease: ease.backOut, hold: 0 },
  /** A sign drops in and swings. */
  swing: { from: { y: -34, rotation: -5 }, ms: 640, ease: ease.swingOut, hold: -0.3 },
  /** Somebody looks over the edge. */
  peek: { from: { y: 110 }, ms: 420, ease: ease.backOut, delay: 220 },
  rise: { from: { y: 70 }, ms: 300, ease: ease.quartOut },
  /** Flowers open a little later. */
  bloom: { from: { scaleX: 0, scaleY: 0 }, ms: 420, ease: ease.backOut, delay: 140, hold: 0.7 },
} satisfies Readonly<Record<string, Way>>;

/** How a part of the shared frames comes onto the screen. Taps needn't wait for it. */
export class EntranceScript extends Script {
  way: keyof typeof WAYS = 'rise';

  override onStart(): void {
    const { from, ms, ease: shape, delay = 0, hold = 0.5 }: Way = WAYS[this.way];
    const { sway } = this.owner;
    sway.anchorY = hold;
    sway.from(from, ms, shape, delay);
  }
}
