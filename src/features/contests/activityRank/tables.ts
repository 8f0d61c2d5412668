import { table } from '#data/ref/table';

/** Configurations of the spending contest, one for each day. The columns `…Group` select rows of the other tables. */
export const kfForwardRankConfigRef = table('kfForwardRankConfigRef', 'type', {
  type: 'int',
  /** Marks today's configuration with a value above 0. If several rows are marked, the first one counts. */
  activityRankOpen: 'int',
  /** `type` of the next day's contest, which is announced to the players; 0 for none. */
  nextType: 'int',
  name: 'text',
  banner: 'str@getMainCityChallengeRankBgUrl',
  desc: 'text',
  /** Items that earn contest score when the player spends them, as "id_score&id_score". */
  costItemScore: 'str',
  /** Navigation target where the player can spend the items in `costItemScore`. */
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
  /** Score that each turn of the prize wheel adds to the wheel ranking. */
  lotteryScore: 'int',
  /** Odds of the prize wheel as shown to the player: "id_count_percent#id_count_percent". */
  probability: 'str',
  /**
   * Item that the player must spend for the rewards in `kfForwardRankCostProcessRef`, and the navigation target where
   * the player can spend the item.
   */
  costItem: 'int>ItemRef',
  costFnId: 'int>GetAwayRef',
});

const places = {
  group: 'int',
  rank: 'str',
  reward: 'reward',
  /** Minimum score that a player needs for this rank. */ enterScore: 'int',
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

/** Rewards by rank in the spending contest. Each rank requires a minimum score. */
export const kfForwardRankActivityRef = table('kfForwardRankActivityRef', ['group', 'rank'], places);
/** Rewards for reaching certain scores in the spending contest. */
export const kfForwardRankActivityScoreProcessRef = table('kfForwardRankActivityScoreProcessRef', 'refId', goal);

/** The twelve prizes on the wheel, clockwise from the top. */
export const kfForwardRankLotteryRef = table('kfForwardRankLotteryRef', 'refId', {
  group: 'int',
  refId: 'int',
  reward: 'reward',
  /** Highlights a prize: 0 = not at all, 1 = grand prize, 2 = special prize. */ isGrand: 'int',
  weight: 'int',
});
/** Rewards by rank in the ranking of the spending contest's prize wheel. Each rank requires a minimum score. */
export const kfForwardRankLotteryRankRef = table('kfForwardRankLotteryRankRef', ['group', 'rank'], places);
/** Rewards for reaching certain scores on the spending contest's prize wheel. */
export const kfForwardRankLotteryProcessRef = table('kfForwardRankLotteryProcessRef', 'refId', goal);

/** Discounted packs of the spending contest, each from a certain VIP level on. */
export const kfForwardRankSpecialBuyRef = table('kfForwardRankSpecialBuyRef', 'refId', {
  ...offer,
  /** VIP level that the player needs to buy the pack. */ vipLevel: 'int>VipLevelRef',
});
/** Flash sale packs. A day's configuration selects a `group`, of which only the first pack is on sale. */
export const kfForwardRankFlashSaleRef = table('kfForwardRankFlashSaleRef', 'refId', offer);

/** Rewards for payments during the spending contest. `needVipExp`: VIP experience to gain from the payments. */
export const kfForwardRankAccPayProcessRef = table('kfForwardRankAccPayProcessRef', 'refId', {
  group: 'int',
  refId: 'int',
  needVipExp: 'int',
  /** Label of the payment goal. `#` is replaced with `needVipExp`. */ desc: 'text',
  reward: 'reward',
});
/** Rewards for spending a certain number of the day's item (`costItem` in the configuration). */
export const kfForwardRankCostProcessRef = table('kfForwardRankCostProcessRef', 'refId', {
  group: 'int',
  refId: 'int',
  needCount: 'int',
  reward: 'reward',
});

/** Discount tiers of a pack. A tier goes on sale when the player has bought out the previous tier. */
export const kfForwardRankBenefitRef = table('kfForwardRankBenefitRef', 'refId', {
  ...offer,
  vipLevel: 'int>VipLevelRef',
  /** Reduced price in tenths of the full price: 7 for 30% off. */ ratio: 'int',
});
