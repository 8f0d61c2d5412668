import { table } from '#data/ref/table';

/** Shops that sell items, with the times at which their goods change. */
export const shopRef = table('ShopRef', 'id', {
  id: 'int',
  /** Type of the shop. Shops of the same type share a view, in which each has a tab. */
  parentId: 'int',
  name: 'text',
  desc: 'text',
  isOpen: 'int',
  funcOpenId: 'int>FunctionOpenRef',
  /** Whether the shop has a tab in the exchange view: 1 = yes. */
  isExchange: 'int',
  showType: 'int',
  type: 'int',
  /** Times at which the goods change, in seconds after midnight and ascending: "0_43200". */
  refreshTimes: 'str',
  /** Order in which ways to pay for a refresh are tried: "1,3". The numbers are `type` in `ActivityCopyPriceRef`. */
  refreshCostSort: 'str',
  consumeResources: 'ints>ItemRef',
  /** Goods that a shop with random goods always sells. They are listed first. */
  fixedRefId: 'int>ShopItemRef',
  systemDescId: 'int>SystemDescRef',
  showOwnedNum: 'int',
});

/** Goods of the shops, with prices, purchase limits and conditions. */
export const shopItemRef = table('ShopItemRef', 'id', {
  id: 'int',
  shopId: 'int>ShopRef',
  name: 'text',
  item: 'reward',
  /** Price of one unit; empty if free. If the goods have rows in `shopItemPriceRef`, the prices there apply instead. */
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

/** Prices of goods that get more expensive: `cost` applies to each unit from number `count1` to `count2`. */
export const shopItemPriceRef = table('ShopItemPriceRef', ['shopItemId', 'count1', 'count2'], {
  shopItemId: 'int>ShopItemRef',
  count1: 'int',
  count2: 'int',
  cost: 'reward',
});

/** Number of free and paid refreshes of a shop's goods that a player can use per day, by VIP level. */
export const shopRefreshRef = table('ShopRefreshRef', ['shopRefId', 'vipRefId'], {
  id: 'int',
  shopRefId: 'int>ShopRef',
  vipRefId: 'int',
  freeRefreshCount: 'int',
  itemRefreshCount: 'int',
});
