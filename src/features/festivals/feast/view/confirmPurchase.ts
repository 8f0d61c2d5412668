import { ItemUtils } from '#data/item/ItemUtils';
import type { Node } from '#engine/Node';
import { confirmCost } from '#kit/view/ask';
import { submit } from '#kit/view/tap';

/** Asks the player to confirm a purchase whose price rises each time. Free purchases need no confirmation. */
export async function confirmPurchase(
  control: Node,
  next: { readonly cost: string } | null,
  question: string,
  send: () => Promise<unknown>,
): Promise<void> {
  const isWanted = await confirmCost(ItemUtils.design2itemList(next?.cost).slice(0, 1), question);
  // Don't buy if the button was hidden during the confirmation: the purchase is no longer possible or needed.
  if (isWanted && control.visible) await submit(control, send);
}
