import { table } from '#data/ref/table';

/** The VIP levels, from 0 on. Features add the columns of what a level raises for them. */
export const vipLevelRef = table('VipLevelRef', 'refId', {
  refId: 'int@getVipName',
  name: 'text',
  /** VIP experience in all that reaches it. */
  vipScore: 'int',
  /** Up to which level somebody of this one can look ahead. */
  maxShowLevel: 'int',
  /** Functions that open with it, joined by "_". */
  funcOpenRefIds: 'str',
  /** Of its gift: one thing, or a count of 0 for none; and what it cost before. */
  price: 'reward',
  priceShow: 'reward',
  rewardBuy: 'reward',
  /** Its privileges, as HTML. */
  dec: 'text',
  rewardBuyShowItemId: 'int>ItemRef',
  /** How many gifts more than the daily ones may be bought for each partner of the four cities. */
  globalTalentBuyLimit: 'int',
  /** Places in the line-up, beside those of the player's level. */
  maxTalentNum: 'int',
  /** For so many minutes her suit show earns before she collects. */
  fashionShowCanRewardMaxMinutes: 'int',
  /** How many friends more can be liked on a day in the fashion competition. */
  fashionCompetitionLikeLimit: 'int',
});

/** What is sold for real money to those who reached a VIP level. */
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

/** Counts that come back by themselves, such as postcards, and of which more can be bought each day. */
export const vipModuleChallengeCountRef = table('VipModuleChallengeCountRef', ['refId', 'itemRefId'], {
  /** The VIP level. */
  refId: 'int>VipLevelRef',
  itemRefId: 'int>ItemRef',
  canBuyLimit: 'int',
  /** A kind of `ActivityCopyPriceRef`. */
  priceType: 'int',
  /** What one purchase brings. */
  reward: 'reward',
  /** Up to how many come back. */
  restoreLimit: 'int',
});
