import { table } from '#data/ref/table';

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
export const receptionNegotiaveCountRef = table('receptionNegotiaveCountRef', 'refId', counted);
export const receptionFeastRef = table('receptionFeastRef', 'refId', counted);

// Prices of repeated purchases: the n-th row is for the n-th purchase.
const priced = { cost: 'reward' } as const;
export const receptionSearchCountRef = table('receptionSearchCountRef', [], { ...priced, search: 'int' });
export const receptionNegotiaveCostRef = table('receptionNegotiaveCostRef', [], priced);
export const receptionNegotiaveAidCountRef = table('receptionNegotiaveAidCountRef', [], priced);
export const receptionBossCDCountRef = table('receptionBossCDCountRef', [], priced);
export const receptionBossLootCountRef = table('receptionBossLootCountRef', [], priced);
export const receptionStrengtheningCountRef = table('receptionStrengtheningCountRef', [], priced);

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
export const receptionBossRankRef = table('receptionBossRankRef', ['monsterRefId', 'max'], {
  monsterRefId: 'int',
  max: 'int',
  name: 'text',
  reward: 'reward',
});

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
export const receptionItemRef = table('receptionItemRef', 'itemRefId', { itemRefId: 'int>ItemRef', feastScore: 'int' });

export const receptionFeastRankRef = table('receptionFeastRankRef', 'id', {
  id: 'int',
  name: 'text',
  title: 'reward',
  reward: 'reward',
});
export const receptionFeastGuildRankRef = table('receptionFeastGuildRankRef', 'id', {
  id: 'int',
  name: 'text',
  leaderReward: 'reward',
  commonReward: 'reward',
});
