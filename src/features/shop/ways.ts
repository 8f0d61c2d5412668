import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import type { Node } from '#engine/Node';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId, eShopType } from '#framework/enums/shops';
import { gameHooks } from '#framework/hooks';
import type { Ways } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { open } from '#kit/view/tap';
import { OpenMgr } from '../funcOpen/OpenMgr';
import { ShopProxy } from './ShopProxy';
import { ShopRefMgr } from './ShopRefs';

export const shopWays: Ways = {
  [eOpenRefId.shop]: ({ itemId }) => openShopViewById(eShopId.HundredGoodsShop, null, itemId),
  [eOpenRefId.talentShop]: () => openShopViewByType(eShopType.Talent),
};

/** All shops of a type, as long as one of them is open. */
export function openShopViewByType(shopType: number, from = '', rpPathPrefix = '', tapped?: Node): void {
  const shops = ShopProxy.re.getShopRefs(shopType);
  const last = shops.at(-1);
  if (!last) gameHooks.showTips(`${Language.p28}id = ${shopType}`);
  else if (shops.some(({ funcOpenId }) => OpenMgr.checkOpenId(funcOpenId))) {
    open(tapped, 'ShopView', [shopType, null, from, rpPathPrefix]);
  } else gameHooks.showTips(FunctionOpenRefMgr.it.getFunctionOpenRefById(last.funcOpenId)?.desc ?? '');
}

/** With an item, its purchase begins at once. */
export function openShopViewById(shopId: number, tapped?: Node | null, itemId?: number): void {
  const shop = ShopRefMgr.it.getShopRefById(shopId);
  if (!shop) gameHooks.showTips(`${Language.p29}id = ${shopId}`);
  else if (OpenMgr.checkTipsOpen(shop.funcOpenId)) open(tapped, 'ShopExchangeView', [shopId, itemId]);
}
