import { table } from '#data/ref/table';

export const shopRef = table('ShopRef', 'id', {
  id: 'int',
  /** Shops of one type are the tabs of one screen. */
  parentId: 'int',
  name: 'text',
  desc: 'text',
  isOpen: 'int',
  funcOpenId: 'int>FunctionOpenRef',
  /** 1 = a tab of the exchange screen. */
  isExchange: 'int',
  showType: 'int',
  type: 'int',
  /** Seconds after midnight at which the goods change, rising: "0_43200". */
  refreshTimes: 'str',
  /** Kinds of `ActivityCopyPriceRef` that pay for a refresh, in the order in which they are tried: "1,3". */
  refreshCostSort: 'str',
  consumeResources: 'ints>ItemRef',
  /** Stands first in a shop whose goods change. */
  fixedRefId: 'int>ShopItemRef',
  systemDescId: 'int>SystemDescRef',
  showOwnedNum: 'int',
});

export const shopItemRef = table('ShopItemRef', 'id', {
  id: 'int',
  shopId: 'int>ShopRef',
  name: 'text',
  item: 'reward',
  /** Of one; nothing = free. */
  price: 'reward',
  /** So many in the time that `buyType` tells; 0 = as many as she likes. */
  amount: 'int',
  buyType: 'int',
  sort: 'int',
  sign: 'int',
  purchaseAuthority: 'int',
  parameter: 'str',
  taskDesc: 'text',
  showRP: 'int',
});

/** What the `count1`-th to the `count2`-th unit cost. */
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
