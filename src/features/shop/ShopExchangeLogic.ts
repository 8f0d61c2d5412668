import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { bindTap } from '#kit/dialog/bindTap';
import { UIHelper } from '#kit/UIHelper';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopProxy } from './ShopProxy';
import { firstItem, firstPrice, type ShopItemRef } from './ShopRefs';
import { FULL_PRICE } from './ShopRules';
import { ShopConfirmBuySingleView } from './view/ShopConfirmBuySingleView';

/** What a tap on goods leads to: a reason, a question, or the purchase. */
export class ShopExchangeLogic {
  /** In the exchange shops, or from wherever the goods are missing. */
  clickBtnExchange(row: ShopItemRef | null, tapped?: Node): void {
    const goods = row && ShopProxy.re.getShopExchangeVO(row.shopId).getCmdShopItemVO(row.id);
    if (!row || !goods) return;
    if (!ShopProxy.re.isItemUnlock(row)) {
      showLock(row);
      ShopProxy.re.openShopViewById(row.shopId, tapped);
      return;
    }
    const ask = (buy: () => void): void => UIHelper.showBuyPackConfirmView(Language.p118 + row.name, row.price, buy);
    decide(row, goods, tapped, { ask, factor: 1 });
  }

  /** In the shop view, whose goods may cost less. */
  clickGoods(row: ShopItemRef, goods: CmdShopItemVO, tapped: Node, factor = 1): void {
    if (!ShopProxy.re.isItemUnlock(row)) {
      showLock(row);
      return;
    }
    const price = firstPrice(row);
    const item = firstItem(row);
    const texts = [(price?.count ?? 0) * factor, price?.itemName, item?.count, item?.itemName];
    const ask = (buy: () => void): void =>
      UIHelper.showConfirmView(StringUtil.format(Language.Lang.j13, ...texts), buy);
    decide(row, goods, tapped, { ask, factor });
  }
}

export function showLock({ taskDesc }: ShopItemRef): void {
  gameHooks.showTips(taskDesc || Language.p661);
}

interface Deal {
  ask(buy: () => void): void;
  readonly factor: number;
}

function decide(row: ShopItemRef, goods: CmdShopItemVO, tapped: Node | undefined, { ask, factor }: Deal): void {
  const { shopId, id } = row;
  const buy = (): void => {
    if (tapped) BeMgr.it.bindCode(tapped, CmdCode.ShopPurchaseItem);
    ShopProxy.re.requestShopPurchaseItem(shopId, id, 1, factor);
  };
  if (!ShopProxy.re.buyDoubleCheck(goods)) buy();
  else if (ShopProxy.re.checkConfirmView(shopId, goods)) {
    if (tapped) bindTap(tapped, 'CommonAlertDialog');
    ask(buy);
  } else {
    if (tapped) bindTap(tapped, ShopConfirmBuySingleView.NAME);
    ViewMgr.it.push(ShopConfirmBuySingleView, [goods, shopId]);
  }
}

export const discountOf = ({ discount }: CmdShopItemVO): number => (discount || FULL_PRICE) / FULL_PRICE;
