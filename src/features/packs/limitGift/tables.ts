import { table } from '#data/ref/table';

/** Packs that open for a short time after an event, for example when an item runs out. */
export const limitGiftRef = table('LimitGiftRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Event that opens the pack: a `GiftTrigger`, and the id of the item or main task. */
  custom: 'ints',
  reward: 'reward',
  /** Product for real money. 0 = sold for `cost`. */
  productId: 'int',
  /** Usual price for comparison: `price` in real money, `oldPrice` in items. */
  price: 'num',
  oldPrice: 'reward',
  cost: 'reward',
  /** Value of the pack in percent of its price. */
  discounts: 'int',
  /** Picture, named by mood, person and motif: "night-107-diamonds". Empty for the default picture. */
  scene: 'str@getOffer',
});
