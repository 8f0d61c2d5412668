import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';

interface Offer {
  readonly name: string;
  readonly originPrice: string;
  readonly nowPrice: string;
}

/** Reduced price in tenths of the full price, rounded up: 7 for 30% off. */
export function priceTenths({ nowPrice, originPrice }: Omit<Offer, 'name'>): number {
  const [now = 0, full = 0] = [nowPrice, originPrice].map((price) => ItemUtils.design2itemList(price)[0]?.count ?? 0);
  return full > 0 ? Math.ceil((10 * now) / full) : 10;
}

/** Puts the discount in front of an offer's name. */
export const withDiscountLabel = <O extends Offer>(offer: O): O => ({
  ...offer,
  name: StringUtil.format(Language.forwardOffer, priceTenths(offer), offer.name),
});
