import { table } from '#data/ref/table';

/** Card with the same gift every day for a week. */
export const weeklyCardRef = table('WeeklyCardRef', 'refId', {
  refId: 'int',
  pic: 'str@getPassCard',
  productId: 'int',
  reward: 'reward',
  desc: 'text',
});
