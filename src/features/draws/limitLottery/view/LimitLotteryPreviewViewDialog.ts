import { ItemUtils } from '#data/item/ItemUtils';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { suitsAmong } from '#features/draws/wishTree/suitsAmong';
import { view } from '#framework/view/view';
import { LimitLotteryPreviewViewDialogUI } from '#ui/limitLottery/LimitLotteryPreviewViewDialog';
import { type LimitLottery, LimitLotteryProxy } from '../LimitLotteryProxy';

/** Suits that can be won in the clothes lottery, limited ones first. */
export class LimitLotteryPreviewViewDialog extends view(LimitLotteryPreviewViewDialogUI, 0, ActivityRecordPage) {
  protected readonly records = LimitLotteryProxy.re.records;

  protected override show({ config, prizes }: LimitLottery): void {
    const items = prizes.flatMap(({ reward }) => ItemUtils.design2itemList(reward));
    const ids = items.map(({ itemRefId }) => itemRefId);
    this.ui.list.array = suitsAmong(ids, config[0]?.islimit);
  }
}
