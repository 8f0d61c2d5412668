import { ItemVO } from '#data/item/ItemVO';
import { goalClaims } from '#features/activities/activity/goalClaims';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { SubConsumeUI } from '#ui/activityRank/SubConsume';
import { ActivityRankProxy } from '../ActivityRankProxy';
import type { ForwardRankConfig } from '../ActivityRankRules';
import { type ForwardRankVO, goalProgress } from '../ForwardRankVO';
import { SpendingContestTab } from './SpendingContestTab';

/** Tab with rewards for spending a certain item during the activity. */
export class SubConsume extends view(SubConsumeUI, 0, SpendingContestTab) {
  protected show({ costInfo, rows }: ForwardRankVO, { costFnId: way, costItem }: ForwardRankConfig): void {
    const { itemName } = new ItemVO(costItem);
    const goals = rows.expenses.map((row) => ({ ...row, label: StringUtil.format(Language.w14, row.goal, itemName) }));
    this.ui.list.array = goalClaims(goals, {
      ...goalProgress(costInfo),
      way,
      take: (refId) => ActivityRankProxy.re.sendForwardRankAccCostReward(refId),
    });
  }
}
