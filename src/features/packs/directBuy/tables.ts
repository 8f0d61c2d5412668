import { table } from '#data/ref/table';

/** Packs for real money with a daily purchase limit. Despite the table's name, they contain no horses or pets. */
export const horsePetRef = table('horsePetRef', [], {
  refId: 'int',
  /** Pack type, 1 or 2. Each type has its own icon in the main city. */
  type: 'int',
  productId: 'int',
  /** Former, higher price in real money, shown together with the current price. */
  price: 'int',
  buyLimitCount: 'int',
  gift: 'reward',
});
