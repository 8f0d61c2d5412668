import type { ItemVO } from '#data/item/ItemVO';

/** The order of every reward: the rarest first. In place. */
export function sortItemVO(items: ItemVO[]): ItemVO[] {
  return items.sort((a, b) => b.order - a.order || a.itemRefId - b.itemRefId);
}
