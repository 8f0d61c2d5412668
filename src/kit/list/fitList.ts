import type { List } from '#engine/ui/List';

/** Centres a list and sets its number of columns: `count`, but at most `perRow`. Doesn't fill the list. */
export function setListItemMiddle(list: List, count: number, perRow: number): void {
  list.repeatX = Math.max(1, Math.min(count, perRow));
  list.width = Number.NaN;
  list.centerX = 0;
}

/** Fills a list and centres it. By default, all elements are in one row. The list's width follows its content. */
export function showCentred(list: List, items: readonly unknown[], perRow = items.length): void {
  setListItemMiddle(list, items.length, perRow);
  list.array = items;
}

/** Scales a list down if it is wider than its parent. Meant for lists that don't scroll. */
export function shrinkToParent(list: List): void {
  list.scale(Math.min(list.scaleX, list.parent!.width / list.width));
}
