import { table } from '#data/ref/table';

/** The card that brings the same every day for a week. */
export const weeklyCardRef = table('WeeklyCardRef', 'refId', {
  refId: 'int',
  pic: 'str@getPassCard',
  productId: 'int',
  reward: 'reward',
  desc: 'text',
});
