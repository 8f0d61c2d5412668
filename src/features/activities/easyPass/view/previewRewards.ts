import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';

/** Combines several rewards into one list of items, highest quality first. Adds up amounts of the same item. */
export function previewRewards(texts: readonly string[]): ItemVO[] {
  const all: ItemVO[] = [];
  for (const text of texts) ItemUtils.addItem(all, ItemUtils.getPreviewItem(text));
  return all.sort((a, b) => b.order - a.order);
}
