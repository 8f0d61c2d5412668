import { table } from '#data/ref/table';
import { dayTaskTable } from '#kit/activity/dayTaskTable';

/** Tasks for a player's first seven days. New ones unlock each day. */
export const sevenDayGoalTaskRef = dayTaskTable('sevenDayGoalTaskRef');

/** Packs for a player's first seven days. New ones go on sale each day. */
export const sevenDayGoalShopRef = table('sevenDayGoalShopRef', 'sevenDayGoalShopRefId', {
  sevenDayGoalShopRefId: 'int',
  days: 'int',
  type: 'int',
  typeName: 'text',
  name: 'text',
  canPayCount: 'int',
  reward: 'reward',
  originalPrice: 'reward',
  realPrice: 'reward',
});

/** Rewards for collecting a certain number of activity points. */
export const sevenDayActiveRewardRef = table('sevenDayActiveRewardRef', 'refId', {
  refId: 'int',
  needActive: 'reward',
  reward: 'reward',
});
