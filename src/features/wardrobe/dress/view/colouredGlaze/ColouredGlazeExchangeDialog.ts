import { ItemUtils } from '#data/item/ItemUtils';
import { firstItemOfGoods, ShopItemRefMgr, shopItemUnitPrice } from '#features/goods/shop/ShopRefs';
import { buy } from '#features/goods/shop/view/ShopExchangeLogic';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { setBuyButtonSkin } from '#kit/view/setBuyButtonSkin';
import { ColouredGlazeExchangeDialogUI } from '#ui/dress/colouredGlaze/ColouredGlazeExchangeDialog';
import { DressHelper } from '../../DressHelper';
import { DressUtil } from '../../DressUtil';

/** Asks the player to confirm the purchase of a piece in the dye shop, and shows its price. */
export class ColouredGlazeExchangeDialog extends view(ColouredGlazeExchangeDialogUI, eOpenRefId.colouredGlaze)<
  readonly [shopId: number, entry: { readonly shopItemId: number }]
> {
  protected override updateUI(): void {
    const { ui } = this;
    const row = ShopItemRefMgr.it.getShopItemRefById(this.args[1].shopItemId);
    const item = row && firstItemOfGoods(row);
    if (!item) return;
    const price = shopItemUnitPrice(row);
    ui.txtName.text = item.itemName;
    ui.cost.show(price ?? null);
    setBuyButtonSkin(ui.btnExchange, price);
    DressHelper.putClothes(item.itemRefId, ui.boxClothes);
    DressUtil.setStarByCount(ui.viewStar, item.order);
    ui.btnExchange.clickHandler = () => {
      if (ItemUtils.checkAndShowConsumeEnough(row.price) && buy(ui.btnExchange, row)) this.destroy();
    };
  }
}
