import { type Callback, call } from '#engine/Handler';
import type { Node } from '#engine/Node';
import { type PointerEvent, stage } from '#engine/Stage';

const MIN_SWIPE = 50;

/** Detects swipes on a node. Calls `onNext` after a swipe to the left and `onPrev` after a swipe to the right. */
export class LeftRightScrollHelper {
  private from = 0;

  constructor(
    private readonly target: Node,
    private readonly onPrev: Callback,
    private readonly onNext: Callback,
    /** Minimum length of a swipe, in pixels. */
    private readonly distance = MIN_SWIPE,
  ) {
    target.on('mousedown', this, this.press);
  }

  dispose(): void {
    this.target.offAllCaller(this);
    stage.offAllCaller(this);
  }

  private get pointerX(): number {
    return this.target.globalToLocal({ x: stage.pointerX, y: stage.pointerY }).x;
  }

  private press(): void {
    this.from = this.pointerX;
    stage.on('mouseup', this, this.release).on('mousecancel', this, this.release);
  }

  /** Ends the gesture. The swipe counts only if the finger is lifted over the node. */
  private release({ type, target }: PointerEvent): void {
    stage.offAllCaller(this);
    if (type === 'mousecancel' || this.target.destroyed || !this.target.contains(target)) return;
    const way = this.pointerX - this.from;
    if (Math.abs(way) >= this.distance) call(way < 0 ? this.onNext : this.onPrev);
  }
}
