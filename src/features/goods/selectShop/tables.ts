import { table } from '#data/ref/table';

/** Packs whose items the player selects. */
export const selectShopRef = table('selectShopRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Fixed part of the content. */
  reward: 'reward',
  count: 'int',
  productId: 'int',
  /** Number of items that the player selects from grade 1. The next columns are for grades 2 and 3. */
  selectReward1: 'int',
  selectReward2: 'int',
  selectReward3: 'int',
  /** Packs with 0 aren't listed. */
  open: 'int',
  sort: 'int',
});

/** Items that can be selected for a pack (`shopId`), by grade (`order`). */
export const selectShopItemRef = table('selectShopItemRef', 'refId', {
  refId: 'int',
  shopId: 'int',
  order: 'int',
  item: 'reward',
});
