import { goalClaims } from '#features/activities/activity/goalClaims';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { TreasureDailyRewardDialogUI } from '#ui/treasure/TreasureDailyRewardDialog';
import { DynamicTreasureProxy, type Treasure } from '../DynamicTreasureProxy';

/** Daily rewards for the number of draws on the lottery wheel. */
export class DynamicTreasureDailyReward extends view(
  TreasureDailyRewardDialogUI,
  eOpenRefId.DynamicTreasure,
  ActivityRecordPage,
) {
  static override readonly NAME: string = 'DynamicTreasureDailyReward';
  protected readonly records = DynamicTreasureProxy.re.records;

  protected show(treasure: Treasure): void {
    const { activity, countDaily: now, daily, rewardList: taken } = treasure;
    this.ui.listItem.array = goalClaims(
      daily.map(({ number: goal, ...row }) => ({ ...row, goal, label: StringUtil.format(Language.p796, goal) })),
      { now, taken, take: (id) => DynamicTreasureProxy.re.sendDynamicTreasureDailyReward(activity.activityId, id) },
    );
  }
}
