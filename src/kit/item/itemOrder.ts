import type { ItemVO } from '#data/item/ItemVO';

/** Sorts rewards in place, the rarest first. */
export function sortItemVO(items: ItemVO[]): ItemVO[] {
  return items.sort((a, b) => b.order - a.order || a.itemRefId - b.itemRefId);
}
