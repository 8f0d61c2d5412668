import { ItemUtils } from '#data/item/ItemUtils';
import type { Callback } from '#engine/Handler';
import { CGuideUid } from '#framework/enums/guide';
import { view } from '#framework/view/view';
import { ShopConfirmBuyPackageViewUI } from '#ui/shop/ShopConfirmBuyPackageView';
import { setBuyButtonSkin } from '../view/setBuyButtonSkin';
import { answer } from './answer';

export type BuyPackArgs = readonly [question: string, price: string, confirm?: Callback, cancel?: Callback | null];

const MAX_QUESTION_WIDTH = 400;

/** Asks whether to buy something for the given price. */
export class CommonBuyPackConfirmDialog extends view(ShopConfirmBuyPackageViewUI)<BuyPackArgs> {
  static override readonly NAME: string = 'CommonBuyPackConfirmDialog';
  override isQuestion = true;

  protected override updateUI(): void {
    const { imgIcon, txtMsg, btnOK, btnCancel } = this.ui;
    const [question, price, confirm, cancel] = this.args;
    const [cost] = ItemUtils.design2itemList(price);
    imgIcon.skin = cost?.getItemIcon() ?? '';
    txtMsg.text = `${cost?.getBriefCount() ?? ''}${question}?`;
    txtMsg.width = Number.NaN;
    txtMsg.width = Math.min(MAX_QUESTION_WIDTH, txtMsg.contentWidth);
    setBuyButtonSkin(btnOK, cost);
    btnOK.clickHandler = () => answer(btnOK, this, confirm);
    btnCancel.clickHandler = () => answer(btnCancel, this, cancel);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid23, this.ui.btnOK);
  }
}
