import type { Button } from '#engine/ui/Button';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { DressShareWaitUI } from '#ui/dress/item/DressShareWait';
import { DressProxy } from '../../DressProxy';

/** How long until she can share again. */
export class DressShareWait extends DressShareWaitUI {
  /** In place of the button, as long as it lasts. */
  standFor(button: Button): void {
    countdown(this, DressProxy.re.shareTime, (left) => {
      this.lblTime.text = TimerUtils.leftTime(left);
      this.visible = left > 0;
      button.visible = left === 0;
    });
  }
}
