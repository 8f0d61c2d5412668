import type { ItemVO } from '#data/item/ItemVO';
import type { Callback } from '#engine/Handler';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CommonUseConfirmDialogUI } from '#ui/kit/count/CommonUseConfirmDialog';
import { bindCountButtons } from './bindCountButtons';

export type UseConfirmArgs = readonly [
  item: ItemVO,
  confirm: Callback,
  cancel?: Callback | null,
  max?: number,
  /** If true, asks how many owned items to use; otherwise, how many to buy. */
  isOwned?: boolean,
  /** Called whenever the dialog closes. */
  closed?: () => void,
];

/** Asks the player for a number of items to use or, if `isOwned` is false, to buy. */
export class CommonUseConfirmDialog extends view(CommonUseConfirmDialogUI)<UseConfirmArgs> {
  override isQuestion = true;

  protected override updateUI(): void {
    const { ui } = this;
    const [item, confirm, cancel, max = 0, isOwned] = this.args;
    ui.item.setData(item);
    ui.txtName.text = item.itemName;
    ui.txtName.color = item.orderColor;
    ui.lbTip.text = isOwned ? Language.p500 : Language.p301;
    ui.txtLack.text = `${isOwned ? Language.w85 : Language.p31}:${max}`;
    ui.boxNum.max = Math.max(1, max);
    bindCountButtons(this, confirm, cancel);
  }

  protected override onClose(): void {
    this.args[5]?.();
  }
}
