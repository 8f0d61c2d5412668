import { table } from '#data/ref/table';

/** Possible celebrations, one of which is drawn at random. */
export const marketingActivityOrderRef = table('MarketingActivityOrderRef', 'refId', {
  refId: 'int',
  /** Minimum VIP level for this row. Ignored in the first one. */
  targetVipLevel: 'int>VipLevelRef',
  /** Reward for the lowest score, in minutes of all shops' income. */
  rewardMinute: 'int',
  /** Lowest and highest score: "100,130". */
  scoreRange: 'str',
});
