import { ItemUtils } from '#data/item/ItemUtils';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { showMiddle } from '../list/fitList';

type Fact = readonly [name: string, value: string];

/** Lists what there is to know of something, beside its picture. */
export function showFacts(list: List, facts: readonly Fact[]): void {
  list.renderHandler = (cell: { lbKey: Label; lbValue: Label }, index: number) => {
    [cell.lbKey.text, cell.lbValue.text] = facts[index]!;
  };
  list.array = facts;
}

/** Lists what it costs, side by side in the middle. What costs nothing has no such part. */
export function showCost(list: List, cost: string): void {
  const items = ItemUtils.design2itemList(cost);
  showMiddle(list, items);
  list.parent!.visible = items.length > 0;
}
