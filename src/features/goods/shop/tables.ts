import { table } from '#data/ref/table';

export const shopRef = table('ShopRef', 'id', {
  id: 'int',
  /** Shops of one type are the tabs of one view. */
  parentId: 'int',
  name: 'text',
  desc: 'text',
  isOpen: 'int',
  funcOpenId: 'int>FunctionOpenRef',
  /** 1 = tab of the exchange view. */
  isExchange: 'int',
  showType: 'int',
  type: 'int',
  /** Times at which the goods change, in seconds after midnight and ascending: "0_43200". */
  refreshTimes: 'str',
  /** Price types (`type` in `ActivityCopyPriceRef`) for paid refreshes, in the order in which they are tried: "1,3". */
  refreshCostSort: 'str',
  consumeResources: 'ints>ItemRef',
  /** Goods that are always on sale, and listed first, in a shop with random goods. */
  fixedRefId: 'int>ShopItemRef',
  systemDescId: 'int>SystemDescRef',
  showOwnedNum: 'int',
});

export const shopItemRef = table('ShopItemRef', 'id', {
  id: 'int',
  shopId: 'int>ShopRef',
  name: 'text',
  item: 'reward',
  /** Price of one unit; empty if free. Rows in `shopItemPriceRef` replace it. */
  price: 'reward',
  /** Purchase limit in the period that `buyType` sets; 0 = unlimited. */
  amount: 'int',
  buyType: 'int',
  sort: 'int',
  sign: 'int',
  purchaseAuthority: 'int',
  parameter: 'str',
  taskDesc: 'text',
  showRP: 'int',
});

/** Rising prices: `cost` applies to each unit from number `count1` to `count2`. */
export const shopItemPriceRef = table('ShopItemPriceRef', ['shopItemId', 'count1', 'count2'], {
  shopItemId: 'int>ShopItemRef',
  count1: 'int',
  count2: 'int',
  cost: 'reward',
});

export const shopRefreshRef = table('ShopRefreshRef', ['shopRefId', 'vipRefId'], {
  id: 'int',
  shopRefId: 'int>ShopRef',
  vipRefId: 'int',
  freeRefreshCount: 'int',
  itemRefreshCount: 'int',
});
