import { table } from '#data/ref/table';

/** Packs that open for somebody for a short time after something happened to her. */
export const limitGiftRef = table('LimitGiftRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** What opens it: `GiftTrigger`, and of which item or main task. */
  custom: 'ints',
  reward: 'reward',
  /** Above 0: sold for real money, else for `cost`. */
  productId: 'int',
  /** What it would cost else: money, or things. */
  price: 'num',
  oldPrice: 'reward',
  cost: 'reward',
  /** How many per cent more it is worth. */
  discounts: 'int',
  /** Its picture: mood, person and motif. Without one it has a festive one. */
  scene: 'str@getOffer',
});
