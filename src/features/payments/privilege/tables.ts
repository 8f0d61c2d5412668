import { table } from '#data/ref/table';

/** Offers of privileges. Rows with the same `type` sell the same privilege for different periods. */
export const systemPrivilegeRef = table('SystemPrivilegeRef', 'refId', {
  refId: 'int',
  type: 'int',
  iconName: 'text',
  pic: 'str@getPassCard',
  /** Description as HTML, with "_" between the lines. */
  desc: 'text',
  reward: 'reward',
  /** Gift that the player can claim every day while the privilege lasts. Empty for permanent privileges. */
  dailyReward: 'reward',
  productId: 'int',
  oldPrice: 'int',
  /** Duration of the privilege in days; 999 = permanent. */
  days: 'int',
  /** Id of the game feature that must be unlocked before the privilege is offered. */
  isOpen: 'int>FunctionOpenRef',
});
