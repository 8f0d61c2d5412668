import type { Button } from '#engine/ui/Button';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { DressShareWaitUI } from '#ui/dress/item/DressShareWait';
import { DressProxy } from '../../DressProxy';

/** Countdown until the player can share an outfit again. */
export class DressShareWait extends DressShareWaitUI {
  /** Shows the countdown in place of a share button until the player can share again. */
  standFor(button: Button): void {
    countdown(this, DressProxy.re.shareTime, (left) => {
      this.lblTime.text = TimerUtils.leftTime(left);
      this.visible = left > 0;
      button.visible = left === 0;
    });
  }
}
