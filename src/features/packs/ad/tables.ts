import { table } from '#data/ref/table';

/** Rewarded videos with their limits and rewards. `ADProxy` contains constants for their ids. */
export const adRewardRef = table('AdRewardRef', 'refId', {
  refId: 'int',
  /** 1 if the video is available. */
  open: 'int',
  /** Maximum number of views per day (`countLimit`), and seconds between two views (`rewardCd`). */
  countLimit: 'int',
  rewardCd: 'int',
  reward: 'reward',
  /** Message that is shown after the video if no dialog shows the reward. */
  test: 'text',
});
