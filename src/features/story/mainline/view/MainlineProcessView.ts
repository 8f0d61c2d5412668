import { tween } from '#engine/Tween';
import { DisplayUtils } from '#kit/effect/DisplayUtils';
import { MainlineProcessViewUI } from '#ui/mainline/MainlineProcessView';

const WHOLE = 100;
const STEP_MS = 5;
const TOP = -90;
const RADIUS = 179;

/** Progress animation of an errand: a ring that fills to 100%. */
export class MainlineProcessView extends MainlineProcessViewUI {
  /** Plays the errand's progress animation once. Calls `ended` even if the view is closed before the end. */
  process(ended: () => void): void {
    const way = { done: 0 };
    this.visible = true;
    this.show(0);
    tween(way, { done: WHOLE }, WHOLE * STEP_MS, {
      step: () => this.show(Math.floor(way.done)),
      done: () => {
        this.visible = false;
        ended();
      },
    });
  }

  private show(percent: number): void {
    if (this.destroyed) return;
    this.lbProcess.text = `${percent}%`;
    DisplayUtils.setCircleMask(this.imgGauge, percent / WHOLE, TOP, 360, RADIUS);
  }
}
