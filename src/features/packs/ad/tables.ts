import { table } from '#data/ref/table';

/** Films that bring something, by the place where they are offered. */
export const adRewardRef = table('AdRewardRef', 'refId', {
  refId: 'int',
  /** 1: offered. */
  open: 'int',
  /** So many a day, and so many seconds apart. */
  countLimit: 'int',
  rewardCd: 'int',
  reward: 'reward',
  /** What is said afterwards, where no popup shows the reward. */
  test: 'text',
});
