import { gameHooks } from '#framework/hooks';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import { LimitGiftIconItemUI } from '#ui/limitGift/item/LimitGiftIconItem';
import type { LimitGiftVO } from '../../LimitGiftVO';

/** Icon in the main city that opens the limited-time packs. Counts down to the end of the pack that ends first. */
export class LimitGiftIconItem extends LimitGiftIconItemUI {
  constructor() {
    super();
    this.on('click', this, () => pushView(this, 'LimitGiftDialog'));
  }

  setData(gift: LimitGiftVO | undefined): void {
    this.setVisible(gift !== undefined);
    if (!gift) return;
    countdown(this, gift.endTime, (left) => {
      this.txtShowName.text = TimerUtils.leftTime(left);
    });
  }

  setVisible(on: boolean): void {
    this.visible = on && !gameHooks.hideRecharge();
  }
}
