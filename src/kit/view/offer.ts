import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { OfferUI } from '#ui/frame/offer';

export interface Offer {
  readonly rewards: readonly ItemVO[];
  /** As it is written: "¥6". */
  readonly price: string;
  /** What it would cost else. */
  readonly before: string;
  /** What it adds to her VIP experience. */
  readonly vip: number;
  buy(): Promise<unknown>;
}

/** Fills an `offer` frame, whose button buys it. */
export function showOffer(ui: OfferUI, { rewards, price, before, vip, buy }: Offer): void {
  ui.listItem.array = rewards;
  ui.lbBefore.text = StringUtil.format(Language.priceBefore, before);
  ui.lbVip.text = vip ? StringUtil.format(Language.vipGain, vip) : '';
  ui.btnBuy.label = price;
  ui.btnBuy.clickHandler = () => void buy();
}
