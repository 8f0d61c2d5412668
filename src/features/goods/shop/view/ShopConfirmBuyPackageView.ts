import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { setBuyButtonSkin } from '#kit/view/setBuyButtonSkin';
import { CmdCode } from '#protocol/codes';
import { ShopConfirmBuyPackageViewUI } from '#ui/shop/ShopConfirmBuyPackageView';
import { ShopProxy } from '../ShopProxy';
import type { ShopItemRef } from '../ShopRefs';
import { buy } from './ShopExchangeLogic';

/** Asks the player to confirm the purchase of a pack. */
export class ShopConfirmBuyPackageView extends view(ShopConfirmBuyPackageViewUI)<ShopItemRef> {
  protected override listens(): EventHandlers {
    return { [CmdCode.ShopInfo]: this.updateUI, [CmdCode.ShopPurchaseItem]: this.destroy };
  }

  protected override updateUI(): void {
    const { imgIcon, txtMsg, btnOK, btnCancel } = this.ui;
    const [price] = ShopProxy.re.getCost(this.args);
    imgIcon.skin = price?.getItemIcon() ?? '';
    txtMsg.text = `${price?.count ?? 0}${Language.p118}${this.args.name}?`;
    setBuyButtonSkin(btnOK, price);
    btnCancel.clickHandler = () => this.destroy();
    btnOK.clickHandler = () => buy(btnOK, this.args);
  }
}
