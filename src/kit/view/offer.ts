import type { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { OfferUI } from '#ui/frame/offer';
import { moneyOffer } from './pack';
import { ask } from './tap';

export interface Offer {
  readonly product: number;
  readonly rewards: readonly ItemVO[];
  /** What it would cost else, as it is written. */
  readonly before?: string;
  /** The server time at which it ends. */
  readonly end?: number;
  readonly payType: number;
  readonly param?: string;
  /** Runs when it has ended. */
  ended?(): void;
}

/** Fills an `offer` frame, whose button orders the product. */
export function showOffer(ui: Node & OfferUI, offer: Offer): void {
  const { product, rewards, before = '', end = 0, payType, param } = offer;
  const sold = moneyOffer(product);
  ui.listItem.array = rewards;
  ui.lbBefore.text = before && StringUtil.format(Language.priceBefore, before);
  ui.lbVip.text = sold?.vip ? StringUtil.format(Language.vipGain, sold.vip) : '';
  ui.btnBuy.label = sold?.price ?? Language.notBuiltYet;
  ui.btnBuy.disabled = sold === null;
  ui.btnBuy.clickHandler = () => void ask(ui.btnBuy, async () => sold?.order(payType, param));
  ui.timeLine?.until(end, offer.ended);
}
