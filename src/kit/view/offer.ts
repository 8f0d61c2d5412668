import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { OfferUI } from '#ui/frame/offer';
import { moneyOffer, type Pack, sell } from './pack';

/** One pack that has a whole poster. */
export type Offer = Pack & {
  /** What it would cost else, as it is written: "¥12". */
  readonly before: string;
};

/** Fills an `offer` frame, whose button buys it. */
export function showOffer(ui: OfferUI, offer: Offer): void {
  const { rewards, price, before } = offer;
  const sold = typeof price === 'object' && 'product' in price ? moneyOffer(price.product) : null;
  const [item] = typeof price === 'object' && 'items' in price ? price.items : [];
  ui.listItem.array = rewards;
  ui.lbBefore.text = StringUtil.format(Language.priceBefore, before);
  ui.lbVip.text = sold?.vip ?? '';
  ui.btnBuy.label = sold?.price ?? (item ? `${item.count}${item.itemName}` : Language.p118);
  ui.btnBuy.clickHandler = () => void sell(ui.btnBuy, offer);
}
