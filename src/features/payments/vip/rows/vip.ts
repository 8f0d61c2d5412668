import { rowsOf } from '#assets/rowFiles';
import { writeRows } from '#tools/tables/rowFile';

/**
 * Script that writes the design tables of VIP levels: `npx tsx src/features/payments/vip/rows/vip.ts`. Columns of other
 * features are in separate files, such as `VipLevelRef.talent.json`.
 */

interface Gift {
  /** Price in diamonds; 0 = free. */
  readonly price: number;
  readonly worth: number;
  readonly goods: string;
  /** Id of the outfit that `VipDetailView` shows beside the gift. */
  readonly shown: number;
}

const [ITEM, DIAMONDS] = [1, 100002];
const vipScores = [0, 60, 300, 1000, 2000, 5000, 10_000, 20_000, 40_000, 80_000, 150_000];
/** Ids of the outfits whose pieces are VIP gifts. The story and the daily sign-in don't give these pieces. */
const [TEA, SPRING, GALA, FROST] = [500102, 500103, 500104, 500107];
const gifts: readonly Gift[] = [
  { price: 0, worth: 100, goods: '508102_1,200011_10,200118_1', shown: TEA },
  { price: 30, worth: 160, goods: '505102_1,200118_2,200067_30', shown: TEA },
  { price: 60, worth: 280, goods: '504102_1,200118_4,200002_20', shown: TEA },
  { price: 98, worth: 440, goods: '501102_1,200012_4,200118_6,200068_10', shown: TEA },
  { price: 128, worth: 720, goods: '511103_1,211302_3,200118_8,200068_15', shown: SPRING },
  { price: 198, worth: 1060, goods: '501103_1,200122_10,200118_12,200068_25', shown: SPRING },
  { price: 268, worth: 1460, goods: '509103_1,200126_10,200118_16,211302_5', shown: SPRING },
  { price: 328, worth: 2280, goods: '502104_1,200125_120,200118_20,200068_50', shown: GALA },
  { price: 428, worth: 3080, goods: '510104_1,200122_30,200118_30,211302_8', shown: GALA },
  { price: 528, worth: 4080, goods: '503107_1,200126_40,200118_40,200180_20', shown: FROST },
  { price: 648, worth: 5960, goods: '501107_1,508107_1,200122_60,200118_60', shown: FROST },
];

const goods = (text: string): string =>
  text
    .split(',')
    .map((one) => `${ITEM}_${one}`)
    .join(',');

/** Game features that a VIP level unlocks early. */
const earlyFeatures = rowsOf<{ refId: number; name: string; vipOpen?: number }>('FunctionOpenRef')
  .filter(({ vipOpen }) => vipOpen)
  .sort((a, b) => a.refId - b.refId);

/**
 * Items that are restored over time. `restored` is the maximum number at VIP level 0, and `added` its increase with
 * each level. `bought` is the number of purchases per day at VIP level 0.
 */
const RESTORED_ITEMS: readonly (readonly [item: number, restored: number, bought: number, added?: number])[] = [
  [100022, 10, 3],
  [100014, 5, 3],
  [100025, 5, 3],
  [100026, 2, 1],
  [100051, 3, 2],
  [100052, 5, 3],
  [100065, 5, 3],
  [100072, 20, 3],
  [100078, 2, 1],
  [100080, 20, 0, 2],
  [100092, 60, 0],
  [100125, 5, 3],
];
const EXTRA_COUNT = 5;
const extraPurchases = (level: number): number => Math.floor(level / 2);

const privileges = (level: number): string => {
  const opened = earlyFeatures.filter(({ vipOpen }) => vipOpen === level).map(({ name }) => `提前开启「${name}」`);
  const counts = level === 0 ? '每天可以加购收购提案、明信片等次数' : `各类次数每天多买${extraPurchases(level)}次`;
  return [
    ...opened,
    ...(level === 0 || extraPurchases(level) > extraPurchases(level - 1) ? [counts] : []),
    '领取本级专属礼包',
  ].join('<br/>');
};

writeRows(
  'VipLevelRef',
  vipScores.map((vipScore, level) => {
    const { price, worth, goods: reward, shown } = gifts[level]!;
    return {
      refId: level,
      name: `VIP${level}`,
      vipScore,
      maxShowLevel: Math.min(vipScores.length - 1, Math.max(5, level + 3)),
      funcOpenRefIds: earlyFeatures
        .filter(({ vipOpen }) => vipOpen === level)
        .map(({ refId }) => refId)
        .join('_'),
      price: `${ITEM}_${DIAMONDS}_${price}`,
      priceShow: `${ITEM}_${DIAMONDS}_${worth}`,
      rewardBuy: goods(reward),
      dec: privileges(level),
      rewardBuyShowItemId: shown,
    };
  }),
);

writeRows(
  'VipModuleChallengeCountRef',
  vipScores.flatMap((_, level) =>
    RESTORED_ITEMS.map(([itemRefId, restored, bought, added = 0]) => ({
      refId: level,
      itemRefId,
      // Items that aren't sold at VIP level 0 aren't sold at higher levels either.
      canBuyLimit: bought && bought + extraPurchases(level),
      priceType: EXTRA_COUNT,
      reward: `${ITEM}_${itemRefId}_1`,
      restoreLimit: restored + added * level,
    })),
  ),
);
