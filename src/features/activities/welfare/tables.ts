import { table } from '#data/ref/table';

/** Gifts of the monthly sign-in, one for each day, in rounds that follow each other. */
export const monthSignInRef = table('MonthSignInRef', 'refId', {
  refId: 'int',
  round: 'int',
  /** Day in the round, from 1. */
  sort: 'int',
  /** Exactly one item. */
  reward: 'reward',
});

/** Timed gifts, sorted by their hours. */
export const globalTalentGiftRef = table('GlobalTalentGiftRef', 'refId', {
  refId: 'int',
  /** Start and end in seconds after midnight: "43200_50400". */
  rewardTime: 'str',
  reward: 'reward',
});

/** Gifts for Saturday, Sunday and Monday, by round. A round is one weekend. */
export const weekendRewardRef = table('WeekendRewardRef', ['refId', 'sort'], {
  /** Number of the round, from 1. Counted from the week in which the server opened. */
  refId: 'int',
  /** 1 = Saturday, 2 = Sunday, 3 = Monday. */
  sort: 'int',
  reward: 'reward',
});
