import { table } from '#data/ref/table';

/** Packs of the travelling merchant. */
export const travelMerchantGiftRef = table('travelMerchantGiftRef', 'refId', {
  refId: 'int',
  name: 'text',
  sort: 'int',
  /** Last day on which the pack is sold. `endDay` is the first one. */
  startDay: 'int',
  endDay: 'int',
  /** 1 = sold for money, 2 = sold for items. */
  giftType: 'int',
  productId: 'int',
  cost: 'reward',
  /** Value of the contents as a share of the price, in ten-thousandths. */
  discount: 'int',
  gift: 'reward',
  buyLimitCount: 'int',
});
