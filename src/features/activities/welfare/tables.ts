import { table } from '#data/ref/table';

/** Gifts of the monthly sign-in, one for each day of a 30-day round. The rounds repeat after the last one. */
export const monthSignInRef = table('MonthSignInRef', 'refId', {
  refId: 'int',
  round: 'int',
  /** Day in the 30-day round, from 1. */
  sort: 'int',
  /** The day's gift. Must contain exactly one item. */
  reward: 'reward',
});

/** Gifts that players can claim at certain hours of each day, sorted by these hours */
export const globalTalentGiftRef = table('GlobalTalentGiftRef', 'refId', {
  refId: 'int',
  /** Start and end in seconds after midnight: "43200_50400". */
  rewardTime: 'str',
  reward: 'reward',
});

/** Weekend gifts for Saturday, Sunday and Monday. Each weekend has rows of its own. */
export const weekendRewardRef = table('WeekendRewardRef', ['refId', 'sort'], {
  /** Number of the weekend, from 1, counted from the week in which the server opened. */
  refId: 'int',
  /** 1 = Saturday, 2 = Sunday, 3 = Monday. */
  sort: 'int',
  reward: 'reward',
});
