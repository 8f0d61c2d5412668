import { table } from '#data/ref/table';

/** Packs whose items the player selects. */
export const selectShopRef = table('selectShopRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Fixed reward, which the player gets in addition to the selected items. */
  reward: 'reward',
  count: 'int',
  productId: 'int',
  /**
   * Number of items that the player selects from grade 1, the first group of items. The next columns are for grades 2
   * and 3.
   */
  selectReward1: 'int',
  selectReward2: 'int',
  selectReward3: 'int',
  /** Whether the pack is on sale: 0 = no. */
  open: 'int',
  sort: 'int',
});

/** Items that the player can select for a pack. `shopId` is the id of the pack, `order` the grade (group of items). */
export const selectShopItemRef = table('selectShopItemRef', 'refId', {
  refId: 'int',
  shopId: 'int',
  order: 'int',
  item: 'reward',
});
