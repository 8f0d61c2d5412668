import { Language } from '#framework/Language';
import { FilledDialog } from '#kit/dialog/FilledDialog';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { ShopConfirmBuyPackageViewUI } from '#ui/shop/ShopConfirmBuyPackageView';
import { ShopProxy } from '../ShopProxy';
import { firstPrice, type ShopItemRef } from '../ShopRefs';
import { dyeButton } from './item/offer';

/** Whether to buy a pack. */
export class ShopConfirmBuyPackageView extends FilledDialog<ShopConfirmBuyPackageViewUI, ShopItemRef> {
  static override readonly NAME: string = 'ShopConfirmBuyPackageView';

  protected readonly layout = ShopConfirmBuyPackageViewUI;

  protected updateUI(): void {
    const { imgIcon, txtMsg, btnOK, btnCancel } = this.ui;
    const { shopId, id, name } = this.args;
    const price = firstPrice(this.args);
    imgIcon.skin = price?.getItemIcon() ?? '';
    txtMsg.text = `${price?.count ?? 0}${Language.p118}${name}?`;
    dyeButton(btnOK, price, 'buttonGold');
    btnCancel.clickHandler = () => this.destroy();
    btnOK.clickHandler = () => {
      BeMgr.it.bindCode(btnOK, CmdCode.ShopPurchaseItem);
      if (ShopProxy.re.requestShopPurchaseItem(shopId, id, 1)) this.destroy();
    };
  }
}
