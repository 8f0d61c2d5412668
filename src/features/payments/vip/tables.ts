import { table } from '#data/ref/table';

/** VIP levels, beginning with level 0. Other features add columns for limits that depend on the VIP level. */
export const vipLevelRef = table('VipLevelRef', 'refId', {
  refId: 'int@getVipName',
  name: 'text',
  /** Total VIP experience that a player needs for the level. */
  vipScore: 'int',
  /** Players at this VIP level see the gifts and privileges of all VIP levels up to `maxShowLevel`. */
  maxShowLevel: 'int',
  /** Ids of the game features that the VIP level unlocks, joined by "_". */
  funcOpenRefIds: 'str',
  /**
   * Price of the gift for the VIP level, such as 30 diamonds; 0 diamonds = free. `priceShow` is the price before the
   * discount.
   */
  price: 'reward',
  priceShow: 'reward',
  rewardBuy: 'reward',
  /** Privileges of the level as HTML text. */
  dec: 'text',
  rewardBuyShowItemId: 'int>ItemRef',
  /** Maximum number of paid extra gifts per day to the same friend (a character in one of the four cities). */
  globalTalentBuyLimit: 'int',
  /** Number of line-up positions for partners, in addition to those of the player's level. */
  maxTalentNum: 'int',
  /** Maximum number of minutes for which the outfit show earns income before the player must collect it. */
  fashionShowCanRewardMaxMinutes: 'int',
  /**
   * Number of friends that the player can like each day in the fashion competition, in addition to the normal limit.
   */
  fashionCompetitionLikeLimit: 'int',
});

/** Packs of items for real money. Players can buy each pack only once, from a certain VIP level. */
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

/** Items that are restored over time, such as postcards: maximum number and daily purchases for each VIP level. */
export const vipModuleChallengeCountRef = table('VipModuleChallengeCountRef', ['refId', 'itemRefId'], {
  refId: 'int>VipLevelRef',
  itemRefId: 'int>ItemRef',
  canBuyLimit: 'int',
  /** The item's prices are in the rows of `ActivityCopyPriceRef` with this `type`. */
  priceType: 'int',
  /** Items that the player gets for one purchase. */
  reward: 'reward',
  /** The item is restored over time until the player has this many. Privileges can raise the limit. */
  restoreLimit: 'int',
});
