import { table } from '#data/ref/table';

/**
 * Configurations of the spending contest, one in force each day. Each selects its groups of rows in the other tables.
 */
export const kfForwardRankConfigRef = table('kfForwardRankConfigRef', 'type', {
  type: 'int',
  /** The first row with a value above 0 is in force. */
  activityRankOpen: 'int',
  /** `type` of the next day's contest; 0 if there is none to announce. */
  nextType: 'int',
  name: 'text',
  banner: 'str@getMainCityChallengeRankBgUrl',
  desc: 'text',
  /** Items that give score when they are spent, as "id_score&id_score". */
  costItemScore: 'str',
  /** Navigation target where the player can spend these items. */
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
  /** Wheel score for each draw. */
  lotteryScore: 'int',
  /** Displayed odds of the wheel, as "id_count_percent#id_count_percent". */
  probability: 'str',
  /** Item whose spending is rewarded, and the navigation target where it can be spent. */
  costItem: 'int>ItemRef',
  costFnId: 'int>GetAwayRef',
});

const places = {
  group: 'int',
  rank: 'str',
  reward: 'reward',
  /** Minimum score for this rank. */ enterScore: 'int',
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

/** The twelve wheel prizes, clockwise from the top. */
export const kfForwardRankLotteryRef = table('kfForwardRankLotteryRef', 'refId', {
  group: 'int',
  refId: 'int',
  reward: 'reward',
  /** 1 = grand prize, 2 = special prize. */ isGrand: 'int',
  weight: 'int',
});
export const kfForwardRankLotteryRankRef = table('kfForwardRankLotteryRankRef', ['group', 'rank'], places);
export const kfForwardRankLotteryProcessRef = table('kfForwardRankLotteryProcessRef', 'refId', goal);

export const kfForwardRankSpecialBuyRef = table('kfForwardRankSpecialBuyRef', 'refId', {
  ...offer,
  /** Minimum VIP level of the buyer. */ vipLevel: 'int>VipLevelRef',
});
/** Only the first row of a group is on sale. */
export const kfForwardRankFlashSaleRef = table('kfForwardRankFlashSaleRef', 'refId', offer);

export const kfForwardRankAccPayProcessRef = table('kfForwardRankAccPayProcessRef', 'refId', {
  group: 'int',
  refId: 'int',
  needVipExp: 'int',
  /** Description of the goal. `#` stands for the number in `needVipExp`. */ desc: 'text',
  reward: 'reward',
});
export const kfForwardRankCostProcessRef = table('kfForwardRankCostProcessRef', 'refId', {
  group: 'int',
  refId: 'int',
  needCount: 'int',
  reward: 'reward',
});

/** Discount tiers. Each one goes on sale when the player has bought out the one before. */
export const kfForwardRankBenefitRef = table('kfForwardRankBenefitRef', 'refId', {
  ...offer,
  vipLevel: 'int>VipLevelRef',
  /** Price in tenths of the full price. */ ratio: 'int',
});
