import { table } from '#data/ref/table';

/** Possible celebrations. The server chooses one of them at random. */
export const marketingActivityOrderRef = table('MarketingActivityOrderRef', 'refId', {
  refId: 'int',
  /** Minimum VIP level for this celebration. Ignored in the first row. */
  targetVipLevel: 'int>VipLevelRef',
  /** Duration in minutes. For the lowest score, the reward is the income of all shops in this time. */
  rewardMinute: 'int',
  /** Lowest and highest score of the celebration: "100,130". */
  scoreRange: 'str',
});
