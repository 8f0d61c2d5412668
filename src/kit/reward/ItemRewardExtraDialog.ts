import type { ItemVO } from '#data/item/ItemVO';
import { type Callback, call } from '#engine/Handler';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { ItemRewardExtraDialogUI } from '#ui/kit/reward/ItemRewardExtraDialog';
import type { ItemBox } from '../item/ItemBox';
import { sortItemVO } from '../item/itemOrder';
import { celebrate, celebrationLevel } from './celebrate';
import { popIn, showRewardGrid } from './rewardGrid';

export type ItemRewardExtraArgs = readonly [
  items: ItemVO[],
  confirm?: Callback | null,
  /** Additional items that the dialog offers to the player. */
  extra?: readonly ItemVO[] | null,
  extraTitle?: string,
  /** Caption of the button, or the price if `priceIcon` is set. */
  text?: string,
  priceIcon?: string,
  vipExp?: string,
];

/** Popup with received items and an offer of additional ones. */
export class ItemRewardExtraDialog extends view(ItemRewardExtraDialogUI)<ItemRewardExtraArgs> {
  protected override updateUI(): void {
    const { ui } = this;
    const [items, , extra, extraTitle = '', text = '', priceIcon = '', vipExp = ''] = this.args;
    ui.listItem.renderHandler = (box: ItemBox, index: number) => {
      box.showObtainChannel = false;
      if (!this.isTweenComplete) popIn(box, index);
    };
    showRewardGrid(ui.listItem, sortItemVO([...items]));
    ui.boxExtra.visible = !!extra?.length;
    ui.lbExtraTitle.text = extraTitle;
    ui.listExtra.array = extra;
    const isPrice = priceIcon !== '';
    ui.btnOK.label = isPrice ? '' : text || Language.BtnText.Confirm;
    ui.btnOK.skin = `ui/kit/button${isPrice ? 'Coral' : 'Gold'}.png`;
    ui.imgItem.skin = priceIcon;
    ui.imgItem.visible = isPrice;
    ui.lbDesc.text = isPrice ? text : '';
    ui.labVipExp.visible = vipExp !== '';
    ui.labVipExp.text = vipExp;
    ui.btnOK.clickHandler = () => {
      this.destroy();
      call(this.args[1]);
    };
    celebrate(ui, celebrationLevel(items));
    EventCenter.event(NotifyName.MAIN_TASK_SHOW_TIPS);
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, ItemRewardExtraDialog.NAME);
  }
}
