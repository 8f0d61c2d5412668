import { table } from '#data/ref/table';
import { dayTaskTable } from '#kit/activity/dayTaskTable';

/** Rewards for payments on each day of the carnival, and a free gift for each day (`targetCharge` is 0). */
export const sevenHappyRef = table('sevenHappyRef', ['days', 'targetCharge'], {
  days: 'int',
  typeName: 'text',
  targetCharge: 'int',
  targetChargeShow: 'text',
  reward: 'reward',
});
/** Tasks of the carnival, which unlock day by day. */
export const sevenHappyTaskRef = dayTaskTable('sevenHappyTaskRef');
/** Packs for sale at the carnival. Each day has its own packs. */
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
/** Goods that players get in exchange for the carnival's tokens, at most `exchangeCount` times. */
export const sevenHappyExchangeRef = table('sevenHappyExchangeRef', 'refId', {
  refId: 'int',
  needActive: 'reward',
  reward: 'reward',
  exchangeCount: 'int',
});
