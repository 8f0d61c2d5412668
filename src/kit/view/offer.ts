import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { OfferUI } from '#ui/frame/offer';
import { buyPack, findProductPrice, type Pack } from './pack';

/** Pack that is advertised together with its former, higher price. */
export type DiscountedPack = Pack & {
  /** Former price with its currency, such as "¥12". */
  readonly before: string;
};

/** Shows a discounted pack with its items, its former price and a button that buys the pack. */
export function showOffer(ui: OfferUI, offer: DiscountedPack): void {
  const { rewards, price, before } = offer;
  const sold = typeof price === 'object' && 'product' in price ? findProductPrice(price.product) : null;
  const [item] = typeof price === 'object' && 'items' in price ? price.items : [];
  ui.listItem.array = rewards;
  ui.lbBefore.text = StringUtil.format(Language.priceBefore, before);
  ui.lbVip.text = sold?.vip ?? '';
  ui.btnBuy.label = sold?.price ?? (item ? `${item.count}${item.itemName}` : Language.p118);
  ui.btnBuy.clickHandler = () => void buyPack(ui.btnBuy, offer);
}
