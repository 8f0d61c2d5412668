import { table } from '#data/ref/table';
import { dayTaskTable } from '#kit/activity/dayTaskTable';

/**
 * Payment goals of each day. A goal of 0 is the free gift of the day. `targetChargeShow` is the goal as the player sees
 * it.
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
