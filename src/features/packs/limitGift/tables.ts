import { table } from '#data/ref/table';

/** Packs that are on offer for a short time after an event, for example when the player lacks an item. */
export const limitGiftRef = table('LimitGiftRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Event that puts the pack on offer: a `GiftTrigger`, and the id of the missing item or of the main task. */
  custom: 'ints',
  reward: 'reward',
  /** Id of the product that players buy with real money. 0 = the pack is sold for the items in `cost`. */
  productId: 'int',
  /** Former, higher price, shown for comparison: `price` in real money, `oldPrice` in items. */
  price: 'num',
  oldPrice: 'reward',
  cost: 'reward',
  /** Value of the pack in percent of its price. */
  discounts: 'int',
  /** File name of the picture, such as "night-107-diamonds" (mood, person and motif). Empty for the default picture. */
  scene: 'str@getOffer',
});
