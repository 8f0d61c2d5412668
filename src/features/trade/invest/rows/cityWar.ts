import { PurchaseAuthority, ShopItemBuyType } from '#framework/enums/shops';
import { item, items } from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/**
 * Writes the design tables of the guild war: `npx tsx src/features/trade/invest/rows/cityWar.ts`. Towns, goods and
 * prices are defined here.
 */

/** Income per minute of a player who has just unlocked the war. All amounts of money are derived from it. */
const INCOME = 15_000_000;

const GUILD_WORK = [100050, 100026] as const;
const [FIRST_GOODS, FIRST_TITLE] = [212101, 142101];
const [MINUTE_CARD, HOUR_CARD, DIAMONDS] = [200011, 200012, 100002];
const [GOLD_STONE, SILVER_STONE, CHEST, BROCADE, BRICKS] = [200122, 200123, 211302, 200068, 200002];

const TOWNS = [
  {
    name: '临河',
    goods: '茶砖',
    icon: 'teaBrick',
    desc: '压得方方正正的老茶，泡开一整条街都香。',
    points: ['茶摊', '竹铺', '鱼市', '米行', '茶栈', '会馆', '老码头'],
    at: [330, 960],
    panel: [60, -330],
  },
  {
    name: '白沙',
    goods: '海盐',
    icon: 'salt',
    desc: '日头晒出来的雪白盐粒，船船都要带上几袋。',
    points: ['盐滩', '渔棚', '晒场', '船坞', '盐仓', '灯塔', '大盐场'],
    at: [800, 610],
    panel: [0, 330],
  },
  {
    name: '云浦',
    goods: '生丝',
    icon: 'rawSilk',
    desc: '刚缫好的新丝，轻得像一捧云。',
    points: ['桑园', '蚕房', '缫坊', '布市', '丝行', '织局', '锦云楼'],
    at: [1250, 960],
    panel: [0, -330],
  },
  {
    name: '青石',
    goods: '瓷坯',
    icon: 'pot',
    desc: '还没上釉的素胎，等着一窑好火。',
    points: ['泥塘', '柴场', '画坊', '碗市', '瓷行', '龙窑', '官窑'],
    at: [1660, 600],
    panel: [0, 330],
  },
  {
    name: '落霞',
    goods: '香料',
    icon: 'spices',
    desc: '驼队走了半年才带来的香，一小撮就够熏一间屋。',
    points: ['花田', '药圃', '胡市', '驼栈', '香行', '蜜坊', '香料港'],
    at: [2090, 950],
    panel: [0, -330],
  },
] as const;

const goodsOf = (town: number): number => FIRST_GOODS + (town % TOWNS.length);

/** Small, medium and large map points: cost per minute as a fraction of `INCOME`, and goods produced per minute. */
const KINDS = [
  { cost: 0.1, output: 10 },
  { cost: 0.2, output: 20 },
  { cost: 0.4, output: 45 },
];
const kindOf = (place: number): number => (place < 4 ? 0 : place < 6 ? 1 : 2);

writeRows('InvestConfigRef', [
  {
    teamCount: 3,
    teamLimit: 3,
    atkCount: 3,
    atkRecCD: 60,
    end: 600,
    minHandup: 30,
    baseBringCoin: 60 * INCOME,
    blessingAddEffect: 2000,
    blessingTime: '720_780#1200_1260',
    outputFormula: '每分钟产出 = 基础产出 ×（1 + 天气 + 祝福）×（1 + 同会据点加成）',
    costFormula: '每分钟花费 = 基础花费 ×（1 + 城中拥挤）×（1 + 天气），开服越久花得越多',
    bringCoinFormula: '最多能带的银票 = 基础携带量 ×（1 + 伙伴总等级加成），开服越久带得越多',
  },
]);
writeRows(
  'InvestCityRef',
  TOWNS.map(({ name, at, panel }, i) => ({
    refId: i + 1,
    name,
    icon: `emblem-${i + 1}`,
    resUrl: `town-${i + 1}`,
    position: at.join('#'),
    pos: panel.join('#'),
  })),
);
writeRows(
  'InvestPointRef',
  TOWNS.flatMap(({ points }, town) =>
    points.map((name, place) => {
      const { cost, output } = KINDS[kindOf(place)]!;
      return {
        refId: 10 * (town + 1) + place + 1,
        cityId: town + 1,
        type: kindOf(place) + 1,
        name,
        cost: cost * INCOME,
        output: item(goodsOf(town), output),
      };
    }),
  ),
);
writeRows('InvestCoinRef', [
  { days: '1#45', coefficient: 0, bringCoefficient: 0 },
  { days: '46#90', coefficient: 10_000, bringCoefficient: 10_000 },
  { days: '91#99999', coefficient: 30_000, bringCoefficient: 30_000 },
]);
writeRows('InvestTalentLevelRef', [
  { level: '1#300', coefficient: 0 },
  { level: '301#600', coefficient: 1000 },
  { level: '601#99999', coefficient: 2500 },
]);
writeRows('InvestSameTeamSubRef', [
  { count: '1#2', effect: 0 },
  { count: '3#5', effect: 1000 },
  { count: '6#7', effect: 2500 },
]);
writeRows('InvestSameTeamAddRef', [
  { count: '1#1', effect: 0 },
  { count: '2#3', effect: 500 },
  { count: '4#7', effect: 1000 },
]);
writeRows(
  'InvestWeatherRef',
  [
    { name: '晴', desc: '天朗气清，产出增加两成。', costEffect: 0, addEffect: 2000, cancel: 1 },
    { name: '阴', desc: '凉风习习，花费减少一成。', costEffect: -1000, addEffect: 0, cancel: 1 },
    { name: '大风', desc: '顺风顺水，产出增加三成；浪大，谁也撤不走。', costEffect: 0, addEffect: 3000, cancel: 0 },
    { name: '雨', desc: '路滑难行，花费增加两成。', costEffect: 2000, addEffect: 0, cancel: 1 },
    { name: '雪', desc: '河面结冰，产出减少两成。', costEffect: 0, addEffect: -2000, cancel: 1 },
  ].map((row, i) => ({ refId: i + 1, duration: 120, ...row })),
);
writeRows(
  'InvestAtkBuyCountRef',
  [30, 60, 100].map((price, i) => ({ count: i + 1, recCount: 1, cost: item(DIAMONDS, price) })),
);
writeRows(
  'InvestItemDonateRef',
  TOWNS.map((_, i) => ({ itemRefId: goodsOf(i), personalScore: 1, cityId: i + 1 })),
);

const STRONGHOLDS = ['粮仓', '船厂', '望楼'];
const [TOP, STEP] = [5, 10_000];
writeRows(
  'InvestGuildPointRef',
  STRONGHOLDS.map((name, i) => ({ pointId: i + 1, name, icon: `stronghold-${i + 1}`, minIcon: `stronghold-${i + 1}` })),
);
writeRows(
  'InvestGuildPointLevelRef',
  STRONGHOLDS.flatMap((_, i) =>
    Array.from({ length: TOP + 1 }, (__, level) => ({
      guildPointId: i + 1,
      level,
      prosperity: STEP * level,
      cost: level === TOP ? '' : [2 * i, 2 * i + 1].map((town) => item(goodsOf(town), STEP * (level + 1))).join(),
    })),
  ),
);

const BANDS = [
  [1, 1],
  [2, 2],
  [3, 3],
  [4, 10],
  [11, 999],
] as const;
const bands = BANDS.map(([min, max], i) => ({ refId: i + 1, min, max }));
/** Formats the rewards for a range of ranks. `place` is the index of the range in `BANDS`. */
const prizes = (things: readonly (readonly [id: number, counts: readonly number[]])[], place: number): string =>
  items(...things.map(([id, counts]) => [id, counts[place]!] as const));

writeRows(
  'InvestRankRef',
  bands.map((band, i) => {
    const reward = prizes(
      [
        [GOLD_STONE, [20, 15, 12, 8, 4]],
        [CHEST, [5, 4, 3, 2, 1]],
        [HOUR_CARD, [6, 5, 4, 3, 1]],
      ],
      i,
    );
    return i === 0 ? { ...band, reward: `${item(FIRST_TITLE, 1)},${reward}`, hasTitle: 1 } : { ...band, reward };
  }),
);
const [CONTRIBUTION, DEED] = GUILD_WORK;
writeRows(
  'InvestGuildRankRef',
  bands.map((band, i) => {
    const common = prizes(
      [
        [CONTRIBUTION, [1000, 800, 600, 400, 200]],
        [HOUR_CARD, [5, 4, 3, 2, 1]],
      ],
      i,
    );
    return { ...band, leaderReward: `${item(DEED, BANDS.length - i)},${common}`, commonReward: common };
  }),
);

writeRows('InvestShopRef', [
  { refId: 1, type: 1, typename: '补给', name: '开船干粮', count: 1, reward: item(MINUTE_CARD, 15) },
  {
    refId: 2,
    type: 1,
    typename: '补给',
    name: '顺风补给',
    count: 2,
    cost: item(DIAMONDS, 60),
    reward: `${item(HOUR_CARD, 3)},${item(BRICKS, 10)}`,
  },
  {
    refId: 3,
    type: 2,
    typename: '礼包',
    name: '小船满载',
    count: 1,
    productId: 1006,
    reward: `${item(DIAMONDS, 60)},${item(HOUR_CARD, 3)},${item(CHEST, 1)}`,
  },
  {
    refId: 4,
    type: 2,
    typename: '礼包',
    name: '大船满载',
    count: 1,
    productId: 1030,
    reward: `${item(DIAMONDS, 300)},${item(HOUR_CARD, 12)},${item(GOLD_STONE, 10)},${item(CHEST, 3)}`,
  },
]);

// Rows for tables that all features share. `WAY` is the id of an entry point, a row in `GetAwayRef`.

const WAY = 12101;
writeRows('GetAwayRef.invest', [
  { id: 5048, name: '城战', jumpClass: 5048, showJump: 1 },
  { id: WAY, name: '河市', jumpClass: 5048, showJump: 1 },
]);
writeRows('ItemRef.invest', [
  ...TOWNS.map(({ goods, icon, desc }, i) => ({
    refId: goodsOf(i),
    type: 1,
    name: goods,
    icon,
    order: 3,
    group: 2,
    maxPile: 0,
    desc: `${desc}能捐给商会的营地，也能在河市换东西。`,
    obtainMethod: [5048],
  })),
  { refId: FIRST_TITLE, type: 32, name: '一江明月', icon: 'crown', order: 5, desc: '城战中名列第一的称号。' },
]);
writeRows('DesignationRef.invest', [
  {
    designationRefId: FIRST_TITLE,
    name: '一江明月',
    desc: '在城战中名列第一时获得。',
    validDays: 7,
    minHp: [200, 200],
    maxHp: [240, 200],
    operate: [300, 300],
    look: { dye: 'sky', plate: 'scroll', motif: 'fish', weave: 'scales', rim: 'gold', honour: 'crown' },
  },
]);
writeRows('ShopRef.invest', [
  {
    id: 37,
    parentId: 37,
    name: '河市',
    desc: '五座城的货都在这儿上岸，拿来换什么都行',
    isOpen: 1,
    isExchange: 1,
    showType: 2,
    type: 2,
    funcOpenId: 5048,
    consumeResources: TOWNS.map((_, i) => goodsOf(i)),
  },
]);

const { DAILY, WEEKLY } = ShopItemBuyType;
/**
 * Goods in the guild war's shop: name, item id, number of pieces, index of a town, price in that town's goods, purchase
 * limit, and how often the limit is reset. An eighth value of 10 reserves the goods for last week's top 10 players.
 */
const WARES = [
  ['金霞石', GOLD_STONE, 1, 4, 2000, 10, WEEKLY],
  ['银霞石', SILVER_STONE, 1, 3, 1200, 20, WEEKLY],
  ['伙伴锦匣', CHEST, 1, 2, 3000, 5, WEEKLY],
  ['招募券', 200118, 1, 1, 5000, 5, WEEKLY],
  ['房契', DEED, 1, 0, 4000, 3, WEEKLY],
  ['金进账卡', HOUR_CARD, 1, 1, 2500, 2, DAILY],
  ['云锦', BROCADE, 1, 2, 1500, 5, DAILY],
  ['青砖', BRICKS, 10, 0, 2000, 3, DAILY],
  ['星核', 200126, 2, 4, 3000, 5, WEEKLY, 10],
  ['潜能石', 211301, 5, 3, 3000, 5, WEEKLY, 10],
] as const;
writeRows(
  'ShopItemRef.invest',
  WARES.map(([name, id, count, town, price, amount, buyType, place = 0], i) => ({
    id: 37_001 + i,
    shopId: 37,
    name,
    item: item(id, count),
    price: item(goodsOf(town), price),
    amount,
    buyType,
    sort: i + 1,
    purchaseAuthority: place ? PurchaseAuthority.investRank : PurchaseAuthority.level,
    parameter: place ? `${place}` : '1_999',
    ...(place && { taskDesc: `上周城战前${place}名可换` }),
  })),
);
writeRows('FunctionOpenRef.invest', [
  {
    refId: 5048,
    name: '城战',
    desc: '达到29级后开启',
    openCondition: { type: 'targetLevel', target: 29 },
    icon2: 'shield',
    parentId: 1702,
    getWayRefId: 5048,
  },
]);
const occupy = (target: number) => ({ type: 'occupy', target, condition: 0, subCondition: 0 });
writeRows('MainTaskRef.invest', [
  {
    id: 2121,
    sort: 29_010,
    desc: '在城战里占下 1 处据点',
    finishCondition: occupy(1),
    reward: item(HOUR_CARD, 2),
    targetLocation: '5048',
  },
  {
    id: 2122,
    sort: 29_020,
    desc: '在城战里占下 10 处据点',
    finishCondition: occupy(10),
    reward: `${item(HOUR_CARD, 4)},${item(GOLD_STONE, 5)}`,
    targetLocation: '5048',
  },
]);
writeRows('SystemDescRef.invest', [
  {
    id: 57,
    desc: [
      '周二到周日每天十点开战，午夜收兵。周一公布上周名次，可领奖励。',
      '派三位伙伴带着银票占下据点：银票一分钟一分钟地花，货一分钟一分钟地攒。花完、撤回或收兵时，货和剩下的银票一起回家。',
      '据点被人占着，就去较量：经营乘以所带银票，大的一方赢。输家剩一半银票，赢家也会有些损失。每位伙伴最多攒三次出手，一小时恢复一次。',
      '把货捐给商会的营地，个人与商会的积分都会涨；也可以拿去河市换东西。',
    ].join('\n'),
  },
]);
