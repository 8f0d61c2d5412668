import { table } from '#data/ref/table';
import { dayTasks } from '#kit/activity/dayTasks';

/** What is paid on a day, as it is written too, and what that brings; each day's gift for nothing is one of them. */
export const sevenHappyRef = table('sevenHappyRef', ['days', 'targetCharge'], {
  days: 'int',
  typeName: 'text',
  targetCharge: 'int',
  targetChargeShow: 'text',
  reward: 'reward',
});
export const sevenHappyTaskRef = dayTasks('sevenHappyTaskRef');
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
