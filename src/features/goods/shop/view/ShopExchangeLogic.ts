import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { StringUtil } from '#framework/util/StringUtil';
import { trackTap } from '#kit/dialog/trackTap';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopProxy } from '../ShopProxy';
import { firstItemOfGoods, type ShopItemRef } from '../ShopRefs';

type Tapped = Node | null;
type Ask = (yes: () => void) => void;

/** Handles taps on goods in `ShopView` and `ShopExchangeView`: explains locks, asks for a confirmation, or buys. */
export class ShopExchangeLogic {
  /** Buys goods after a tap in the exchange view. If the goods are locked, explains why and selects their shop. */
  clickBtnExchange(row: ShopItemRef | null, tapped: Tapped = null): void {
    const goods = row && ShopProxy.re.getShopExchangeVO(row.shopId).getCmdShopItemVO(row.id);
    if (!goods) return;
    if (warnIfLocked(row)) ShopProxy.re.openShopViewById(row.shopId, tapped);
    else {
      const question = Language.p118 + row.name;
      buyOrConfirm(row, goods, tapped, (yes) =>
        UIHelper.showBuyPackConfirmView(question, ShopProxy.re.getPrice(row), yes),
      );
    }
  }

  /** Buys goods in `ShopView`. */
  clickGoods(row: ShopItemRef, goods: CmdShopItemVO, tapped: Node): void {
    if (warnIfLocked(row)) return;
    const ask: Ask = (yes) => {
      const [[price], item] = [ShopProxy.re.getCost(row), firstItemOfGoods(row)];
      const texts = [price?.count, price?.itemName, item?.count, item?.itemName];
      UIHelper.showConfirmView(StringUtil.format(Language.Lang.j13, ...texts), yes);
    };
    buyOrConfirm(row, goods, tapped, ask);
  }
}

/**
 * Buys free or cheap goods at once, and opens a dialog for expensive ones. `tapped` is missing if the player hasn't
 * seen the price yet: then only free goods are bought at once.
 */
function buyOrConfirm(row: ShopItemRef, goods: CmdShopItemVO, tapped: Tapped, ask: Ask): void {
  const yes = (): void => void buy(tapped, row);
  const isFree = ShopProxy.re.getCost(row).every(({ count }) => count === 0);
  if (isFree || (tapped && !ShopProxy.re.buyDoubleCheck(goods))) yes();
  else if (ShopProxy.re.checkConfirmView(row.shopId, goods)) {
    if (tapped) trackTap(tapped, 'CommonAlertDialog');
    confirmAtCurrentPrice(row, ask, yes);
  } else pushView(tapped, 'ShopConfirmBuySingleView', [goods, row.shopId]);
}

/** Asks the player to confirm a purchase. Asks again if the price has changed before the player confirms. */
function confirmAtCurrentPrice(row: ShopItemRef, ask: Ask, yes: () => void): void {
  const price = ShopProxy.re.getPrice(row);
  ask(() => (ShopProxy.re.getPrice(row) === price ? yes() : confirmAtCurrentPrice(row, ask, yes)));
}

/** Buys goods, and reports the tapped control to analytics. Returns false if the client refuses the purchase. */
export const buy = (tapped: Tapped, { shopId, id }: ShopItemRef, count = 1): boolean =>
  SocketMgr.it.tappedOn(tapped, () => ShopProxy.re.requestShopPurchaseItem(shopId, id, count));

/** Returns true if the goods are locked, after showing the condition to the player. */
export function warnIfLocked(row: ShopItemRef): boolean {
  if (ShopProxy.re.isItemUnlock(row)) return false;
  gameHooks.showTips(row.taskDesc || Language.p661);
  return true;
}
