import { type Ease, ease } from '#engine/ease';
import { Script } from '#engine/Script';

interface Entrance {
  readonly from: {
    readonly y?: number;
    readonly scaleX?: number;
    readonly scaleY?: number;
    readonly rotation?: number;
  };
  readonly ms: number;
  readonly ease: Ease;
  readonly delay?: number;
  /** Height of the pivot for scaling and rotation: 0 = top of the node, 1 = bottom. Default: 0.5. */
  readonly hold?: number;
}

const ENTRANCES = {
  /** Unrolls downwards. Used for awnings. */
  unroll: { from: { scaleY: 0.15 }, ms: 300, ease: ease.backOut, hold: 0 },
  /** Drops in and swings. Used for hanging signs. */
  swing: { from: { y: -34, rotation: -5 }, ms: 640, ease: ease.swingOut, hold: -0.3 },
  /** Rises from behind an edge. Used for characters. */
  peek: { from: { y: 110 }, ms: 420, ease: ease.backOut, delay: 220 },
  rise: { from: { y: 70 }, ms: 300, ease: ease.quartOut },
  /** Grows after a short delay. Used for flowers. */
  bloom: { from: { scaleX: 0, scaleY: 0 }, ms: 420, ease: ease.backOut, delay: 140, hold: 0.7 },
} satisfies Readonly<Record<string, Entrance>>;

/** Animates a node when it first appears. The player can already tap the node during the animation. */
export class EntranceScript extends Script {
  way: keyof typeof ENTRANCES = 'rise';

  override onStart(): void {
    const { from, ms, ease: shape, delay = 0, hold = 0.5 }: Entrance = ENTRANCES[this.way];
    const { sway } = this.owner;
    sway.anchorY = hold;
    sway.from(from, ms, shape, delay);
  }
}
