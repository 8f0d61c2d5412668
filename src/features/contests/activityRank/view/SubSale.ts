import { GlobalData } from '#data/player/GlobalData';
import { packRows } from '#features/activities/activity/goodsRows';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { SubSaleUI } from '#ui/activityRank/SubSale';
import { ActivityRankProxy } from '../ActivityRankProxy';
import type { ForwardRankVO } from '../ForwardRankVO';
import { SpendingContestTab } from './SpendingContestTab';
import { withDiscountLabel } from './withDiscountLabel';

/** Tab with discounted packs, some of which require a VIP level. */
export class SubSale extends view(SubSaleUI, 0, SpendingContestTab) {
  protected show({ rows, specialBuyInfo }: ForwardRankVO): void {
    this.ui.list.array = packRows(rows.offers.map(withDiscountLabel), {
      count: specialBuyInfo.of,
      locked: ({ vipLevel }) => vipLockText(vipLevel),
      buy: (refId) => ActivityRankProxy.re.sendForwardRankSpecialBuy(refId),
    });
  }
}

/** Text with the required VIP level; empty if the player has reached this level. */
export const vipLockText = (vipLevel: number): string =>
  GlobalData.player.vipLevel < vipLevel ? StringUtil.format(Language.w22, vipLevel) : '';
