import type { List } from '#engine/ui/List';

/** In rows of so many; fewer than fill a row stand in the middle. For lists that have no width of their own. */
export function setListItemMiddle(list: List, count: number, perRow: number): void {
  list.repeatX = Math.max(1, Math.min(count, perRow));
  list.width = Number.NaN;
  list.centerX = 0;
}

/** Fills such a list. Without a number, all stand in one row. */
export function showMiddle(list: List, items: readonly unknown[], perRow = items.length): void {
  setListItemMiddle(list, items.length, perRow);
  list.array = items;
}

/** Makes a row that nobody can move as narrow as what holds it. */
export function fitWithin(list: List): void {
  list.scale(Math.min(list.scaleX, list.parent!.width / list.width));
}
