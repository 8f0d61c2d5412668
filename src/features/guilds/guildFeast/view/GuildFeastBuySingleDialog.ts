import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildFeastBuySingleDialogUI } from '#ui/guildFeast/GuildFeastBuySingleDialog';
import { GuildFeastProxy } from '../GuildFeastProxy';
import type { Dish } from '../GuildFeastRefMgr';
import { showProgress } from './showProgress';

/** Lets the player choose how many items to donate for a dish. Nothing is bought here. */
export class GuildFeastBuySingleDialog extends view(GuildFeastBuySingleDialogUI)<readonly [dish: Dish]> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.GuildFeastDonate]: this.destroy,
      // Update the progress: other members may donate while the dialog is open.
      [CmdCode.GuildFeastTaskBc]: () => showProgress(this.ui, this.args[0]),
      [CmdCode.ItemBc]: () => this.ui.boxNum.keepChoice(() => this.updateUI()),
    };
  }

  private get owned(): number {
    return ItemUtils.getResItemNum(this.args[0].itemId);
  }

  protected override onInitUI(): void {
    const { btnOK, btnCancel } = this.ui;
    btnCancel.clickHandler = () => this.destroy();
    btnOK.clickHandler = () => this.donate();
  }

  protected override updateUI(): void {
    const { ui, owned } = this;
    const [dish] = this.args;
    const item = new ItemVO(dish.itemId);
    ui.uiItem.setData(item);
    ui.labName.text = item.itemName;
    ui.lbCount.text = `${owned}`;
    ui.boxNum.max = Math.max(1, owned);
    ui.boxNum.count = 1;
    showProgress(ui, dish);
  }

  private donate(): void {
    const { btnOK, boxNum } = this.ui;
    const [{ itemId, tips }] = this.args;
    if (this.owned === 0) gameHooks.showTips(tips);
    else void submit(btnOK, () => GuildFeastProxy.re.sendGuildFeastDonateReq(itemId, boxNum.count));
  }
}
