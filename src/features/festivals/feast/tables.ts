import { table } from '#data/ref/table';

/** Settings of the feast: limits for searches, help, plunders and boosts. Only the last row is used. */
export const receptionConfigRef = table('receptionConfigRef', [], {
  searchCountMax: 'int',
  searchCD: 'int',
  dailyAidCount: 'int',
  feastScore: 'int',
  lootCost: 'reward',
  lootFree: 'int',
  lootCount: 'int',
  lootPercent: 'int',
  strengtheningEffect: 'int',
  strengtheningCount: 'int',
});

/** Guests who come to the door. `costA` is the price of `rewardA` or, for guests who need help, of `accReward`. */
export const receptionEventRef = table('receptionEventRef', 'refId', {
  refId: 'int',
  type: 'int',
  name: 'text',
  desc: 'text',
  desc1: 'text',
  desc2: 'text',
  imgTalentBg: 'str@getPaintingLargeBase',
  costA: 'reward',
  costB: 'reward',
  accReward: 'reward',
  rewardA: 'reward',
  rewardB: 'reward',
  weight: 'int',
});

/** Negotiations with difficult guests. `refId` is the same as that of the guest in `receptionEventRef`. */
export const receptionNegotiaveRef = table('receptionNegotiaveRef', 'refId', {
  refId: 'int',
  name: 'text',
  duration: 'int',
  imgTalentBg: 'str@getPaintingHeadBase',
  joinReward: 'reward',
  findReward: 'reward',
  lastReward: 'reward',
});

const counted = { refId: 'int', count: 'int', reward: 'reward' } as const;
/** Rewards for taking part in negotiations `count` times. */
export const receptionNegotiaveCountRef = table('receptionNegotiaveCountRef', 'refId', counted);
/** Rewards once all players together have filled the feast's progress bar `count` times. */
export const receptionFeastRef = table('receptionFeastRef', 'refId', counted);

// Prices of repeated purchases: the n-th row is for the n-th purchase.
const priced = { cost: 'reward' } as const;
/** Prices of additional searches for guests. `search` is the number of searches in a purchase. */
export const receptionSearchCountRef = table('receptionSearchCountRef', [], { ...priced, search: 'int' });
/** Prices of taking part in the same negotiation repeatedly. */
export const receptionNegotiaveCostRef = table('receptionNegotiaveCostRef', [], priced);
/** Prices of helping guild members in negotiations after the free help of the day is used up. */
export const receptionNegotiaveAidCountRef = table('receptionNegotiaveAidCountRef', [], priced);
/** Prices of skipping the cooldown between two attacks on a boss. */
export const receptionBossCDCountRef = table('receptionBossCDCountRef', [], priced);
/** Prices of additional plunders, which take boss score from other players. */
export const receptionBossLootCountRef = table('receptionBossLootCountRef', [], priced);
/** Prices of boosts, which raise the player's power at the feast. */
export const receptionStrengtheningCountRef = table('receptionStrengtheningCountRef', [], priced);

/** Bosses: guests who disrupt the feast at fixed times of the day. Players fight them together. */
export const receptionBossRef = table('receptionBossRef', 'refId', {
  refId: 'int',
  name: 'text',
  startTime: 'int',
  duration: 'int',
  atkCD: 'int',
  monsterRefId: 'int',
  imgTalentBg: 'str@getPaintingLargeBase@getPaintingHeadBase',
  desc: 'text',
  joinReward: 'reward',
  lastReward: 'reward',
});
/** Rewards by the player's rank in the fight against a boss. `max`: last rank that gets the row's reward. */
export const receptionBossRankRef = table('receptionBossRankRef', ['monsterRefId', 'max'], {
  monsterRefId: 'int',
  max: 'int',
  name: 'text',
  reward: 'reward',
});

/** Food and gifts in the feast's shop. Purchases also add to the feast's progress. */
export const receptionShopRef = table('receptionShopRef', 'refId', {
  refId: 'int',
  type: 'int',
  name: 'text',
  cost: 'reward',
  reward: 'reward',
  feastScore: 'int',
  resetType: 'int',
  count: 'int',
  productId: 'int',
});
/** Dishes that players can donate to the feast, with the score for each. */
export const receptionItemRef = table('receptionItemRef', 'itemRefId', { itemRefId: 'int>ItemRef', feastScore: 'int' });

/** Rewards by the player's rank in contributions to the feast. */
export const receptionFeastRankRef = table('receptionFeastRankRef', 'id', {
  id: 'int',
  name: 'text',
  title: 'reward',
  reward: 'reward',
});
/** Rewards by the guild's rank in contributions to the feast, for the president and other members. */
export const receptionFeastGuildRankRef = table('receptionFeastGuildRankRef', 'id', {
  id: 'int',
  name: 'text',
  leaderReward: 'reward',
  commonReward: 'reward',
});
