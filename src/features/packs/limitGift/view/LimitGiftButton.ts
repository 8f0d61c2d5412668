import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { SMediator } from '#framework/view/SMediator';
import { CmdCode } from '#protocol/codes';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { LimitGiftProxy } from '../LimitGiftProxy';
import { LimitGiftRefMgr } from '../LimitGiftRefs';

/** Updates the icon for limited-time packs. Asks the server for a new pack when the player lacks an item. */
export class LimitGiftButton extends SMediator {
  static override readonly NAME: string = 'LimitGiftButton';

  protected override listens(): EventHandlers {
    const { LimitGiftInfo, LimitGiftBc, LimitGiftBuy } = CmdCode;
    return {
      ...onAny([LimitGiftInfo, LimitGiftBc, LimitGiftBuy, NotifyName.LIMIT_GIFT_REMOVE], this.refresh),
      [NotifyName.ITEM_NOT_ENOUGH]: this.onItemMissing,
    };
  }

  override onRegister(): void {
    this.refresh();
  }

  /** Asks the server to put a limited-time pack on offer, because the player lacks an item. */
  private onItemMissing(item: number): void {
    if (gameHooks.functionClosed(eOpenRefId.limitGift) || !LimitGiftRefMgr.it.notEnoughItemRefId.includes(item)) return;
    void LimitGiftProxy.re.sendLimitGiftCheckItemEnoughGiftReq(item);
  }

  private refresh(): void {
    (this.view as MainCityViewUI).viewLimitGift.setData(LimitGiftProxy.re.gifts[0]);
  }
}
