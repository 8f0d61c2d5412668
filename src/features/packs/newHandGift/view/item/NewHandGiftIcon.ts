import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { NewHandGiftIconUI } from '#ui/newHandGift/item/NewHandGiftIcon';
import { NewHandGiftMgr } from '../../NewHandGiftMgr';

const { NewHandGiftInfo, NewHandGiftActiveBc, NewHandGiftBuyBc } = CmdCode;

/** Icon in the main city with the time left to buy the pack for new players. */
export class NewHandGiftIcon extends NewHandGiftIconUI {
  constructor() {
    super();
    const news: EventHandlers = onAny([NewHandGiftInfo, NewHandGiftActiveBc, NewHandGiftBuyBc], this.update);
    AppFacade.it.listen(this, news);
    this.on('click', this, () => {
      if (!NewHandGiftMgr.it.isBuy()) pushView(this, 'NewHandGiftView');
    });
    this.update();
  }

  private update(): void {
    countdown(this, NewHandGiftMgr.it.getEndTime(), (left) => {
      this.lblTime.text = TimerUtils.leftTime(left, 'hh:mm:ss');
      this.visible = left > 0 && !NewHandGiftMgr.it.isBuy() && !gameHooks.hideRecharge();
    });
  }
}
