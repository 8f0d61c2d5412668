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

/** Items that players can select for a pack. `shopId`: the pack's id. `order`: the item's group (grade), 1 to 3. */
export const selectShopItemRef = table('selectShopItemRef', 'refId', {
  refId: 'int',
  shopId: 'int',
  order: 'int',
  item: 'reward',
});
