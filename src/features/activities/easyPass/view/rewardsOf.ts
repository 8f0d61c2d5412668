import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';

/** All that several reward texts may bring: each thing once, the finest first. */
export function rewardsOf(texts: readonly string[]): ItemVO[] {
  const all: ItemVO[] = [];
  for (const text of texts) ItemUtils.addItem(all, ItemUtils.getPreviewItem(text));
  return all.sort((a, b) => b.order - a.order);
}
