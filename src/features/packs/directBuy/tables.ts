import { table } from '#data/ref/table';

/** Pack that is sold for real money, with a daily limit. */
export const horsePetRef = table('horsePetRef', [], {
  refId: 'int',
  /** 1 or 2: each type has its own icon in the main city. */
  type: 'int',
  productId: 'int',
  /** Usual price in real money, for comparison. */
  price: 'int',
  buyLimitCount: 'int',
  gift: 'reward',
});
