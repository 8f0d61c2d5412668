import { packRows } from '#features/activities/activity/goodsRows';
import { normalizeGift } from '#features/activities/activity/RowRules';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { FarmRewardDialogUI } from '#ui/farmActivity/FarmRewardDialog';
import { isHarvestContestOver } from '../calls';
import { FarmActivityProxy, type HarvestContest } from '../FarmActivityProxy';

/** Packs of the harvest contest: free, free after a payment on the same day, or for sale. */
export class FarmRewardDialog extends view(FarmRewardDialogUI, eOpenRefId.farmActivity, ActivityRecordPage) {
  protected readonly records = FarmActivityProxy.re.records;

  protected override show(contest: HarvestContest): void {
    this.ui.list.array = packRows(contest.packs.map(normalizeGift), {
      asks: 'howMany',
      count: contest.gifts.of,
      locked: () => (isHarvestContestOver(contest) ? Language.p510 : ''),
      buy: (refId, count) => FarmActivityProxy.re.sendFarmActivityBuyGift(contest.activity.activityId, refId, count),
    });
  }
}
