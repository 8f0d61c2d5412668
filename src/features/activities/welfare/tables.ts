import { table } from '#data/ref/table';

/** A gift for each day of a month, in rounds that follow each other. */
export const monthSignInRef = table('MonthSignInRef', 'refId', {
  refId: 'int',
  round: 'int',
  /** Its place in the round, from 1. */
  sort: 'int',
  /** One thing. */
  reward: 'reward',
});

/** Gifts at their hours, in the order of the day. */
export const globalTalentGiftRef = table('GlobalTalentGiftRef', 'refId', {
  refId: 'int',
  /** From when to when, in seconds after midnight: "43200_50400". */
  rewardTime: 'str',
  reward: 'reward',
});

/** Gifts of Saturday, Sunday and Monday, round by round. */
export const weekendRewardRef = table('WeekendRewardRef', ['refId', 'sort'], {
  /** The round. */
  refId: 'int',
  /** 1 on Saturday, 2 on Sunday, 3 on Monday. */
  sort: 'int',
  reward: 'reward',
});
