import { clock } from '#engine/Clock';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { AstrologyAniUI } from '#ui/observatory/AstrologyAni';
import { hasLeftObservatory } from './hasLeftObservatory';

const STEP_MS = 30;
const WHOLE = 100;

/** Progress bar that is shown before the result of an astrology question. */
export class AstrologyAni extends view(AstrologyAniUI)<string> {
  private done = 1;

  protected override onInitUI(): void {
    this.showProgress();
    clock.loop(STEP_MS, this, () => {
      this.done++;
      this.showProgress();
      if (this.done >= WHOLE) this.destroy();
    });
  }

  private showProgress(): void {
    const { imgProg, lblProg, panelProg } = this.ui;
    lblProg.text = `${this.done}%`;
    panelProg.width = (this.done / WHOLE) * imgProg.width;
  }

  protected override onClose(): void {
    clock.clearAll(this);
    ViewMgr.it.popByName('AstrologySelect');
    if (!hasLeftObservatory()) ViewMgr.it.push('AstrologyResult', this.args);
  }
}
