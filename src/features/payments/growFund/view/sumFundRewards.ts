import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GrowFundProxy } from '../GrowFundProxy';
import type { FundRowState } from '../GrowFundRules';

/** Sums up the rewards that buyers of a fund page get. If `states` is set, only counts rewards in these states. */
export function sumFundRewards(activityId: string, states?: readonly FundRowState[]): ItemVO[] {
  const sum: ItemVO[] = [];
  for (const row of GrowFundProxy.re.getPageListData(activityId))
    if (!states || states.includes(row.state)) ItemUtils.addItem(sum, row.getReward());
  return sum;
}
