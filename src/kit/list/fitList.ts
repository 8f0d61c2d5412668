import type { List } from '#engine/ui/List';

/** In rows of so many; fewer than fill a row stand in the middle. For lists that have no width of their own. */
export function setListItemMiddle(list: List, count: number, perRow: number): void {
  list.repeatX = Math.max(1, Math.min(count, perRow));
  list.width = Number.NaN;
  list.centerX = 0;
}

/** As high as its rows, up to a point; beyond that it scrolls. */
export function fitHeight(list: List, most: number): void {
  list.height = Number.NaN;
  list.height = Math.min(list.height, most);
}
