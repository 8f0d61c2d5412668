import { ease } from '#engine/ease';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { BlessLotteryViewUI } from '#ui/blessLottery/BlessLotteryView';
import { BlessLotteryProxy } from '../BlessLotteryProxy';

const SHAKE_MS = 500;
const TILT = 8;

/** The sticks rattle until she takes one. */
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
