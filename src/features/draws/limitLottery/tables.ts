import { table } from '#data/ref/table';

/** Settings of the clothes lottery, in a single row. */
export const limitLotteryConfigRef = table('limitLotteryConfigRef', [], {
  /** Id of the ring item, which pays for one draw. `oncePrice` is the price of each missing ring. */
  lotteryItem: 'int>ItemRef',
  oncePrice: 'reward',
  /** Ids of the limited-time suits, in display order. */
  islimit: 'ints>ClothingSuitRef',
  imageBg: 'str@getBgJpg',
});

/** Prizes of the clothes lottery. `weight` is the relative chance of a prize. */
export const limitLotteryRewardRef = table('limitLotteryRewardRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  weight: 'int',
});

/** Tasks of the clothes lottery. Some reward players with rings, which pay for draws. */
export const limitLotteryTaskRef = table('limitLotteryTaskRef', 'refId', {
  refId: 'int',
  typeDesc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'int>GetAwayRef',
});

/** Gift packs of the clothes lottery. `vipExp` is the VIP experience from payments that unlocks the pack. */
export const limitLotteryGiftRef = table('limitLotteryGiftRef', 'giftId', {
  giftId: 'int',
  desc: 'text',
  reward: 'reward',
  buyLimit: 'int',
  cost: 'reward',
  productId: 'int',
  vipExp: 'int',
});

/** Goods that players get for the ribbons of the clothes lottery, at most `count` times each. */
export const limitLotteryExchangeRef = table('limitLotteryExchangeRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
});
