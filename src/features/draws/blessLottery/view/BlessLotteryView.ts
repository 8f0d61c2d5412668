import { ease } from '#engine/ease';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { BlessLotteryViewUI } from '#ui/blessLottery/BlessLotteryView';
import { BlessLotteryProxy } from '../BlessLotteryProxy';

const SHAKE_MS = 500;
const TILT = 8;

/** Tube of fortune sticks that shakes until the player taps it to draw. `type` is the number of the tube, from 1. */
export class BlessLotteryView extends view(BlessLotteryViewUI, eOpenRefId.blessLottery)<{ readonly type: number }> {
  protected override onInitUI(): void {
    const { img } = this.ui;
    img.clickHandler = () => submit(img, () => BlessLotteryProxy.re.sendBlessLottery(this.args.type));
    this.ui.timerLoop(SHAKE_MS, () => img.sway.from({ rotation: TILT }, SHAKE_MS, ease.swingOut));
  }

  protected override updateUI(): void {
    this.ui.img.skin = `ui/blessLottery/sticks-${this.args.type}.png`;
  }
}
