import { table } from '#data/ref/table';

/** The rules of a lottery of clothes, in one row. */
export const limitLotteryConfigRef = table('limitLotteryConfigRef', [], {
  /** One pays a draw; the price of one that is missing. */
  lotteryItem: 'int>ItemRef',
  oncePrice: 'reward',
  /** The suits that come only now, in the order in which they are shown. */
  islimit: 'ints>ClothingSuitRef',
  imageBg: 'str@getBgJpg',
});

export const limitLotteryRewardRef = table('limitLotteryRewardRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  weight: 'int',
});

export const limitLotteryTaskRef = table('limitLotteryTaskRef', 'refId', {
  refId: 'int',
  typeDesc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'int>GetAwayRef',
});

/** Packs for nothing, for things, for money, or for who paid enough while it runs. */
export const limitLotteryGiftRef = table('limitLotteryGiftRef', 'giftId', {
  giftId: 'int',
  desc: 'text',
  reward: 'reward',
  buyLimit: 'int',
  cost: 'reward',
  productId: 'int',
  vipExp: 'int',
});

export const limitLotteryExchangeRef = table('limitLotteryExchangeRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
});
