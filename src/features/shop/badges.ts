import { ItemProxy } from '#data/item/ItemProxy';
import { RPBaseCtrl, type RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { ShopProxy } from './ShopProxy';
import { firstPrice } from './ShopRefs';
import { isSoldOut } from './ShopRules';

/** What the partner shop is paid with. */
const PARTNER_MONEY = [200003, 200004, 200005];

/** Something in the partner shop can be afforded. */
class ShopCtrl extends RPBaseCtrl {
  private readonly partners = this.checker(eOpenRefId.shop, () => this.checkCanBuy());

  override collect(): RPCtrlCollectVO {
    const check = (): void => this.partners.throttle();
    return { ...super.collect(), items: Object.fromEntries(PARTNER_MONEY.map((id) => [id, check])) };
  }

  tabPath(shopId: number): string {
    return RPPathMgr.p2(RPPathMgr.prePath(eOpenRefId.shop), shopId);
  }

  private async checkCanBuy(): Promise<void> {
    const shopId = eShopId.TalentFixShop;
    await ShopProxy.re.requestShopInfo(shopId);
    const shop = ShopProxy.re.getShopExchangeVO(shopId);
    const canBuy = ShopProxy.re.getShopItems(shopId).some((row) => {
      const price = firstPrice(row);
      return (
        !!price &&
        ItemProxy.re.getCount(price.itemRefId) >= price.count &&
        !isSoldOut(row, shop.getPurchaseTimes(row.id))
      );
    });
    this.toggle(canBuy, this.tabPath(shopId));
  }
}

export const shopCtrl = new ShopCtrl();
