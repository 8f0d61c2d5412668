import { table } from '#data/ref/table';

/** Kind of progress that the activity rewards, with its texts. The table has a single row. */
export const dyLimitRewardActivityTypeRef = table('dyLimitRewardActivityTypeRef', 'refId', {
  /** Value of `LimitTimeActivityTypeEnum`. */
  refId: 'int',
  /** Label of each reward, such as "login days". */
  name: 'text',
  title: 'text',
  /** Picture of the activity's tab. */
  bg: 'str@getLimitActivity',
});

/** Rewards, and the progress that each requires. */
export const dyLimitRewardActivityGiftRef = table('dyLimitRewardActivityGiftRef', 'giftRefId', {
  giftRefId: 'int',
  target: 'int',
  reward: 'reward',
});
