import { table } from '#data/ref/table';

/** Weekly card: the player buys it once and can claim the same gift on each of the seven days. */
export const weeklyCardRef = table('WeeklyCardRef', 'refId', {
  refId: 'int',
  pic: 'str@getPassCard',
  productId: 'int',
  reward: 'reward',
  desc: 'text',
});
