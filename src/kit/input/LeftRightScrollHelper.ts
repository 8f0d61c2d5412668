import { type Callback, call } from '#engine/Handler';
import type { Node } from '#engine/Node';
import { type PointerEvent, stage } from '#engine/Stage';

const SWIPE = 50;

/** A swipe over a node leads to the next one, or to the one before. */
export class LeftRightScrollHelper {
  private from = 0;

  constructor(
    private readonly target: Node,
    private readonly onPrev: Callback,
    private readonly onNext: Callback,
    /** How far the finger has to go. */
    private readonly distance = SWIPE,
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

  /** Wherever the finger leaves the screen, the gesture is over. */
  private release({ type, target }: PointerEvent): void {
    stage.offAllCaller(this);
    if (type === 'mousecancel' || this.target.destroyed || !this.target.contains(target)) return;
    const way = this.pointerX - this.from;
    if (Math.abs(way) >= this.distance) call(way < 0 ? this.onNext : this.onPrev);
  }
}
