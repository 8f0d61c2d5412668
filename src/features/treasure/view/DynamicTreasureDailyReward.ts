import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { TreasureDailyRewardDialogUI } from '#ui/treasure/TreasureDailyRewardDialog';
import { RecordPage } from '../../activity/view/RecordPage';
import { DynamicTreasureProxy, getDailyTaskListByRound, type Treasure } from '../DynamicTreasureProxy';

/** What so many draws on a day bring. */
export class DynamicTreasureDailyReward extends view(
  TreasureDailyRewardDialogUI,
  eOpenRefId.DynamicTreasure,
  RecordPage,
) {
  static override readonly NAME: string = 'DynamicTreasureDailyReward';
  protected readonly records = DynamicTreasureProxy.re.records;

  protected show(treasure: Treasure): void {
    const { activity, countDaily: now, rewardList } = treasure;
    this.ui.listItem.array = getDailyTaskListByRound(treasure).map(
      ({ number: goal, refId, reward }): NamedClaim => ({
        label: StringUtil.format(Language.p796, goal),
        state: rewardList.includes(refId) ? 'done' : now >= goal ? 'ready' : 'open',
        ...{ now, goal, rewards: ItemUtils.design2itemList(reward) },
        take: () => DynamicTreasureProxy.re.sendDynamicTreasureDailyReward(activity.activityId, refId),
      }),
    );
  }
}
