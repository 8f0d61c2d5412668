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

/** Offer to buy all paid packs at once for real money (`productId`), with a bonus (`reward`). Has a single row. */
export const oneYuanBuyConfigRef = table('oneYuanBuyConfigRef', [], { productId: 'int', reward: 'reward' });
