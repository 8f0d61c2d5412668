import { table } from '#data/ref/table';

/** Packs that the travelling merchant sells for money or items, with their days of sale. */
export const travelMerchantGiftRef = table('travelMerchantGiftRef', 'refId', {
  refId: 'int',
  name: 'text',
  sort: 'int',
  /** Last day of sale (1 = first day of the merchant's visit). Despite its name, `endDay` is the first day of sale. */
  startDay: 'int',
  endDay: 'int',
  /** 1 = the pack costs money (`productId`), 2 = the pack costs items (`cost`). */
  giftType: 'int',
  productId: 'int',
  cost: 'reward',
  /** Value of the pack's contents relative to its price: 20000 means twice the price. */
  discount: 'int',
  gift: 'reward',
  buyLimitCount: 'int',
});
