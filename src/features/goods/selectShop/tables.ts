import { table } from '#data/ref/table';

/** Packs that hold a few things of her own choice. */
export const selectShopRef = table('selectShopRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Always in it. */
  reward: 'reward',
  count: 'int',
  productId: 'int',
  /** So many are chosen from each grade. */
  selectReward1: 'int',
  selectReward2: 'int',
  selectReward3: 'int',
  /** Only listed above 0. */
  open: 'int',
  sort: 'int',
});

/** What can be chosen for a pack (`shopId`), by grade (`order`). */
export const selectShopItemRef = table('selectShopItemRef', 'refId', {
  refId: 'int',
  shopId: 'int',
  order: 'int',
  item: 'reward',
});
