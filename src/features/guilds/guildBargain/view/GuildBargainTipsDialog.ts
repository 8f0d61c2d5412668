/*
 * Confirms a purchase in a guild bargain and sends it. The price comes in as an argument and is
 * replaced whenever a broadcast changes the cuts of a regular bargain. Confirming checks the
 * player's diamonds against the price last shown, sends the request that fits the arguments, and
 * closes the dialog.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildBargainTipsDialogUI } from '#ui/guildBargain/GuildBargainTipsDialog';
import { bargainPrice } from '../BargainRules';
import { GuildBargainGiftRefMgr } from '../GuildBargainGiftRefMgr';
import { GuildBargainProxy } from '../GuildBargainProxy';

/**
 * `activityId` takes precedence over `startTime`, which identifies the guild's regular bargain.
 * With neither, confirming sends no request.
 */
type Args = readonly [price: string, activityId?: string, startTime?: number];

/** Asks the player to confirm buying the goods of a guild bargain at the current price. */
export class GuildBargainTipsDialog extends view(GuildBargainTipsDialogUI)<Args> {
  /**
   * The price last shown. `buy` checks this one, as `args[0]` is out of date once another member
   * has haggled.
   */
  private price = '';

  /** Updates the price when other members haggle while the dialog is open. */
  protected override listens(): EventHandlers {
    const [goods] = GuildBargainGiftRefMgr.it.getAllRefs();
    return {
      // Without a start time the price stays as passed in, because the proxy's cuts belong to the
      // regular bargain.
      [CmdCode.GuildBargainActivityBc]: () =>
        this.args[2] && goods && this.show(`${bargainPrice(goods, GuildBargainProxy.re.activityinfo)}`),
    };
  }

  private show(price: string): void {
    this.price = price;
    this.ui.lbCount.text = price + Language.y211;
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.show(this.args[0]);
    ui.btnBack.clickHandler = () => this.destroy();
    ui.btnOK.clickHandler = (tap: PointerEvent) => this.buy(tap);
  }

  private buy(tap: PointerEvent): void {
    const [, activityId, startTime] = this.args;
    const { re } = GuildBargainProxy;
    // If the diamonds don't suffice, the dialog stays open and nothing is sent.
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog(`1_${eCURRENCY_INITIAL_TYPE.DIAMONDS}_${this.price}`, tap)) return;
    void submit(this.ui.btnOK, async () => {
      if (activityId) await re.sendGuildBargainBuyReqMsg(activityId);
      else if (startTime) await re.sendGuildBargainActivityBuyReqMsg(startTime);
    });
    // Doesn't wait for the server's answer. The view behind it shows the result when the purchase
    // message arrives.
    this.destroy();
  }
}
