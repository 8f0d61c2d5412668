import { table } from '#data/ref/table';

/** Privileges that are sold for some days or permanently. Each type has one or two offers. */
export const systemPrivilegeRef = table('SystemPrivilegeRef', 'refId', {
  refId: 'int',
  type: 'int',
  iconName: 'text',
  pic: 'str@getPassCard',
  /** HTML text. Lines are joined by "_". */
  desc: 'text',
  reward: 'reward',
  /** Daily gift while the privilege lasts. Permanent ones have none. */
  dailyReward: 'reward',
  productId: 'int',
  oldPrice: 'int',
  /** 999 = permanent. */
  days: 'int',
  /** The privilege is offered once this function is open. */
  isOpen: 'int>FunctionOpenRef',
});
