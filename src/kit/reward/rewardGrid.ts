import type { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import { setListItemMiddle } from '../list/fitList';

const PER_ROW = 4;
const MAX_ROWS = 4;
/** Number of visible rows if the list scrolls. The half row at the bottom shows that there are more. */
const SHOWN_ROWS = 4.5;
const STEP_MS = 70;
const POP_MS = 320;

/** Shows items in a grid with up to four columns. The list scrolls if there are more than four rows. */
export function showRewardGrid(list: List, items: readonly ItemVO[]): void {
  const rows = Math.ceil(items.length / PER_ROW);
  // Distribute the items evenly: five as 3 + 2, not as 4 + 1.
  setListItemMiddle(list, items.length, Math.ceil(items.length / Math.max(1, rows)));
  list.height = Number.NaN;
  list.array = items;
  if (rows <= MAX_ROWS) return;
  const step = (list.height + list.spaceY) / rows;
  list.height = Math.floor(step * SHOWN_ROWS - list.spaceY / 2);
}

/** Animates the appearance of a list cell. The delay grows with the index, so that the cells appear one by one. */
export function popIn(cell: Node, index: number, delay = 0): void {
  cell.sway.from({ scaleX: 0, scaleY: 0 }, POP_MS, ease.backOut, delay + index * STEP_MS);
}
