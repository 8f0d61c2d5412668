import { ItemUtils } from '#data/item/ItemUtils';
import type { Node } from '#engine/Node';
import { confirmCost } from '#kit/view/ask';
import { submit } from '#kit/view/tap';

/** Asks for confirmation before a purchase whose price rises each time. If it is free, sends the request at once. */
export async function confirmPurchase(
  control: Node,
  next: { readonly cost: string } | null,
  question: string,
  send: () => Promise<unknown>,
): Promise<void> {
  const isWanted = await confirmCost(ItemUtils.design2itemList(next?.cost).slice(0, 1), question);
  // The offer may have ended while the question was open. Its button is hidden then.
  if (isWanted && control.visible) await submit(control, send);
}
