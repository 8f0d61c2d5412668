import { table } from '#data/ref/table';

/** One pack, of which so many are sold each day. */
export const horsePetRef = table('horsePetRef', [], {
  refId: 'int',
  /** 1 or 2, by the icon that leads to it. */
  type: 'int',
  productId: 'int',
  /** What it would cost else. */
  price: 'int',
  buyLimitCount: 'int',
  gift: 'reward',
});
