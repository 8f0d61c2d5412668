import { ItemUtils } from '#data/item/ItemUtils';
import type { Node } from '#engine/Node';
import { confirmCost } from '#kit/view/ask';
import { submit } from '#kit/view/tap';

/** Asks before something is bought that gets dearer each time. What is free is had at once. */
export async function buyNext(
  control: Node,
  next: { readonly cost: string } | null,
  question: string,
  send: () => Promise<unknown>,
): Promise<void> {
  const isWanted = await confirmCost(ItemUtils.design2itemList(next?.cost).slice(0, 1), question);
  // The button goes with what it sells, also while she is asked.
  if (isWanted && control.visible) await submit(control, send);
}
