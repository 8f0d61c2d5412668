import { table } from '#data/ref/table';

/** Rewards by rank. `rank` is a range such as "4_10". */
export const farmActivityRankRewardRef = table('farmActivityRankRewardRef', 'rank', { rank: 'str', reward: 'reward' });

/** Tasks of the harvest contest, such as harvesting a number of plots. */
export const farmActivityTaskRef = table('farmActivityTaskRef', 'refId', {
  refId: 'int',
  type: 'int',
  typeDesc: 'text',
  desc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'int>GetAwayRef',
});

/** Packs of the harvest contest. Without `cost` and `productId`, a pack is free. */
export const farmActivityGiftRef = table('farmActivityGiftRef', 'giftId', {
  giftId: 'int',
  desc: 'text',
  buyLimit: 'int',
  cost: 'reward',
  /** VIP experience that the player must get from payments today to unlock this pack; 0 for no condition. */
  vipExp: 'int',
  productId: 'int',
  reward: 'reward',
});
