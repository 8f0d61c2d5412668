import { table } from '#data/ref/table';

/** Rewarded videos. Constants in `ADProxy` name their ids. */
export const adRewardRef = table('AdRewardRef', 'refId', {
  refId: 'int',
  /** 1 = available. */
  open: 'int',
  /** Maximum number per day, and cooldown in seconds. */
  countLimit: 'int',
  rewardCd: 'int',
  reward: 'reward',
  /** Tip after the video, where no dialog shows the reward. */
  test: 'text',
});
