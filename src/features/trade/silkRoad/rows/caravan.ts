import { PurchaseAuthority, ShopItemBuyType } from '#framework/enums/shops';
import { item, items, MAX_HP, OPERATE } from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/**
 * Writes the design tables of the caravan: `npx tsx src/features/trade/silkRoad/rows/caravan.ts`. Towns, goods, events
 * and prices are defined in this file.
 */

const [DIAMONDS, TRAVEL_MONEY, ENERGY, SILK_COIN] = [100002, 100079, 100080, 100066];
const [MINUTE_CARD, HOUR_CARD, FOOD, EGG_TICKET, CHEST, BROCADE, THREAD, BRICKS] = [
  200011, 200012, 200152, 200114, 211302, 200068, 200067, 200002,
];
const [FIRST_GOOD, CARAVAN, AUTO_TRADE] = [212301, 5094, 5095];

/** Towns from one end of the road to the other, each with a cheap, a medium and an expensive good. */
const TOWNS = [
  {
    name: '花城',
    goods: [
      ['花种', '一把一把地卖，种在哪儿，哪儿就有春天。'],
      ['香膏', '清早采的花，傍晚就成了香。'],
      ['百花露', '一百种花才熬得出一小瓶，打开盖子满屋都是花。'],
    ],
  },
  {
    name: '茶山',
    goods: [
      ['粗茶', '赶路人最爱的大碗茶，解渴又管饱。'],
      ['竹扇', '山里的竹子凉，扇出来的风也凉。'],
      ['云雾茶', '长在云里的茶，一年只采三天。'],
    ],
  },
  {
    name: '关口',
    goods: [
      ['面饼', '守关的大婶烙的饼，放一个月也不坏。'],
      ['铜镜', '照得见人影，也照得见远山。'],
      ['宝刀', '关上老师傅的手艺，收在鞘里也透着寒光。'],
    ],
  },
  {
    name: '绿洲',
    goods: [
      ['蜜瓜', '沙子里长出来的甜，切开就淌蜜。'],
      ['银灯', '沙漠的夜黑，有它就不怕迷路。'],
      ['绿松石', '牧人说，那是掉在沙里的一小块天。'],
    ],
  },
  {
    name: '雪岭',
    goods: [
      ['雪盐', '从冰湖里捞上来的，比雪还白。'],
      ['毛毯', '织了一整个冬天，盖上就不想起来。'],
      ['雪莲', '开在没有路的地方，采一朵要走三天。'],
    ],
  },
  {
    name: '海市',
    goods: [
      ['鱼干', '海风吹出来的鲜，猫见了走不动路。'],
      ['贝梳', '一把梳子里，藏着整片海的颜色。'],
      ['珍珠', '海送给有耐心的人。'],
    ],
  },
] as const;

const KINDS = [
  { basePrice: '20#40', repertory: 20, order: 2 },
  { basePrice: '60#120', repertory: 10, order: 3 },
  { basePrice: '200#400', repertory: 5, order: 4 },
];

const goods = TOWNS.flatMap((town, at) =>
  town.goods.map(([name, desc], kind) => ({ id: FIRST_GOOD + at * KINDS.length + kind, name, desc, ...KINDS[kind]! })),
);

writeRows(
  'SilkRoadCityRef',
  TOWNS.map(({ name }, at) => ({
    cityId: at + 1,
    name,
    itemRefId: KINDS.map((_, kind) => FIRST_GOOD + at * KINDS.length + kind).join('#'),
  })),
);
writeRows(
  'SilkRoadCityMoveRef',
  TOWNS.flatMap((_, from) =>
    TOWNS.flatMap((__, to) =>
      from === to ? [] : { cityId: from + 1, targetCityId: to + 1, moveCost: item(ENERGY, Math.abs(from - to) + 1) },
    ),
  ),
);
writeRows(
  'SilkRoadItemRef',
  goods.map(({ id, basePrice, repertory }) => ({ itemRefId: id, type: 1, basePrice, repertory })),
);
writeRows('SilkRoadConfigRef', [{ repertory: 20, basePriceRefreshTime: '0#8#10#12#14#16#18#20#22' }]);

// Types of events on the caravan's road

const [CHOICE, ERRAND, SHOP, DICE] = [1, 2, 3, 4];
const [JIANGNAN, SAIBEI] = [1, 4];

writeRows('SilkRoadRandomTypeRef', [
  {
    typeRefId: CHOICE,
    name: '三岔路',
    selectDesc1: '沿着花走',
    selectDesc2: '跟着水声',
    selectDesc3: '翻过小坡',
    selectIcon1: 'way-1',
    selectIcon2: 'way-2',
    selectIcon3: 'way-3',
  },
  { typeRefId: ERRAND, name: '搭把手' },
  { typeRefId: SHOP, name: '路边货郎' },
  { typeRefId: DICE, name: '掷骰子' },
]);

/**
 * Events on the road. `brings` contains the reward items for each outcome. From player level 40 on, events of the types
 * `CHOICE` and `ERRAND` bring 50 % more.
 */
const EVENTS = [
  {
    type: CHOICE,
    desc: '前面分出三条小路，路牌被风吹倒了。走哪条好呢？',
    brings: [[[TRAVEL_MONEY, 200]], [[MINUTE_CARD, 10]], [[SILK_COIN, 10]]],
  },
  {
    type: CHOICE,
    desc: '领头的骆驼停下来闻了闻，三条路它都想去。听你的！',
    brings: [[[SILK_COIN, 16]], [[TRAVEL_MONEY, 120]], [[MINUTE_CARD, 14]]],
  },
  {
    type: ERRAND,
    desc: '一辆货车陷在沙里，车主急得直转圈。派个有耐心的伙伴去帮一把吧。',
    country: SAIBEI,
    configType: MAX_HP,
    result1: '一点一点，车出来了！车主非要分你一份谢礼。',
    result2: '车没推动，倒是惹得大家笑了一场，车主还是请你喝了茶。',
    brings: [
      [
        [SILK_COIN, 16],
        [TRAVEL_MONEY, 100],
      ],
      [[TRAVEL_MONEY, 60]],
    ],
  },
  {
    type: ERRAND,
    desc: '客栈的账怎么算都对不上，老板娘快哭了。派个会做生意的伙伴去看看吧。',
    country: JIANGNAN,
    configType: OPERATE,
    result1: '原来是把瓜钱记了两遍！老板娘高兴得多包了些礼。',
    result2: '账还是没对上，老板娘说陪她说说话也好，塞给你一点路费。',
    brings: [
      [
        [SILK_COIN, 16],
        [MINUTE_CARD, 6],
      ],
      [[TRAVEL_MONEY, 60]],
    ],
  },
  {
    type: SHOP,
    desc: '“走了一天一个客人也没有，便宜卖给你啦！”',
    cost: 600,
    before: 1000,
    brings: [[[HOUR_CARD, 1]]],
  },
  {
    type: SHOP,
    desc: '“这匹料子从海市背到这儿，再背就背不动了。”',
    cost: 500,
    before: 800,
    brings: [[[BROCADE, 1]]],
  },
  {
    type: DICE,
    desc: '火堆边的客商晃着骰盅：“七点往上算大，来一把？”',
    brings: [[[SILK_COIN, 36]], [[TRAVEL_MONEY, 50]]],
  },
  {
    type: DICE,
    desc: '赶驼的小伙子说，输了的人也有糖吃。',
    brings: [[[SILK_COIN, 36]], [[TRAVEL_MONEY, 50]]],
  },
] as const;
const LEVELS = [
  { playerLevel: '1_39', times: 1 },
  { playerLevel: '40_999', times: 1.5 },
];

writeRows(
  'SilkRoadRandomWeightRef',
  EVENTS.map(({ brings: _, ...event }, i) => {
    const { cost: __, before: ___, ...row } = { cost: 0, before: 0, ...event };
    return { eventRefId: i + 1, weight: 10, ...row };
  }),
);
writeRows(
  'SilkRoadRandomRewardRef',
  EVENTS.flatMap((event, i) =>
    LEVELS.map(({ playerLevel, times }) => {
      // Only the rewards of choices and errands increase with the player's level. Dice games always have the same
      // stake, and shops sell a single item.
      const grows = event.type !== DICE && event.type !== SHOP;
      const texts = event.brings.map((brings: readonly (readonly [number, number])[]) =>
        items(...brings.map(([id, count]) => [id, grows ? Math.floor(count * times) : count] as const)),
      );
      const [reward, reward1, reward2] = texts;
      return {
        eventRefId: i + 1,
        playerLevel,
        reward,
        ...(reward1 && { reward1 }),
        ...(reward2 && { reward2 }),
        ...('cost' in event && {
          cost: item(TRAVEL_MONEY, event.cost),
          originalCost: item(TRAVEL_MONEY, event.before),
        }),
      };
    }),
  ),
);

// Rewards for each rank in the weekly ranking by trade profit

writeRows(
  'SilkRoadRankRewardRef',
  [
    { rank: '1_1', desc: '第1名', coins: 600, food: 5 },
    { rank: '2_2', desc: '第2名', coins: 480, food: 4 },
    { rank: '3_3', desc: '第3名', coins: 400, food: 3 },
    { rank: '4_10', desc: '第4到10名', coins: 300, food: 2 },
    { rank: '11_999', desc: '第11名往后', coins: 150, food: 1 },
  ].map(({ coins, food, ...row }, i) => ({ refId: i + 1, ...row, reward: items([SILK_COIN, coins], [FOOD, food]) })),
);

// Rows for design tables that several game features share

writeRows('FunctionOpenRef.silkRoad', [
  {
    refId: CARAVAN,
    name: '丝路',
    desc: '达到24级后开启',
    openCondition: { type: 'targetLevel', target: 24 },
    icon2: 'silk',
  },
  {
    refId: AUTO_TRADE,
    name: '自动行路',
    desc: '达到24级后开启',
    openCondition: { type: 'targetLevel', target: 24 },
  },
]);
writeRows('ItemTypeRef.silkRoad', [{ refId: 20, name: '特产' }]);
writeRows(
  'ItemRef.silkRoad',
  goods.map(({ id, name, desc, order }, i) => ({
    refId: id,
    type: 20,
    name,
    icon: `caravan-${i + 1}`,
    order,
    desc,
    obtainMethod: [CARAVAN],
  })),
);
writeRows('ConstantRef.silkRoad', [
  { constantRefId: 'SILK_ROAD_RETAIN_MONEY', value: '50' },
  { constantRefId: 'SILK_ROAD_RANDOM_LUCK_EVENT_COST', value: item(SILK_COIN, 20) },
]);

const SILK_SHOP = 30;
const { DAILY: ONCE_A_DAY, WEEKLY: ONCE_A_WEEK } = ShopItemBuyType;
writeRows('ShopRef.silkRoad', [
  {
    id: SILK_SHOP,
    parentId: SILK_SHOP,
    name: '驼铃商店',
    desc: '一路叮叮当当攒下的，都能在这儿换成好东西',
    isOpen: 1,
    isExchange: 1,
    showType: 2,
    type: 2,
    consumeResources: [SILK_COIN, TRAVEL_MONEY],
    funcOpenId: CARAVAN,
  },
]);
/**
 * Goods of the caravan's shop: name, item id, item count, currency, price, purchase limit, and how often the limit is
 * reset. Prices assume that ten silk coins are worth one diamond. The last two goods cost travel money, so that players
 * can spend a surplus.
 */
const SHOP_GOODS = [
  ['扭蛋券', EGG_TICKET, 1, SILK_COIN, 200, 1, ONCE_A_DAY],
  ['金进账卡', HOUR_CARD, 1, SILK_COIN, 200, 2, ONCE_A_DAY],
  ['青砖', BRICKS, 10, SILK_COIN, 250, 1, ONCE_A_DAY],
  ['绣线', THREAD, 5, SILK_COIN, 100, 5, ONCE_A_WEEK],
  ['云锦', BROCADE, 1, SILK_COIN, 150, 5, ONCE_A_WEEK],
  ['宠粮', 200115, 20, SILK_COIN, 200, 3, ONCE_A_WEEK],
  ['焰火', 200180, 1, SILK_COIN, 300, 2, ONCE_A_WEEK],
  ['潜能石', 211301, 1, SILK_COIN, 400, 2, ONCE_A_WEEK],
  ['招募券', 200118, 1, SILK_COIN, 600, 2, ONCE_A_WEEK],
  ['伙伴锦匣', CHEST, 1, SILK_COIN, 600, 2, ONCE_A_WEEK],
  ['宝典', 200107, 1, TRAVEL_MONEY, 10_000, 1, ONCE_A_WEEK],
  ['扭蛋券', EGG_TICKET, 2, TRAVEL_MONEY, 12_000, 1, ONCE_A_WEEK],
] as const;
writeRows('ShopItemRef.silkRoad', [
  {
    id: 1023,
    shopId: 1,
    name: '干粮',
    item: item(FOOD, 1),
    price: item(DIAMONDS, 20),
    amount: 3,
    buyType: ONCE_A_DAY,
    sort: 23,
    purchaseAuthority: PurchaseAuthority.level,
    parameter: '24_999',
    taskDesc: '达到24级后可购买',
  },
  ...SHOP_GOODS.map(([name, id, count, money, price, amount, buyType], i) => ({
    id: SILK_SHOP * 1000 + i + 1,
    shopId: SILK_SHOP,
    name,
    item: item(id, count),
    price: item(money, price),
    amount,
    buyType,
    sort: i + 1,
    purchaseAuthority: PurchaseAuthority.level,
    parameter: '1_999',
  })),
]);

const trade = (target: number) => ({ type: 'trade', target, condition: 0, subCondition: 0 });
writeRows(
  'MainTaskRef.silkRoad',
  [
    { desc: '在丝路上卖出 1 件特产', target: 1, reward: items([DIAMONDS, 20], [FOOD, 1]) },
    { desc: '在丝路上卖出 40 件特产', target: 40, reward: items([TRAVEL_MONEY, 1000], [HOUR_CARD, 2]) },
    { desc: '在丝路上卖出 200 件特产', target: 200, reward: items([SILK_COIN, 200], [FOOD, 2]) },
  ].map(({ desc, target, reward }, i) => ({
    id: 2311 + i,
    sort: 24_001 + i,
    desc,
    finishCondition: trade(target),
    reward,
    targetLocation: `${CARAVAN}`,
  })),
);
writeRows('SystemDescRef.silkRoad', [
  {
    id: 111,
    desc: [
      '每座城都有三样特产，在当地买最便宜，越远的城出价越高。买多少、往哪儿走，全由你定。',
      '赶路要花脚力：到邻城两点，走完全程六点。脚力一天里慢慢恢复，带上干粮还能多走几步。',
      '货价一天变九次：零点一次，八点起每两小时一次。亏本时不妨多等等，或者换一座城。',
      '每赚十枚旅钱，还会得到一枚驼铃币，可在驼铃商店换东西。商店总会给你留下五十枚，路上掷骰子用得着。',
      '路上常有新鲜事，当天有效。每周一公布上周赚得最多的商队，奖励随信送到。',
    ].join('\n'),
  },
]);
