import { table } from '#data/ref/table';

/** What the places win: "4_10". */
export const farmActivityRankRewardRef = table('farmActivityRankRewardRef', 'rank', { rank: 'str', reward: 'reward' });

export const farmActivityTaskRef = table('farmActivityTaskRef', 'refId', {
  refId: 'int',
  type: 'int',
  typeDesc: 'text',
  desc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'int>GetAwayRef',
});

export const farmActivityGiftRef = table('farmActivityGiftRef', 'giftId', {
  giftId: 'int',
  desc: 'text',
  buyLimit: 'int',
  cost: 'reward',
  /** Free for who paid so much on that day. */
  vipExp: 'int',
  productId: 'int',
  reward: 'reward',
});
