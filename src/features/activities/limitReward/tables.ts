import { table } from '#data/ref/table';

/** Kind of progress that a limited-time activity rewards, such as login days. The table has a single row. */
export const dyLimitRewardActivityTypeRef = table('dyLimitRewardActivityTypeRef', 'refId', {
  /** Kind of progress that is rewarded, such as login days: a value of `LimitTimeActivityTypeEnum`. */
  refId: 'int',
  /** Name of the progress that counts, such as "login days". Shown with each reward. */
  name: 'text',
  title: 'text',
  /** Picture of the activity's tab. */
  bg: 'str@getLimitActivity',
});

/** Rewards of a limited-time activity. `target` is the required progress, such as the number of login days. */
export const dyLimitRewardActivityGiftRef = table('dyLimitRewardActivityGiftRef', 'giftRefId', {
  giftRefId: 'int',
  target: 'int',
  reward: 'reward',
});
