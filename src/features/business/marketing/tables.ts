import { table } from '#data/ref/table';

/** Possible celebrations. The server chooses one of them at random. */
export const marketingActivityOrderRef = table('MarketingActivityOrderRef', 'refId', {
  refId: 'int',
  /** Minimum VIP level for this celebration. Ignored in the first row. */
  targetVipLevel: 'int>VipLevelRef',
  /** Reward for the lowest score, as minutes of income from all shops. Higher scores pay more in proportion. */
  rewardMinute: 'int',
  /** Lowest and highest score that the fireworks can reach, such as "100,130". The score sets the reward. */
  scoreRange: 'str',
});
