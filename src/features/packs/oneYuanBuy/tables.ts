import { table } from '#data/ref/table';

/** Cheap packs that can each be bought once. */
export const oneYuanBuyRef = table('oneYuanBuyRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** 0 = free. */
  type: 'int',
  reward: 'reward',
  productId: 'int',
  watchAd: 'int',
});

/** Has one row: the product that buys all packs at once, and the bonus for it. */
export const oneYuanBuyConfigRef = table('oneYuanBuyConfigRef', [], { productId: 'int', reward: 'reward' });
