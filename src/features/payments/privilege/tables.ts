import { table } from '#data/ref/table';

/** Privileges that are bought for a time or for ever: one or two prices for each type. */
export const systemPrivilegeRef = table('SystemPrivilegeRef', 'refId', {
  refId: 'int',
  type: 'int',
  iconName: 'text',
  pic: 'str@getPassCard',
  /** HTML lines, joined by "_". */
  desc: 'text',
  reward: 'reward',
  /** One thing a day, while it lasts; those for ever have none. */
  dailyReward: 'reward',
  productId: 'int',
  oldPrice: 'int',
  /** 999 is for ever. */
  days: 'int',
  /** It is offered while this function is open. */
  isOpen: 'int>FunctionOpenRef',
});
