import { table } from '#data/ref/table';

/** VIP levels from 0 upwards. Features add columns for the limits that depend on the level. */
export const vipLevelRef = table('VipLevelRef', 'refId', {
  refId: 'int@getVipName',
  name: 'text',
  /** Total VIP experience that the level requires. */
  vipScore: 'int',
  /** Highest VIP level that players of this level can see. */
  maxShowLevel: 'int',
  /** Ids of the functions that the level unlocks, joined by "_". */
  funcOpenRefIds: 'str',
  /** Price of the level's gift (a count of 0 = free), and the original price. */
  price: 'reward',
  priceShow: 'reward',
  rewardBuy: 'reward',
  /** Privileges of the level as HTML text. */
  dec: 'text',
  rewardBuyShowItemId: 'int>ItemRef',
  /** Maximum number of additional gifts per day for each friend in the four cities. */
  globalTalentBuyLimit: 'int',
  /** Positions in the line-up, in addition to those of the player's level. */
  maxTalentNum: 'int',
  /** Maximum number of minutes for which the outfit show earns before the player collects the income. */
  fashionShowCanRewardMaxMinutes: 'int',
  /** Number of additional friends that the player can like each day in the fashion competition. */
  fashionCompetitionLikeLimit: 'int',
});

/** Packs that are sold for real money from a VIP level on. */
export const vipLimitGiftRef = table('VipLimitGiftRef', 'vipLevel', {
  vipLevel: 'int>VipLevelRef',
  productId: 'int',
  reward: 'reward',
  oldPrice: 'int',
  rewardBuyShowItemId: 'int>ItemRef',
  rewardBuyShowItemId1: 'int>ItemRef',
  nameIcon: 'str@getHeadVip',
  nameIcon1: 'str@getHeadVip',
});

/** Limits of items that are restored over time, such as postcards. Players can buy some more each day. */
export const vipModuleChallengeCountRef = table('VipModuleChallengeCountRef', ['refId', 'itemRefId'], {
  /** VIP level. */
  refId: 'int>VipLevelRef',
  itemRefId: 'int>ItemRef',
  canBuyLimit: 'int',
  /** `type` of the prices in `ActivityCopyPriceRef`. */
  priceType: 'int',
  /** Items of one purchase. */
  reward: 'reward',
  /** Number up to which the item is restored. */
  restoreLimit: 'int',
});
