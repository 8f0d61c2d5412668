import { table } from '#data/ref/table';
import { dayTaskTable } from '#kit/activity/dayTaskTable';

/**
 * Amounts that the player must pay on a day to get a reward. A `targetCharge` of 0 marks the free gift of the day.
 * `targetChargeShow` is the amount as the player sees it.
 */
export const sevenHappyRef = table('sevenHappyRef', ['days', 'targetCharge'], {
  days: 'int',
  typeName: 'text',
  targetCharge: 'int',
  targetChargeShow: 'text',
  reward: 'reward',
});
export const sevenHappyTaskRef = dayTaskTable('sevenHappyTaskRef');
export const sevenHappyShopRef = table('sevenHappyShopRef', 'refId', {
  refId: 'int',
  days: 'int',
  typeName: 'text',
  name: 'text',
  reward: 'reward',
  canPayCount: 'int',
  realPrice: 'reward',
  vipLevel: 'int>VipLevelRef',
});
export const sevenHappyExchangeRef = table('sevenHappyExchangeRef', 'refId', {
  refId: 'int',
  needActive: 'reward',
  reward: 'reward',
  exchangeCount: 'int',
});
