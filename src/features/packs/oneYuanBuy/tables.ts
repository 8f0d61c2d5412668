import { table } from '#data/ref/table';

/** Cheap packs, each sold once. */
export const oneYuanBuyRef = table('oneYuanBuyRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** 0 is free. */
  type: 'int',
  reward: 'reward',
  productId: 'int',
  watchAd: 'int',
});

/** One row: the product that buys everything at once, and what comes on top. */
export const oneYuanBuyConfigRef = table('oneYuanBuyConfigRef', [], { productId: 'int', reward: 'reward' });
