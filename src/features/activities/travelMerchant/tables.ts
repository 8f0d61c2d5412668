import { table } from '#data/ref/table';

/** What the travelling merchant has on his cart. */
export const travelMerchantGiftRef = table('travelMerchantGiftRef', 'refId', {
  refId: 'int',
  name: 'text',
  sort: 'int',
  /** The last day on which it is sold, and the first one. */
  startDay: 'int',
  endDay: 'int',
  /** 1 is sold for money, 2 for things. */
  giftType: 'int',
  productId: 'int',
  cost: 'reward',
  /** What it is worth, as a share of its price in ten-thousandths. */
  discount: 'int',
  gift: 'reward',
  buyLimitCount: 'int',
});
