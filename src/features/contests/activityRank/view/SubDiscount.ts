import { GlobalData } from '#data/player/GlobalData';
import type { Label } from '#engine/ui/Label';
import { packRows } from '#features/activities/activity/goodsRows';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { SubDiscountUI } from '#ui/activityRank/SubDiscount';
import { ActivityRankProxy } from '../ActivityRankProxy';
import { currentDiscountTier, tierProgress } from '../ActivityRankRules';
import type { ForwardRankVO } from '../ForwardRankVO';
import { SpendingContestTab } from './SpendingContestTab';
import { vipLockText } from './SubSale';

const { format } = StringUtil;

/** Tab with a discounted pack. After a number of purchases, the price drops to the next discount tier. */
export class SubDiscount extends view(SubDiscountUI, 0, SpendingContestTab) {
  protected show({ benefitBuyInfo, rows: { tiers } }: ForwardRankVO): void {
    const { html, lblVip, listOff, pack, prog } = this.ui;
    const tier = currentDiscountTier(tiers, benefitBuyInfo.of);
    pack.visible = tier !== undefined;
    if (!tier) return;
    const bought = tiers.reduce((sum, { refId }) => sum + benefitBuyInfo.of(refId), 0);
    const [row] = packRows([{ ...tier, name: `${tier.ratio}${Language.p662} ${tier.name}` }], {
      count: benefitBuyInfo.of,
      locked: ({ vipLevel }) => vipLockText(vipLevel),
      buy: (refId) => ActivityRankProxy.re.sendForwardRankBenefitBuy(refId),
    });
    pack.dataSource = row!;
    prog.value = tierProgress(tiers, bought);
    listOff.array = tiers;
    listOff.renderHandler = (cell, index) => {
      (cell.getChildByName('lblOff') as Label).text = `${tiers[index]!.ratio}${Language.p662}`;
    };
    html.text = format(Language.w17, `${tier.ratio}${Language.p662}`, tier.buyLimit - benefitBuyInfo.of(tier.refId));
    // Show the next VIP level that unlocks a discount tier or, if all tiers are unlocked, the last tier's level.
    const level = (tiers.find(({ vipLevel }) => vipLevel > GlobalData.player.vipLevel) ?? tiers.at(-1))!.vipLevel;
    const sum = tiers.filter(({ vipLevel }) => vipLevel <= level).reduce((all, { buyLimit }) => all + buyLimit, 0);
    lblVip.text = format(Language.w22of, level, sum, bought);
  }
}
