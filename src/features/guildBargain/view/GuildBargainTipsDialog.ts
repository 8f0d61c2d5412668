import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { ask } from '#kit/view/tap';
import { GuildBargainTipsDialogUI } from '#ui/guildBargain/GuildBargainTipsDialog';
import { GuildBargainProxy } from '../GuildBargainProxy';

type Args = readonly [price: string, activityId?: string, startTime?: number];

/** Whether she buys at the price that is left. */
export class GuildBargainTipsDialog extends view(GuildBargainTipsDialogUI)<Args> {
  protected override onInitUI(): void {
    const { ui } = this;
    const [price] = this.args;
    ui.lbCount.text = price + Language.y211;
    ui.btnBack.clickHandler = () => this.destroy();
    ui.btnOK.clickHandler = (tap: PointerEvent) => this.buy(tap);
  }

  private buy(tap: PointerEvent): void {
    const [price, activityId, startTime] = this.args;
    const { re } = GuildBargainProxy;
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog(`1_${eCURRENCY_INITIAL_TYPE.DIAMONDS}_${price}`, tap)) return;
    void ask(this.ui.btnOK, async () => {
      if (activityId) await re.sendGuildBargainBuyReqMsg(activityId);
      else if (startTime) await re.sendGuildBargainActivityBuyReqMsg(startTime);
    });
    this.destroy();
  }
}
