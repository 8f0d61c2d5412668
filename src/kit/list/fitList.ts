import type { List } from '#engine/ui/List';

/** Centres a list and shows its elements in rows of up to `perRow`. The list's width follows its content. */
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

/** Shrinks a list that can't scroll, so that it fits into its parent. */
export function shrinkToParent(list: List): void {
  list.scale(Math.min(list.scaleX, list.parent!.width / list.width));
}
