import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { ScreenAdapter } from './ScreenAdapter';

const EFFECT = 'effect/loading/loading.sk';

/** Overlay that blocks input while the player waits. Shows an animation after `delay` milliseconds. */
export class Loading extends Node {
  private shown = 0;
  private readonly effect = this.addChild(new Skeleton());

  constructor(
    fullScreen: boolean,
    private readonly delay: number,
  ) {
    super();
    this.visible = false;
    this.mouseEnabled = true;
    this.effect.visible = false;
    this.effect.centerX = 0;
    this.effect.centerY = 0;
    this.effect.load(EFFECT);
    if (!fullScreen) return;
    ScreenAdapter.adjustSize(this);
    stage.on('stageresize', this, () => ScreenAdapter.adjustSize(this));
  }

  /** Shows or hides the overlay. It stays visible until there have been as many calls with `false` as with `true`. */
  show(on: boolean): void {
    this.shown = Math.max(0, this.shown + (on ? 1 : -1));
    if (this.shown === 0) {
      this.clear();
      return;
    }
    if (this.visible) return;
    this.visible = true;
    this.timer(this.delay, this.showEffect);
  }

  clear(): void {
    this.shown = 0;
    this.visible = false;
    this.effect.visible = false;
    this.clearTimer(this.showEffect);
  }

  private showEffect(): void {
    this.effect.visible = true;
  }
}
