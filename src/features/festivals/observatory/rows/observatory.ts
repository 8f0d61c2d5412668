import { itemRef } from '#data/ref/tables/tables';
import { range } from '#tools/tables/cells';
import { type ContestTheme, contestRow, type StarScores, suitPieceIds } from '#tools/tables/contests';
import { writeActivity } from '#tools/tables/rowFile';
import { readDialogueRows } from '#tools/tables/scenes';
import { loadRows } from '#world/kit/tables';
import { AstrologyOutcome, STORY_STAGE_TYPE } from '../ObservatoryRules';
import { EObservatoryShopType } from '../tables';

/**
 * Writes the activity files of the observatories: `npx tsx src/features/festivals/observatory/rows/observatory.ts`.
 * The dialogues come from `tools/tables/story/observatory.txt`.
 *
 * Players collect 30 star tokens a day: 5 for signing in, 10 for tasks, and 5 for each of three free attempts. Each
 * level of the pass needs another 20 tokens. On the seventh day, players can reach level 10, which has the last piece
 * of the outfit that they need to hold a feast.
 */

const TOKENS_PER_LEVEL = 20;
/** Free levels of the pass that each reward a piece of the outfit that players need to hold a feast. */
const PIECE_LEVELS = [2, 4, 5, 7, 10];
const TICKET = 100095;

interface StarContest extends ContestTheme {
  readonly name: string;
  readonly desc: string;
}

interface Guest {
  readonly id: number;
  readonly question: string;
  /** The guest's words after a good, a bad and a neutral outcome. */
  readonly ends: readonly [string, string, string];
}

interface Plan {
  readonly file: string;
  readonly id: number;
  readonly name: string;
  readonly about: string;
  readonly icon: string;
  readonly fnId: number;
  readonly theme: number;
  readonly star: number;
  readonly suit: number;
  /** First product id of the observatory; the others follow it. `contest`, `scene`: first contest and dialogue id. */
  readonly product: number;
  readonly contest: number;
  readonly scene: number;
  readonly first: readonly [string, string];
  readonly last: readonly [string, string];
  readonly contests: readonly StarContest[];
  readonly guests: readonly Guest[];
}

const PLANS: readonly Plan[] = [
  {
    file: 'observatory',
    id: 5073,
    name: '摘星楼',
    about: '楼顶的星图缺了五颗星，穿对衣裳，把它们一颗颗请回来。',
    icon: 'star',
    fnId: 5073,
    theme: 1,
    star: 212521,
    suit: 151,
    product: 13501,
    contest: 702500,
    scene: 25011,
    first: ['开门', '摘星楼关了十年的门，今晚自己开了。'],
    last: ['满天星', '最后一颗星亮起来，整座楼都映成了银色。'],
    contests: [
      { name: '金盏星', desc: '它只照华灯下的宴席，穿得隆重些。', styles: '5,3', label: 5, suit: 104 },
      { name: '茶烟星', desc: '一缕茶烟里的星，喜欢清清淡淡的颜色。', styles: '4,3', label: 4, suit: 103 },
      { name: '灯市星', desc: '最爱热闹的一颗，要甜甜的、俏俏的。', styles: '1,2', label: 2, suit: 101 },
      { name: '绣楼星', desc: '守着窗的星，等一身月白和金线。', styles: '5,3', label: 5, suit: 124 },
      { name: '远山星', desc: '最远的一颗，衣袖要像山里的风。', styles: '4,3', label: 4, suit: 121 },
    ],
    guests: [
      {
        id: 106,
        question: '我写了一封信，改了七遍还没寄出去。星星说，该寄吗？',
        ends: ['寄了！回信比我的还长。', '……信被雨淋湿了。不过字还认得出。', '我再改一遍。就一遍。'],
      },
      {
        id: 111,
        question: '铺子门口的猫不肯走，是来报恩，还是来讨鱼的？',
        ends: ['它叼来一枚铜钱！我就说是报恩！', '它把一整篮鱼都叼走了。', '它睡着了。我也不知道。'],
      },
      {
        id: 105,
        question: '我熬的药总有一味怪香。师父说，答案在天上？',
        ends: ['原来是桂花落进了锅里！病人都说好喝。', '药锅糊了……香是挺香的。', '星星眨了眨眼，什么也没说。'],
      },
    ],
  },
  {
    file: 'observatory2',
    id: 5077,
    name: '揽月舟',
    about: '月亮落进了水里。点亮岸上的五盏灯，请它回到天上。',
    icon: 'moon',
    fnId: 5077,
    theme: 3,
    star: 212522,
    suit: 152,
    product: 13504,
    contest: 702510,
    scene: 25021,
    first: ['水中月', '月亮赖在水底，半天没有浮上来。'],
    last: ['月出', '五盏灯都亮了，月亮朝大家点了点头。'],
    contests: [
      { name: '荷灯', desc: '浮在荷叶间的灯，配一身水色最好。', styles: '4,3', label: 4, suit: 121 },
      { name: '画舫灯', desc: '画舫上宾客满座，穿得华贵些。', styles: '5,3', label: 5, suit: 104 },
      { name: '童谣灯', desc: '孩子们唱着歌点的灯，要甜甜的。', styles: '1,2', label: 2, suit: 123 },
      { name: '书斋灯', desc: '灯下有人读书，素净一些才不打扰。', styles: '4,3', label: 4, suit: 103 },
      { name: '桂宫灯', desc: '离月亮最近的一盏，要衬得上月宫。', styles: '5,3', label: 5, suit: 124 },
    ],
    guests: [
      {
        id: 109,
        question: '我绣的鸳鸯，人人都说是鸭子。还要接着绣吗？',
        ends: ['有人出十两银子买！说这鸭子真神气！', '针断了。鸭子也不乐意。', '我给它们添了几片荷叶，先看看。'],
      },
      {
        id: 112,
        question: '荔枝树三年没结果了，是它在生我的气吗？',
        ends: ['开花了！满树都是！', '它掉了两片叶子。果然在生气。', '树说，再等等。'],
      },
      {
        id: 114,
        question: '我想家的时候，家里也看得见这个月亮吗？',
        ends: ['哥哥捎信来说，他们那晚也在看。', '今晚有云。可我知道它在。', '草原上的月亮，要更大一点。'],
      },
    ],
  },
];

/** Texts for the cards that answer an astrology question. `faces` are the numbers of the three card pictures. */
const CARDS: readonly (readonly [faces: string, desc: string])[] = [
  ['1#4#6', '日出东山，花开满枝。所念之事，今日便有回响。'],
  ['2#3#8', '月照枝头，星在叶间。慢一点，反而先到。'],
  ['5#7#1', '云开见日，铜钱叮当。难处已经过了大半。'],
  ['7#2#5', '云遮半月，铜钱滚进墙缝。今日宜留在屋里喝茶。'],
  ['3#6#4', '星落鱼池，花影一动。别急着伸手去捞。'],
  ['8#1#2', '一叶飘在日月之间。左右都好，随心就是。'],
];
const ENDS = [
  AstrologyOutcome.good,
  AstrologyOutcome.good,
  AstrologyOutcome.good,
  AstrologyOutcome.bad,
  AstrologyOutcome.bad,
  AstrologyOutcome.normal,
];
/**
 * Each further choice gets the card that is `CARD_STEP` positions later in `CARDS`. The step has no common divisor with
 * the number of cards, so that all six choices get different cards.
 */
const CARD_STEP = 5;

const STARS: StarScores = [1700, 3500, 4800];

function stagesOf({ contest, contests, first, last, scene, star }: Plan) {
  const told = ([barrierName, desc]: readonly [string, string], conditionRefId: number, reward: string) => ({
    type: STORY_STAGE_TYPE,
    barrierName,
    desc,
    conditionRefId,
    starReward1: reward,
  });
  const stages = [
    told(first, scene, `1_100002_10,1_${TICKET}_1`),
    ...contests.map(({ name, desc }, i) => ({
      type: 2,
      barrierName: name,
      desc,
      conditionRefId: contest + i,
      starReward1: '1_200067_10',
      starReward2: '1_200011_3',
      starReward3: '1_100002_10',
      reward: `1_${star}_5`,
      cost: `1_${TICKET}_1`,
    })),
    told(last, scene + 1, '1_100002_40,1_200068_3'),
  ];
  return stages.map((stage, i) => ({
    refId: i + 1,
    sort: i + 1,
    preStageRefId: i,
    nextStageRefId: (i + 2) % (stages.length + 1),
    ...stage,
  }));
}

const starTokenName = (star: number): string => loadRows(itemRef).get(star)!.name;

function levelsOf({ star, suit }: Plan) {
  const pieces = [...suitPieceIds(suit)];
  const free = ['1_200067_15', '1_200011_5', '1_200068_2', '1_200012_1', '1_100002_40'];
  const paid = [`1_200068_6`, '1_100002_200', '1_200118_10', '1_211302_10', '1_100002_400,1_200068_10'];
  return range(1, 15).map((level) => {
    const active = level % 3 === 0;
    const reward = active ? paid.shift() : PIECE_LEVELS.includes(level) ? `1_${pieces.shift()}_1` : free.shift();
    return { level, needExp: TOKENS_PER_LEVEL * level, reward, ...(active && { active: 1 }) };
  });
}

function goodsOf({ name, product, star }: Plan) {
  const { Gift, Star, Stargazing } = EObservatoryShopType;
  return [
    { refId: 1, type: Star, name: '今日小礼', reward: '1_200067_3', count: 1, resetType: 1 },
    {
      refId: 2,
      type: Star,
      name: `一把${starTokenName(star)}`,
      reward: `1_${star}_10`,
      cost: '1_100002_40',
      count: 2,
      resetType: 1,
    },
    { refId: 3, type: Star, name: '云锦', reward: '1_200068_5', cost: '1_100002_60', count: 3 },
    {
      refId: 4,
      type: Star,
      name: `一捧${starTokenName(star)}`,
      reward: `1_${star}_20`,
      productId: product + 2,
      count: 3,
    },
    {
      refId: 5,
      type: Gift,
      name: `${name}大礼`,
      reward: `1_${star}_80,1_${TICKET}_5,1_200068_10`,
      productId: product + 1,
      count: 2,
    },
    {
      refId: 6,
      type: Stargazing,
      name: '观星签',
      reward: `1_${TICKET}_1`,
      cost: '1_100002_20',
      count: 5,
      resetType: 1,
    },
  ];
}

const TASKS = [
  ['比试或参赛 1 次', 'contest', 1, 5034],
  ['处理 3 桩奇遇', 'event', 3, 5011],
  ['招募 1 次伙伴', 'recruit', 1, 5104],
  ['在百货买 1 件货', 'buy', 1, 1304],
  ['给好友送 1 朵花', 'flower', 1, 5039],
] as const;

const scenes = readDialogueRows('observatory');

for (const plan of PLANS) {
  const { about, contest, contests, file, fnId, guests, icon, id, name, product, scene, star, suit, theme } = plan;
  const light = starTokenName(star);
  const help = [
    `签到七天，每次得 5 份${light}；每天做任务得 10 份，三次免费观星各得 5 份。`,
    `${light}越多，星阶越高，一路领到整套华裳。`,
    '集齐华裳，就能设一次宴，请街坊们来拿礼物。',
    '问星会让当天的观星得分多一些，或少一些。',
    `活动结束后，没用完的${light}会收回。`,
  ];
  writeActivity(file, {
    id,
    type: 'observatory',
    tokens: [star],
    info: { activityName: name, title: name, description: about, mainIcon: icon, buttonIcon3: help.join('<br/>') },
    tables: {
      observatoryConfigRef: [
        {
          fnId,
          type: theme,
          title: name,
          itemRefId: star,
          productId: product,
          suitRefId: suit,
          feedback: 0,
          dailyQuickStage: 3,
          astrologyCost: '1_100002_20',
          duration: 30,
          giftCount: 20,
          giftGetCount: 3,
          inviteCd: 10,
        },
      ],
      observatorySignRef: ['200067_5', '200011_2', '200068_1', '200067_8', '200011_3', '200068_1', '100002_30'].map(
        (more, i) => ({ days: i + 1, reward: `1_${star}_5,1_${more}` }),
      ),
      observatoryTaskRef: TASKS.map(([desc, type, count, targetLocation], i) => ({
        id: i + 1,
        desc,
        type,
        count,
        reward: `1_${star}_2`,
        targetLocation,
      })),
      observatoryEasyPassRef: levelsOf(plan),
      observatoryShopRef: goodsOf(plan),
      observatoryStageRef: stagesOf(plan),
      observatoryClothingStageRef: contests.map((one, i) => contestRow(contest + i, one, STARS)),
      observatoryAstrologyGuestRef: guests.map(({ id: omieId, question, ends: [goodEnd, badEnd, normalEnd] }, i) => ({
        refId: i + 1,
        omieId,
        question,
        goodEnd,
        badEnd,
        normalEnd,
      })),
      observatoryAstrologyRef: guests.flatMap((_, guest) =>
        ENDS.map((__, i) => {
          const card = (i * CARD_STEP + guest) % ENDS.length;
          const chooseParam = `${guest + 1}#${Math.floor(i / 2) + 1}#${(i % 2) + 1}`;
          return { chooseParam, result: card + 1, groupId: ENDS[card] };
        }),
      ),
      observatoryAstrologyCardRef: CARDS.map(([groupId, desc], i) => ({ refId: i + 1, groupId, desc })),
      observatoryDialogueRef: scenes.filter(({ dialogueGroupId = 0 }) => [scene, scene + 1].includes(dialogueGroupId)),
    },
  });
}
