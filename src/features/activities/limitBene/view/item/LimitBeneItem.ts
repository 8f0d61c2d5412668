import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { type PackPrice, showPack } from '#kit/view/pack';
import { CmdPayType } from '#protocol/net';
import { LimitBeneItemUI } from '#ui/limitBene/item/LimitBeneItem';
import { LimitBeneProxy } from '../../LimitBeneProxy';
import type { LimitedPack } from '../../LimitBeneRules';

const UNTOUCHED = '#57a74f';
const BOUGHT = '#ea4d49';

function priceOf({ productId, cost, refId }: LimitedPack): PackPrice {
  if (productId > 0) return { product: productId, payType: CmdPayType.LimitBenefitsActivityType, refId };
  return cost ? { items: ItemUtils.design2itemList(cost) } : 'free';
}

/** List item that shows a pack with its price and the number of purchases left. */
export class LimitBeneItem extends LimitBeneItemUI {
  set dataSource(pack: LimitedPack) {
    this.setData(pack);
  }

  setData(pack: LimitedPack): void {
    const benefits = LimitBeneProxy.re.getLimitBeneVO();
    if (!benefits) return;
    const { row, uiTimeLimit } = this;
    const { refId, name, reward, maxCount, discount, discounTlabel } = pack;
    const left = benefits.leftOf(pack);
    const isLocked = left > 0 && benefits.isLocked(pack);
    showPack(row, {
      name,
      rewards: ItemUtils.design2itemList(reward),
      price: priceOf(pack),
      left,
      locked: benefits.activity.closed || (isLocked ? Language.x5 : ''),
      asks: 'whether',
      buy: () => LimitBeneProxy.re.sendLimitBenefitsBuy(benefits.activityId, refId, 1),
    });
    row.lbLeft.text = isLocked ? Language.soonOnSale : `${Language.p872} ${left}/${maxCount}`;
    row.lbLeft.color = left < maxCount ? BOUGHT : UNTOUCHED;
    uiTimeLimit.visible = discount > 0 && left > 0;
    uiTimeLimit.setData(discount, discounTlabel);
  }
}
