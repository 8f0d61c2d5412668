import { ItemUtils } from '#data/item/ItemUtils';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { showCentred } from '../list/fitList';

type Fact = readonly [name: string, value: string];

/** Lists names and values, for example the details of a building. */
export function showFacts(list: List, facts: readonly Fact[]): void {
  list.renderHandler = (cell: { lbKey: Label; lbValue: Label }, index: number) => {
    [cell.lbKey.text, cell.lbValue.text] = facts[index]!;
  };
  list.array = facts;
}

/** Shows the items of a cost in the centre of a list. Without a cost, the list's parent is hidden. */
export function showCost(list: List, cost: string): void {
  const items = ItemUtils.design2itemList(cost);
  showCentred(list, items);
  list.parent!.visible = items.length > 0;
}
