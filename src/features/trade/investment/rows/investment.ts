import { item } from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/** Writes the tables of the investment projects: `npx tsx src/features/trade/investment/rows/investment.ts`. */

/** Assumed income per minute of a player's shops. All prices are calculated from this value. */
const INCOME = 8_000_000;
/**
 * Cost of one payment at the highest social rank, as minutes of shop income (`INCOME`). Each lower rank pays a quarter
 * of the cost at the next higher rank.
 */
const MINUTES = 3;
const GRADES = 6;
const ORDERS = [1, 2, 3, 4, 5];

const [MONEY, DIAMONDS, GOLD, POINTS, RENOWN] = [100001, 100002, 100005, 100009, 100004];
const [INCOME_CARD, BROCADE, IRON] = [200011, 200068, 200009];

/** Reward text with one part for each quality, separated by "#". */
const byOrder = (reward: (order: number) => string): string => ORDERS.map(reward).join('#');
const each = (id: number, count: number): string => byOrder((order) => item(id, order * count));
const brocade = (order: number): string => (order < 3 ? '' : `,${item(BROCADE, 2 ** (order - 3))}`);

interface Trade {
  readonly name: string;
  readonly specialDesc: string;
  /**
   * Unlock condition: number of projects that the player must have listed on the market, and the trade that counts (0
   * for any trade).
   */
  readonly after: readonly [count: number, trade: number];
  /** Captions of the comic's panels. */
  readonly panels: readonly string[];
}

const TRADES: readonly Trade[] = [
  {
    name: '皂坊',
    specialDesc: '花香皂天天有人买，上市另得元宝',
    after: [0, 0],
    panels: [
      '清早的花瓣，要挑最香的',
      '锅里咕嘟咕嘟，泡泡冒得老高',
      '倒进木模，等它慢慢凝住',
      '再滴几滴花露，香气就留住了',
      '切成一块一块，边角也舍不得丢',
      '第一块花香皂，捧出来给大家看看',
    ],
  },
  {
    name: '琉璃窑',
    specialDesc: '看火候最长本事，上市另得声望',
    after: [0, 0],
    panels: [
      '河滩上的白沙，筛了三遍',
      '炉火一旺，沙子化成了光',
      '趁热吹一口气，轻一点',
      '颜色在火里慢慢醒过来',
      '一件件摆开，让它们凉一凉',
      '第一只琉璃瓶，透得出月亮',
    ],
  },
  {
    name: '香露坊',
    specialDesc: '香气会替你说话，上市另得宣传点',
    after: [3, 0],
    panels: [
      '满篮的花，还带着露水',
      '小火慢蒸，香气先出了门',
      '用细纱滤一遍，再滤一遍',
      '一滴，两滴，急不得',
      '分进小瓶，贴上花笺',
      '第一瓶香露，半条街都闻见了',
    ],
  },
  {
    name: '酒坊',
    specialDesc: '酒桌上好换精铁，上市另得精铁',
    after: [3, 1],
    panels: [
      '新收的糯米，粒粒饱满',
      '蒸笼一揭，满屋白汽',
      '拌上酒曲，盖好棉被',
      '热气顺着竹管，走成了酒',
      '一坛坛封好，写上年份',
      '第一坛桂花酒，今晚就开',
    ],
  },
  {
    name: '琥珀行',
    specialDesc: '最稀罕的手艺，上市另得钻石',
    after: [12, 0],
    panels: [
      '海边拾来的石头，看着不起眼',
      '磨去粗皮，里面有光',
      '照着灯，找那只小虫的位置',
      '细粉飞在光里，像一场金色的雪',
      '抛光，再抛光，用最软的布',
      '第一枚琥珀，藏着一万年的夏天',
    ],
  },
];

/** Number of payments for each panel of the comic, which has three pages of two panels. */
const PAYMENTS = [2, 1, 2, 2, 2, 1];

writeRows(
  'InvestmentRef',
  TRADES.map(({ name, specialDesc, after: [target, condition] }, i) => ({
    id: i + 1,
    name,
    specialIndex: i + 1,
    times: 10,
    specialDesc,
    unlockCondition: { type: 'listing', target, condition },
  })),
);

writeRows(
  'InvestmentRewardRef',
  Array.from({ length: GRADES }, (_, i) => ({
    identityRefId: i + 1,
    onceCost: item(MONEY, Math.floor((INCOME * MINUTES) / 4 ** (GRADES - 1 - i))),
    onceReward: each(GOLD, 10 * 2 ** i),
    reward: byOrder((order) => item(INCOME_CARD, 5 * order) + brocade(order)),
    goldReward: each(GOLD, 1000),
    expReward: each(RENOWN, 20),
    connectionsReward: each(POINTS, 10),
    aurumReward: each(IRON, 10),
    diamondReward: each(DIAMONDS, 2),
  })),
);

writeRows(
  'InvestmentOrderRef',
  TRADES.flatMap((_, i) => ORDERS.map((order) => ({ investmentRefId: i + 1, order, imgIcon: `${i + 1}_${order}` }))),
);

writeRows(
  'InvestmentStepRef',
  TRADES.flatMap(({ panels }, i) =>
    panels.map((tip, panel) => ({
      id: i + 1,
      comicGrid: Math.floor(panel / 2) + 1,
      process: (panel % 2) + 1,
      clickCount: PAYMENTS[panel],
      firstClickCount: 1,
      tip,
      // Only the second panel of each page is animated.
      ...(panel % 2 === 1 && { progressEffectName: 'work' }),
    })),
  ),
);
