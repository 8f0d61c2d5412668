import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import type { Node } from '#engine/Node';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId, eShopType } from '#framework/enums/shops';
import { gameHooks } from '#framework/hooks';
import type { NavigationActions } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { pushView } from '#kit/view/tap';
import { ShopProxy } from './ShopProxy';
import { CLOTHES_PIECE_SHOPS, ShopItemRefMgr, type ShopRef, ShopRefMgr } from './ShopRefs';
import { hasRandomGoods } from './ShopRules';

/** Navigation targets that open shops, for example from an item's list of sources. */
export const shopWays: NavigationActions = {
  [eOpenRefId.shop]({ itemId }) {
    openShopViewById(shopSelling(ShopRefMgr.it.getExchange(1), itemId) ?? eShopId.HundredGoodsShop, null, itemId);
  },
  [eOpenRefId.talentShop]({ itemId }) {
    const shop = shopSelling(ShopProxy.re.getShopRefs(eShopType.Talent), itemId);
    if (shop) openShopViewById(shop, null, itemId);
    else openShopViewByType(eShopType.Talent);
  },
};

/** Returns the id of a shop that sells the item, preferably of a shop whose goods don't change. */
function shopSelling(among: readonly ShopRef[], itemId = 0): number | undefined {
  const shops = among.filter(({ id }) => ShopItemRefMgr.it.getShopItemByItemId(id, itemId));
  return (shops.find((shop) => !hasRandomGoods(shop)) ?? shops[0])?.id;
}

/** Opens the shops of a type in one view, if at least one of them is unlocked. */
export function openShopViewByType(shopType: number, from = '', rpPathPrefix = '', tapped?: Node): void {
  const shops = ShopProxy.re.getShopRefs(shopType);
  const last = shops.at(-1);
  if (!last) gameHooks.showTips(`${Language.p28}id = ${shopType}`);
  else if (shops.some(({ funcOpenId }) => OpenMgr.checkOpenId(funcOpenId))) {
    pushView(tapped, 'ShopView', [shopType, null, from, rpPathPrefix]);
  } else gameHooks.showTips(FunctionOpenRefMgr.it.getFunctionOpenRefById(last.funcOpenId)?.desc ?? '');
}

/** Opens a shop and, with `itemId`, starts the purchase of this item. `DressShopView2` only shows the item first. */
export function openShopViewById(shopId: number, tapped?: Node | null, itemId?: number): void {
  const shop = ShopRefMgr.it.getShopRefById(shopId);
  if (!shop) gameHooks.showTips(`${Language.p29}id = ${shopId}`);
  else if (!OpenMgr.checkTipsOpen(shop.funcOpenId)) return;
  else if (CLOTHES_PIECE_SHOPS.includes(shopId)) pushView(tapped, 'ColouredGlazeView', [shopId]);
  else if (DressUtil.isDressShop(shopId)) {
    pushView(tapped, 'DressShopView2', [shopId, '', itemId ?? ShopProxy.re.getShopDetailItemId()]);
  } else pushView(tapped, 'ShopExchangeView', [shopId, itemId]);
}
