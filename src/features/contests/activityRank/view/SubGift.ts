import { packRows } from '#features/activities/activity/goodsRows';
import { view } from '#framework/view/view';
import { SubGiftUI } from '#ui/activityRank/SubGift';
import { ActivityRankProxy } from '../ActivityRankProxy';
import type { ForwardRankVO } from '../ForwardRankVO';
import { SpendingContestTab } from './SpendingContestTab';
import { withDiscountLabel } from './withDiscountLabel';

/** Tab with the flash sale, which has a single pack. */
export class SubGift extends view(SubGiftUI, 0, SpendingContestTab) {
  protected show({ flashSaleInfo, rows }: ForwardRankVO): void {
    const [pack] = packRows(rows.flashSales.map(withDiscountLabel), {
      count: flashSaleInfo.of,
      buy: (refId) => ActivityRankProxy.re.sendForwardRankFlashSale(refId),
    });
    this.ui.pack.visible = pack !== undefined;
    if (pack) this.ui.pack.dataSource = pack;
  }
}
