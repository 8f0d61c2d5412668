import { table } from '#data/ref/table';

/** What a celebration can bring. */
export const marketingActivityOrderRef = table('MarketingActivityOrderRef', 'refId', {
  refId: 'int',
  /** From this VIP level on it may come. */
  targetVipLevel: 'int>VipLevelRef',
  /** So many minutes of all shops' income. */
  rewardMinute: 'int',
  /** The worst and the best show, "100,130". */
  scoreRange: 'str',
});
