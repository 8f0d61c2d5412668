import { table } from '#data/ref/table';

export const receptionConfigRef = table('receptionConfigRef', {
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

/** Who comes to the door. `weight` is how often; what a choice brings stands beside its price. */
export const receptionEventRef = table(
  'receptionEventRef',
  {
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
  },
  'refId',
);

/** A negotiation has the id of the event that leads to it. */
export const receptionNegotiaveRef = table(
  'receptionNegotiaveRef',
  {
    refId: 'int',
    name: 'text',
    duration: 'int',
    imgTalentBg: 'str@getPaintingHeadBase',
    joinReward: 'reward',
    findReward: 'reward',
    lastReward: 'reward',
  },
  'refId',
);

const counted = { refId: 'int', count: 'int', reward: 'reward' } as const;
export const receptionNegotiaveCountRef = table('receptionNegotiaveCountRef', counted, 'refId');
export const receptionFeastRef = table('receptionFeastRef', counted, 'refId');

// What the n-th purchase costs: one row for each.
const priced = { cost: 'reward' } as const;
export const receptionSearchCountRef = table('receptionSearchCountRef', { ...priced, search: 'int' });
export const receptionNegotiaveCostRef = table('receptionNegotiaveCostRef', priced);
export const receptionNegotiaveAidCountRef = table('receptionNegotiaveAidCountRef', priced);
export const receptionBossCDCountRef = table('receptionBossCDCountRef', priced);
export const receptionBossLootCountRef = table('receptionBossLootCountRef', priced);
export const receptionStrengtheningCountRef = table('receptionStrengtheningCountRef', priced);

export const receptionBossRef = table(
  'receptionBossRef',
  {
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
  },
  'refId',
);
export const receptionBossRankRef = table(
  'receptionBossRankRef',
  { monsterRefId: 'int', max: 'int', name: 'text', reward: 'reward' },
  'monsterRefId',
  'max',
);

export const receptionShopRef = table(
  'receptionShopRef',
  {
    refId: 'int',
    type: 'int',
    name: 'text',
    cost: 'reward',
    reward: 'reward',
    feastScore: 'int',
    resetType: 'int',
    count: 'int',
    productId: 'int',
  },
  'refId',
);
export const receptionItemRef = table('receptionItemRef', { itemRefId: 'int>ItemRef', feastScore: 'int' }, 'itemRefId');

export const receptionFeastRankRef = table(
  'receptionFeastRankRef',
  { id: 'int', name: 'text', title: 'reward', reward: 'reward' },
  'id',
);
export const receptionFeastGuildRankRef = table(
  'receptionFeastGuildRankRef',
  { id: 'int', name: 'text', leaderReward: 'reward', commonReward: 'reward' },
  'id',
);
