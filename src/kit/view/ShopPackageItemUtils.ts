import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import type { PackRow } from '../cell/PackRow';
import { kitHooks } from '../hooks';
import type { ProductPrice } from './pack';

type Rewards = string | readonly ItemVO[];
const read = (items: Rewards): readonly ItemVO[] =>
  typeof items === 'string' ? ItemUtils.design2itemList(items) : items;

/** Functions that fill the list row of a pack (items sold together): price, VIP experience and rewards. */
export const ShopPackageItemUtils = {
  showFree({ price, lbVip }: PackRow, label?: string): void {
    price.show(null);
    if (label) price.tag.lbCount.text = label;
    lbVip.text = '';
  },

  /** Shows the price in items. Without a cost, the button only says "buy". */
  showExchange({ price, lbVip }: PackRow, cost: Rewards = ''): void {
    price.show(read(cost)[0] ?? Language.p118);
    lbVip.text = '';
  },

  showRecharge(row: PackRow, productId: number): void {
    ShopPackageItemUtils.showExchange(row);
    const sold = ShopPackageItemUtils.soldAs(productId);
    if (sold) row.price.show(sold.price);
    row.lbVip.text = sold?.vip ?? '';
  },

  /**
   * Finds the price and the VIP experience of a product that is paid with real money. Logs an error if the product
   * isn't configured.
   */
  soldAs(productId: number): ProductPrice | null {
    const sold = kitHooks.moneyOffer(productId);
    if (!sold) GameLog.error(`礼包计费点=${productId}未配置！`);
    return sold;
  },

  showReward({ listItem }: PackRow, rewards: Rewards): void {
    listItem.array = read(rewards);
    listItem.visible = listItem.array.length > 0;
  },
};
