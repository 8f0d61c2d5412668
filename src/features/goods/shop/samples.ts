import { eShopId, eShopType } from '#framework/enums/shops';
import { CmdShopItemVO } from '#protocol/net';
import { ShopItemRefMgr } from './ShopRefs';

export const sampleViewArguments = {
  ShopView: () => [eShopType.Talent],
  'ShopExchangeView:packs': () => [eShopType.GiftShop],
  'ShopExchangeView:market': () => [eShopId.TalentRandomShop],
  'ShopExchangeView:tokens': () => [eShopId.TalentFixShop],
  ShopConfirmRefreshView: () => [20, () => {}],
  ShopConfirmBuyPackageView: () => ShopItemRefMgr.it.getShopItems(eShopType.GiftShop).at(-1),
  ShopConfirmBuySingleView: () => [
    new CmdShopItemVO({ shopItemRefId: 1001, purchaseTimes: 1, discount: 10_000 }),
    eShopId.HundredGoodsShop,
  ],
};
