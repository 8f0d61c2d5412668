import { table } from '#data/ref/table';

/** What an activity of this kind counts. It has one row. */
export const dyLimitRewardActivityTypeRef = table('dyLimitRewardActivityTypeRef', 'refId', {
  /** A `LimitTimeActivityTypeEnum`. */
  refId: 'int',
  /** What is to be done, on each reward. */
  name: 'text',
  title: 'text',
  /** The picture of its tab. */
  bg: 'str@getLimitActivity',
});

/** How far one has to come, and what that brings. */
export const dyLimitRewardActivityGiftRef = table('dyLimitRewardActivityGiftRef', 'giftRefId', {
  giftRefId: 'int',
  target: 'int',
  reward: 'reward',
});
