import { ItemUtils } from '#data/item/ItemUtils';
import { type Callback, call } from '#engine/Handler';
import type { Button } from '#engine/ui/Button';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { ShopConfirmBuyPackageViewUI } from '#ui/shop/ShopConfirmBuyPackageView';
import { bindTap } from './bindTap';
import { FilledDialog } from './FilledDialog';

export type BuyPackArgs = readonly [question: string, price: string, confirm?: Callback, cancel?: Callback | null];

/** Of the question; a longer one takes a second line. */
const MOST_WIDTH = 460;

/** Whether to pay a price for something. */
export class CommonBuyPackConfirmDialog extends FilledDialog<ShopConfirmBuyPackageViewUI, BuyPackArgs> {
  static override readonly NAME: string = 'CommonBuyPackConfirmDialog';

  protected readonly layout = ShopConfirmBuyPackageViewUI;

  protected updateUI(): void {
    const { imgIcon, txtMsg, btnOK, btnCancel } = this.ui;
    const [question, price, confirm, cancel] = this.args;
    const [cost] = ItemUtils.design2itemList(price);
    imgIcon.skin = cost?.getItemIcon() ?? '';
    txtMsg.text = `${cost?.getBriefCount() ?? ''}${question}?`;
    txtMsg.width = Number.NaN;
    txtMsg.width = Math.min(MOST_WIDTH, txtMsg.contentWidth);
    const isDear = cost?.itemRefId === eCURRENCY_INITIAL_TYPE.DIAMONDS;
    btnOK.skin = `ui/kit/${isDear ? 'buttonCoral' : 'buttonGold'}.png`;
    btnOK.clickHandler = () => this.answer(btnOK, confirm);
    btnCancel.clickHandler = () => this.answer(btnCancel, cancel);
  }

  private answer(button: Button, handler: Callback | null | undefined): void {
    bindTap(button, this.mediatorName);
    this.destroy();
    call(handler);
  }
}
