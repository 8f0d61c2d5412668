import { GameLog } from '#framework/log/loggers';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CircularItem } from '#kit/list/CircularComponent';
import { LimitItemUI } from '#ui/limitGift/item/LimitItem';
import type { LimitGiftVO } from '../../LimitGiftVO';

/** Button that selects a limited-time pack. Hangs on the cord at the top of `LimitGiftDialog`. */
export class LimitGiftItem extends LimitItemUI implements CircularItem {
  override $varName = 'LimitGiftItem';
  readonly radius = 84;
  radian = 0;
  private isSelected = false;

  setData(gift: LimitGiftVO): void {
    this.lbDesc.text = gift.limitGiftRef?.name ?? '';
    countdown(this, gift.endTime, (left) => {
      this.lbTime.text = TimerUtils.leftTime(left);
    });
    this.selected = this.isSelected;
  }

  get selected(): boolean {
    return this.isSelected;
  }
  set selected(on: boolean) {
    GameLog.info('select', on);
    this.isSelected = on;
    this.imgBg.skin = on ? 'ui/btn/an_6.png' : 'ui/btn/an_6_1.png';
    this.lbDesc.strokeColor = on ? '#e4982c' : '#8486d7';
    this.lbTime.strokeColor = on ? '#ffcd45' : '#ffffff';
  }

  copy(): LimitGiftItem {
    return new LimitGiftItem();
  }
}
