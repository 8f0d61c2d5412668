import { table } from '#data/ref/table';

/** Cheap packs that can each be bought once. */
export const oneYuanBuyRef = table('oneYuanBuyRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** 0 = free pack; all other packs cost real money. */
  type: 'int',
  reward: 'reward',
  productId: 'int',
  watchAd: 'int',
});

/** Offer to buy all packs at once: the product that players pay, and the bonus. The table has only one row. */
export const oneYuanBuyConfigRef = table('oneYuanBuyConfigRef', [], { productId: 'int', reward: 'reward' });
