import { PurchaseAuthority, ShopItemBuyType } from '#framework/enums/shops';
import { item } from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/**
 * Writes the design tables of the stalls: `npx tsx src/features/trade/stall/rows/stalls.ts`. Streets, income and prices
 * are defined in this file.
 */

const [COIN, DIAMOND, STRENGTH] = [205016, 100002, 100065];

/** Income per minute of a street's stall, by its level. */
const income = (level: number): number => 20 * (level + 1);
const STALLS_A_STREET = 5;

/**
 * Areas with their streets, and the level and VIP level that unlock them. Partners from `country` earn a bonus there.
 */
const AREAS = [
  { name: '江南街', country: 1, level: 21, vip: 0, streets: ['柳桥', '莲塘'] },
  { name: '中原街', country: 2, level: 23, vip: 2, streets: ['鼓楼', '城门'] },
  { name: '岭南街', country: 3, level: 26, vip: 4, streets: ['骑楼', '渡口'] },
] as const;

const streets = AREAS.flatMap(({ streets: names }, area) =>
  names.map((name, page) => ({ name, area: area + 1, page: page + 1, level: 2 * area + page + 1 })),
);

writeRows(
  'StallAreaRef',
  AREAS.map(({ name, country, level, vip }, i) => ({
    stallAreaRefId: i + 1,
    name,
    itemRefId: COIN,
    level,
    vip,
    country,
    rewardLimit: `${income(2 * i + 1)}~${income(2 * i + 2)}`,
  })),
);
writeRows('StallTeamRef', [
  { stallTeamRefId: 1, level: 0, vip: 0 },
  { stallTeamRefId: 2, level: 24, vip: 3 },
]);
writeRows(
  'StallRef',
  streets.flatMap(({ name, area, page, level }) =>
    Array.from({ length: STALLS_A_STREET }, (_, i) => ({
      stallRefId: 1000 * area + 100 * page + i + 1,
      stallAreaRefId: area,
      stallPage: page,
      stallPageName: name,
      stallLevel: level,
      rank: i + 1,
      reward: item(COIN, income(level)),
      groupId: 2300 + level,
      icon: `${area}-${((i + 2 * (page - 1)) % 5) + 1}`,
      stallBG: `stall-${area}-evening`,
      stallBGType: ((level - 1) % 4) + 1,
    })),
  ),
);

const [FREE, GUILD, SINGLE] = [1, 2, 3];
/** Stalls of the night market from left to right. `pays`: income per minute, at guilds' stalls by rank. */
const MARKET = [
  { name: '糖水铺', type: FREE, level: 1, pays: [60], at: [170, 510] },
  { name: '花灯摊', type: SINGLE, level: 2, pays: [160], at: [350, 945] },
  { name: '香料行', type: FREE, level: 1, pays: [80], at: [530, 510] },
  { name: '会馆大棚', type: GUILD, level: 3, pays: [180, 140, 100], at: [710, 945] },
  { name: '茶酒肆', type: FREE, level: 2, pays: [100], at: [890, 510] },
  { name: '珍宝阁', type: SINGLE, level: 2, pays: [160], at: [1060, 945] },
  { name: '锦缎庄', type: FREE, level: 2, pays: [120], at: [1250, 510] },
  { name: '商帮总号', type: GUILD, level: 3, pays: [180, 140, 100], at: [1360, 945] },
] as const;
const FIRST = 9001;
const PLACES: Readonly<Record<number, number>> = { [FREE]: 4, [GUILD]: 5, [SINGLE]: 1 };
const RANKS = [
  [1, 1],
  [2, 3],
  [4, 5],
] as const;

writeRows(
  'KfStallRef',
  MARKET.map(({ name, type, level, at }, i) => ({
    stallRefId: FIRST + i,
    name,
    icon: `night-${i + 1}`,
    scaleX: 1,
    level,
    maxPlayers: PLACES[type],
    stallType: type,
    redStar: type === GUILD ? 3 : 0,
    position: at.join('#'),
  })),
);
writeRows(
  'KfStallRewardRef',
  MARKET.flatMap(({ pays }, i) =>
    pays.map((coins, nth) => {
      const [minRank, maxRank] = pays.length > 1 ? RANKS[nth]! : [1, 99];
      return { stallRefId: FIRST + i, minRank, maxRank, reward: item(COIN, coins) };
    }),
  ),
);

const constants = {
  stallPowerConsume: item(STRENGTH, 1),
  kfStallPowerConsume: item(STRENGTH, 1),
  successLootPercent: 3000,
  kfSuccessLootPercent: 3000,
  stallOvertime1BuyMax: 3,
  stallOvertime1Consume: item(DIAMOND, 20),
  stallOvertime2BuyMax: 1,
  stallHours: 8,
  stallOvertimeHours: 2,
  KFSTALL_ITEM_IMG: 'lantern,crown,trophy,medal',
};
writeRows(
  'ConstantRef.stall',
  Object.entries(constants).map(([constantRefId, value]) => ({ constantRefId, value: `${value}` })),
);
writeRows(
  'PlayerLevelRef.stall',
  Array.from({ length: 30 }, (_, i) => ({ level: i + 1, stallCost: item(100001, 1_000_000 * (i + 1)) })),
);

const COINS_PER_DIAMOND = 1000;
const { DAILY, WEEKLY } = ShopItemBuyType;
const { kfStallGuildRank, kfStallRank, level, stallArea, stallGuildRank, stallRank } = PurchaseAuthority;
const ANYBODY = { purchaseAuthority: level, parameter: '1_999' };
const area = (id: number) => ({
  purchaseAuthority: stallArea,
  parameter: `${id}`,
  taskDesc: `${AREAS[id - 1]!.name}开放后可换`,
});
const place = (purchaseAuthority: PurchaseAuthority, last: number, taskDesc: string) => ({
  purchaseAuthority,
  parameter: `${last}`,
  taskDesc,
});
const GOODS = [
  { name: '金进账卡', goods: item(200012, 1), worth: 20, amount: 2, buyType: DAILY, ...ANYBODY },
  { name: '青砖', goods: item(200002, 10), worth: 20, amount: 1, buyType: DAILY, ...ANYBODY },
  { name: '商谈帖', goods: item(200151, 1), worth: 20, amount: 1, buyType: DAILY, ...ANYBODY },
  { name: '绣线', goods: item(200067, 5), worth: 10, amount: 5, buyType: WEEKLY, ...ANYBODY },
  { name: '云锦', goods: item(200068, 1), worth: 15, amount: 5, buyType: WEEKLY, ...ANYBODY },
  { name: '花束', goods: item(200129, 1), worth: 25, amount: 3, buyType: WEEKLY, ...ANYBODY },
  { name: '招募券', goods: item(200118, 1), worth: 60, amount: 2, buyType: WEEKLY, ...area(2) },
  { name: '伙伴锦匣', goods: item(211302, 1), worth: 60, amount: 2, buyType: WEEKLY, ...area(3) },
  ...[
    { name: '百宝箱', goods: item(200302, 1), worth: 30, ...place(stallRank, 20, '上周摆摊前20名可换') },
    { name: '宝典', goods: item(200107, 1), worth: 60, ...place(stallGuildRank, 3, '上周商会摆摊前3名可换') },
    { name: '星核', goods: item(200126, 1), worth: 50, ...place(kfStallRank, 30, '上周夜市前30名可换') },
    { name: '潜能石', goods: item(211301, 2), worth: 50, ...place(kfStallGuildRank, 5, '上周商会夜市前5名可换') },
  ].map((row) => ({ ...row, amount: 2, buyType: WEEKLY })),
];
writeRows('ShopRef.stall', [
  {
    id: 28,
    parentId: 28,
    name: '摊主铺子',
    desc: '摆摊攒下的铜钱，换点好东西带回家',
    isOpen: 1,
    isExchange: 1,
    showType: 2,
    type: 2,
    consumeResources: [COIN],
    funcOpenId: 2401,
  },
]);
writeRows(
  'ShopItemRef.stall',
  GOODS.map(({ name, goods, worth, ...terms }, i) => ({
    id: 28001 + i,
    shopId: 28,
    name,
    item: goods,
    price: item(COIN, worth * COINS_PER_DIAMOND),
    sort: i + 1,
    ...terms,
  })),
);
