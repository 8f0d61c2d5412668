/*
 * Shows the first pack of the gift type with its rewards and remaining purchases, and binds the
 * button to its product. Without a pack the button is hidden and nothing else is filled in. If the
 * pack is sold out or the activity is not running, a tap shows only a tip.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { bindPurchaseButton } from '#kit/view/pack';
import { ObservatoryGiftUI } from '#ui/observatory/ObservatoryGift';
import type { ObservatoryVO } from '../ObservatoryVO';
import { EObservatoryShopType } from '../tables';
import { ObservatoryPage } from './ObservatoryPage';

/** Gift pack of an observatory, sold for money. */
export class ObservatoryGift extends view(ObservatoryGiftUI, 0, ObservatoryPage)<string> {
  protected override show(record: ObservatoryVO): void {
    const { btnBuy, lbBefore, lbVip, lblCount, listItem } = this.ui;
    const [pack] = record.refMgr.getShopRefsByType(EObservatoryShopType.Gift);
    btnBuy.visible = pack !== undefined;
    lbBefore.visible = false;
    if (!pack) return;
    const { count, name, productId: product, refId, reward } = pack;
    // With a limit of 3 and 1 bought, 2 are left; the result never drops below 0.
    const left = Math.max(0, count - record.shopInfos.of(refId));
    this.setTitle(name);
    listItem.array = ItemUtils.design2itemList(reward);
    lblCount.text = StringUtil.format(Language.giftLeft, left);
    bindPurchaseButton(btnBuy, { product }, { vip: lbVip });
    btnBuy.gray = left === 0;
    // If the pack is sold out and the activity is not running either, the message about the
    // activity wins.
    const refusal = record.isActivity() ? Language.p960 : Language.p510;
    // Keep this after `bindPurchaseButton`, so that this handler is the last one set.
    if (left === 0 || !record.isActivity()) btnBuy.clickHandler = () => gameHooks.showTips(refusal);
  }
}
