import { table } from '#data/ref/table';

/** The contests of a forward rank, which take turns. Each names the groups of the other tables that count with it. */
export const kfForwardRankConfigRef = table('kfForwardRankConfigRef', 'type', {
  type: 'int',
  /** The first one that has it is in force. */
  activityRankOpen: 'int',
  /** The `type` of the one that follows; 0 while that isn't told. */
  nextType: 'int',
  name: 'text',
  banner: 'str@getMainCityChallengeRankBgUrl',
  desc: 'text',
  /** What brings score when it is spent: "200118_10&200012_20". */
  costItemScore: 'str',
  /** Where that can be spent. */
  fnId: 'int>GetAwayRef',
  activityRankGroup: 'int',
  activityScoreGroup: 'int',
  lotteryGroup: 'int',
  lotteryRankGroup: 'int',
  lotteryProcessGroup: 'int',
  specialBuyGroup: 'int',
  flashSaleGroup: 'int',
  accPayGroup: 'int',
  accCostGroup: 'int',
  benefitGroup: 'int',
  oneLotteryCost: 'reward',
  tenLotteryCost: 'reward',
  /** Of one draw. */
  lotteryScore: 'int',
  /** What the wheel's chances are: "211302_1_12#200012_1_14". */
  probability: 'str',
  /** Whose spending is rewarded, and where it can be spent. */
  costItem: 'int>ItemRef',
  costFnId: 'int>GetAwayRef',
});

const places = {
  group: 'int',
  rank: 'str',
  reward: 'reward',
  /** What such a place takes. */ enterScore: 'int',
} as const;
const goal = { group: 'int', refId: 'int', needScore: 'int', reward: 'reward' } as const;
const offer = {
  group: 'int',
  refId: 'int',
  name: 'text',
  reward: 'reward',
  originPrice: 'reward',
  nowPrice: 'reward',
  buyLimit: 'int',
} as const;

export const kfForwardRankActivityRef = table('kfForwardRankActivityRef', ['group', 'rank'], places);
export const kfForwardRankActivityScoreProcessRef = table('kfForwardRankActivityScoreProcessRef', 'refId', goal);

/** The twelve prizes of the wheel, from its top on. */
export const kfForwardRankLotteryRef = table('kfForwardRankLotteryRef', 'refId', {
  group: 'int',
  refId: 'int',
  reward: 'reward',
  /** 1: a grand one; 2: a special one. */ isGrand: 'int',
  weight: 'int',
});
export const kfForwardRankLotteryRankRef = table('kfForwardRankLotteryRankRef', ['group', 'rank'], places);
export const kfForwardRankLotteryProcessRef = table('kfForwardRankLotteryProcessRef', 'refId', goal);

export const kfForwardRankSpecialBuyRef = table('kfForwardRankSpecialBuyRef', 'refId', {
  ...offer,
  /** Who may have it. */ vipLevel: 'int>VipLevelRef',
});
/** One at a time: the first of its group. */
export const kfForwardRankFlashSaleRef = table('kfForwardRankFlashSaleRef', 'refId', offer);

export const kfForwardRankAccPayProcessRef = table('kfForwardRankAccPayProcessRef', 'refId', {
  group: 'int',
  refId: 'int',
  needVipExp: 'int',
  /** What stands before and after that: "充值满#元". */ desc: 'text',
  reward: 'reward',
});
export const kfForwardRankCostProcessRef = table('kfForwardRankCostProcessRef', 'refId', {
  group: 'int',
  refId: 'int',
  needCount: 'int',
  reward: 'reward',
});

/** One tier after the other is sold. */
export const kfForwardRankBenefitRef = table('kfForwardRankBenefitRef', 'refId', {
  ...offer,
  vipLevel: 'int>VipLevelRef',
  /** In tenths of the full price. */ ratio: 'int',
});
