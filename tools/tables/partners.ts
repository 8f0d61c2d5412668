import { writeFileSync } from 'node:fs';
import { eTalentPotentialType as Kind } from '#framework/enums/talents';

/**
 * Writes the partners' tables whose rows follow from a formula: `npx tsx tools/tables/partners.ts`. What is said of each
 * partner stands in `CAST`; change it there, never in the files that this writes.
 */
const FOLDER = 'assets/tables';

type Row = Record<string, unknown>;

function write(table: string, rows: readonly Row[]): void {
  const text = rows.map((row) => `  ${JSON.stringify(row).replaceAll('":', '": ').replaceAll(',"', ', "')}`);
  writeFileSync(`${FOLDER}/${table}.talent.json`, `[\n${text.join(',\n')}\n]\n`);
}

const range = (from: number, to: number): number[] => Array.from({ length: to - from + 1 }, (_, i) => from + i);

// Attributes: what they are and how a partner of each growing type is good at them

const [OPERATE, MIN_ATK, MAX_ATK, MIN_HP, MAX_HP] = [1, 2, 3, 4, 5];
const SCALED = [OPERATE, MIN_ATK, MAX_ATK, MIN_HP, MAX_HP];
const ATTACK: Record<number, number> = { 1: 1, 2: 2, 3: 1, 4: 1.5 };
const HEALTH: Record<number, number> = { 1: 1, 2: 1, 3: 2, 4: 1.5 };
const rates = (types: readonly number[], ratio: number): number[][] => types.map((type) => [type, 0, ratio]);

/** Operate, the ranges of attack and health. */
function grown(type: number, operate: number, attack: readonly number[], health: readonly number[]): Row {
  const [minAtk, maxAtk] = attack.map((value) => Math.floor(value * ATTACK[type]!));
  const [minHp, maxHp] = health.map((value) => Math.floor(value * HEALTH[type]!));
  return { operate: type === 1 ? operate : Math.floor(operate / 2), minAtk, maxAtk, minHp, maxHp };
}

// Who they are

const [BLUE, PURPLE, ORANGE, RED] = [2, 3, 4, 5];
const GRADE: Record<number, number> = { [BLUE]: 1, [PURPLE]: 2, [ORANGE]: 3, [RED]: 3 };
const TOKENS: Record<number, number> = { [BLUE]: 30, [PURPLE]: 50, [ORANGE]: 80, [RED]: 120 };
const MEN = [102, 103, 104, 110, 113, 115];
const SHOPS = ['', '霓裳坊', '珠玉阁', '清茗楼', '沉香居', '甜心铺'];
const EVERY_SHOP = 1336;

interface Somebody {
  readonly id: number;
  readonly name: string;
  readonly order: number;
  readonly type: number;
  /** The shop where she does best; 0 for all alike. */
  readonly shop: number;
  readonly bonds: string;
  readonly desc: string;
  readonly skills: { readonly battleSkill: number; readonly onBattleSkill?: number; readonly passiveSkill?: number };
}

const somebody = (
  [id, name, order, type, shop, bonds]: readonly [number, string, number, number, number, string],
  desc: string,
  battleSkill: number,
  onBattleSkill?: number,
  passiveSkill?: number,
): Somebody => ({ id, name, order, type, shop, bonds, desc, skills: { battleSkill, onBattleSkill, passiveSkill } });

const CAST: Record<number, readonly Somebody[]> = {
  1: [
    somebody([101, '阿梨', BLUE, 1, 1, '1,6'], '隔壁茶楼的小账房，算盘打得比谁都响。', 1301, 1311),
    somebody([109, '苏绾', BLUE, 3, 2, '1'], '绣得一手好花样，再急的客人也等得心甘情愿。', 1303, 1313),
    somebody([106, '叶知秋', PURPLE, 4, 3, '6'], '走到哪儿画到哪儿，招牌经她一改便有人驻足。', 1304, 1314, 1323),
    somebody([104, '陆云舟', ORANGE, 1, 4, '4'], '跑遍江南水路的船东，没有他运不到的货。', 1301, 1311, 1321),
  ],
  2: [
    somebody([102, '沈砚', PURPLE, 2, 3, '2'], '书院出身，三句话便能让对方点头。', 1302, 1312, 1322),
    somebody([110, '秦越', PURPLE, 3, 4, '2'], '看诊也看账，慢条斯理，从不出错。', 1303, 1313, 1323),
    somebody([107, '温如玉', ORANGE, 4, 2, '4'], '世家里的当家人，笑里自有分寸。', 1304, 1314, 1321),
    somebody([116, '谢明珠', RED, 2, 0, '6'], '名动中原的歌者，一开口满街都静了。', 1301, 1312, 1322),
  ],
  3: [
    somebody([105, '白芷', BLUE, 3, 5, '3'], '采药人家的女儿，铺子里总飘着清香。', 1303, 1313),
    somebody([112, '豆蔻', BLUE, 1, 5, '3'], '爱笑爱吃，也最懂得什么点心卖得好。', 1301, 1311),
    somebody([103, '顾清商', PURPLE, 1, 2, '3'], '岭南的珠宝商人，眼光毒，心肠软。', 1302, 1311, 1321),
    somebody([111, '方晴', ORANGE, 2, 1, '4'], '敢想敢说的报社主笔，谈判桌上从不怯场。', 1302, 1312, 1322),
  ],
  4: [
    somebody([113, '石砺', BLUE, 2, 4, '5'], '塞北来的镖师，话少，往门口一站就叫人放心。', 1302, 1312),
    somebody([114, '阿依', PURPLE, 2, 5, '5'], '带着驼队走过戈壁的姑娘，什么价都敢还。', 1302, 1314, 1323),
    somebody([115, '穆川', ORANGE, 3, 3, '4'], '牧场的主人，耐得住最长的冬天。', 1303, 1313, 1323),
    somebody([108, '江晚', RED, 4, 0, '5'], '夜色里来去的奇女子，没人知道她有多少家铺子。', 1304, 1314, 1321),
  ],
};
/** What each is good at behind a stage. */
const LABELS: Readonly<Record<number, string>> = {
  ...{ 101: '1,7,5', 102: '2,3,7', 103: '4,7,8', 104: '4,6,8', 105: '2,3,1', 106: '1,3,7', 107: '2,4,8' },
  ...{ 108: '6,4,1', 109: '3,7,2', 110: '2,7,4', 111: '6,1,8', 112: '1,5,6', 113: '2,6,4', 114: '5,6,1' },
  ...{ 115: '2,4,6', 116: '5,3,8' },
};
const everybody = Object.entries(CAST).flatMap(([country, people]) =>
  people.map((one, i) => ({ ...one, country: Number(country), sort: i + 1 })),
);

write(
  'TalentRef',
  everybody
    .sort((a, b) => a.id - b.id)
    .map(({ id, name, order, type, shop, bonds, desc, skills, country, sort }) => ({
      talentId: id,
      name,
      desc,
      order,
      country,
      sex: MEN.includes(id) ? 1 : 2,
      growingType: type,
      qualification: GRADE[order],
      available: 1,
      sort,
      activeCost: `1_${300_000 + id}_${TOKENS[order]}`,
      lvId: type,
      starLvId: GRADE[order],
      maxLevel: 300,
      fettersList: bonds,
      buildingMoneySkillId: shop ? 1330 + shop : EVERY_SHOP,
      ...(order === RED && { operateBuildingSkill: EVERY_SHOP }),
      ...skills,
      recommendBuild: shop,
      recommendBuildPic: shop ? `${shop}` : '',
      obtainId: id === 101 ? '掌柜达到3级时前来投奔' : '集齐信物即可相邀',
      partnerLabel: LABELS[id],
      imgTalentBg: `${id}`,
      ...grown(type, 10 * order, [10 * order, 15 * order], [100 * order, 150 * order]),
    })),
);

// How they grow

/** Money a minute that a level brings: it keeps up with what shops earn by then. */
const businessAt = (level: number): number => 10 + 2 * level + Math.floor((level ** 2 * (20 + level)) / 100);

write(
  'TalentLevelRef',
  [1, 2, 3, 4].flatMap((refId) =>
    range(1, 300).map((level) => ({
      refId,
      level,
      cost: level < 300 ? 12 + 8 * level : 0,
      ...grown(refId, businessAt(level), [4 * level, 6 * level], [40 * level, 60 * level]),
    })),
  ),
);

const GRADES = [1, 2, 3];
const STEPS = 5;

/** Ten stars double her. The rarer she is, the fewer tokens there are of her. */
write(
  'TalentStarRef',
  GRADES.flatMap((refId) =>
    range(0, 10 * STEPS).map((lv) => ({
      refId,
      lv,
      star: Math.floor(lv / STEPS),
      stage: lv % STEPS,
      cost: lv === 0 ? 0 : 5 - refId + 2 * Math.floor((lv - 1) / STEPS),
      effect: lv === 0 ? [] : rates(SCALED, 200),
    })),
  ),
);

const MOST_SKILL = 10;
write(
  'TalentMaxRef',
  GRADES.flatMap((refId) =>
    range(0, 10).map((star) => {
      const most = Math.min(MOST_SKILL, 1 + refId + star);
      const kinds = ['moneySkillLv', 'buildingSkillLv', 'operateSkillLv', 'battleSkillLv', 'pivSkillLv', 'onSkillLv'];
      return { refId, star, ...Object.fromEntries(kinds.map((kind) => [kind, most])) };
    }),
  ),
);

/** About a tenth of what she has at that level. */
write(
  'TalentTrainingRef',
  GRADES.flatMap((qualification) =>
    range(1, 6).map((band) => {
      const size = (value: number): number => Math.round((value * (1 + qualification)) / 2);
      return {
        level: 50 * band,
        qualification,
        operate: size(50 * band ** 2),
        atkLowerLimitMax: size(20 * band),
        atkUpperLimitMax: size(30 * band),
        hpLowerLimitMax: size(200 * band),
        hpUpperLimitMax: size(300 * band),
      };
    }),
  ),
);

write(
  'TalentMapRef',
  GRADES.flatMap((refId) =>
    range(0, 10).map((star) => {
      const size = (star + 1) * refId;
      return { refId, star, effect: [2, 3, 20, 30].map((value, i) => [MIN_ATK! + i, value * size, 0]) };
    }),
  ),
);

// Star maps: seven points, then the whole picture

const MAPS = ['青鸾', '白鹿', '朱雀', '玄鲸'];
/** Where the eight stars of each stand on the beast. */
const PLACES_OF_STARS = [
  [
    [40, 326],
    [112, 296],
    [204, 290],
    [300, 250],
    [184, 80],
    [330, 40],
    [420, 194],
    [500, 118],
  ],
  [
    [478, 400],
    [484, 316],
    [460, 230],
    [340, 238],
    [250, 200],
    [150, 138],
    [222, 104],
    [206, 34],
  ],
  [
    [96, 82],
    [150, 130],
    [268, 196],
    [340, 300],
    [412, 196],
    [530, 130],
    [584, 82],
    [340, 92],
  ],
  [
    [650, 168],
    [554, 152],
    [440, 190],
    [300, 160],
    [160, 176],
    [112, 246],
    [230, 300],
    [336, 380],
  ],
];
const POINTS = ['启明', '长庚', '摇光', '开阳', '玉衡', '天权', '天玑'];
const POTENTIAL_STONE = 211301;

write(
  'TalentStarMapRef',
  MAPS.map((name, i) => ({
    refId: i + 1,
    unlockStar: 1 + 2 * i,
    name,
    icon: `${i + 1}`,
    addQualification: i % 2,
    pos: PLACES_OF_STARS[i],
    previewName: `${name}图`,
    desc: `点亮全图，品质提升一阶${i % 2 ? '，资质+1' : ''}`,
    desc2: i % 2 ? '点亮全图，资质+1' : '点亮全图，星光更盛',
  })),
);
write('TalentProficiencyRef', [
  { level: 0, starMap: 1, type: Kind.STAR, name: '', cost: '', effect: [] },
  ...MAPS.flatMap((map, m) =>
    range(1, 8).map((point) => {
      const isWhole = point === 8;
      return {
        level: 8 * m + point,
        starMap: m + 1,
        type: isWhole ? Kind.STAR_MAP : point === 4 ? Kind.STARS : Kind.STAR,
        name: isWhole ? map : `${map}·${POINTS[point - 1]}`,
        cost: `1_${POTENTIAL_STONE}_${(m + 1) * (isWhole ? 5 : 2)}`,
        costFragment: isWhole ? 5 * (m + 1) : 0,
        effect: rates(isWhole ? SCALED : [SCALED[(point - 1) % 5]!], (m + 1) * (isWhole ? 100 : 50)),
      };
    }),
  ),
]);

const AUREOLES = ['晨光', '流霞', '星辉'];
write(
  'TalentAureoleRef',
  [PURPLE, ORANGE].flatMap((order) =>
    AUREOLES.flatMap((name, i) =>
      range(1, 5).map((level) => ({
        order,
        refId: i + 1,
        level,
        name,
        cost: level < 5 ? `1_${order === ORANGE ? 200_122 : 200_123}_${2 * level * (i + 1)}` : '',
        effect: rates([[OPERATE!], [MIN_ATK!, MAX_ATK!], [MIN_HP!, MAX_HP!]][i]!, order === ORANGE ? 150 : 100),
      })),
    ),
  ),
);

// Skills

const BOOKS = [200_069, 200_069, 200_069, 200_070, 200_070, 200_070, 200_071, 200_071, 200_107];
const COUNTS = [3, 6, 10, 5, 8, 12, 3, 6, 4];
const bookCost = (level: number): string => (level < MOST_SKILL ? `1_${BOOKS[level - 1]}_${COUNTS[level - 1]}` : '');
const HERSELF = { target: 1, targetType: '', targetNum: 0 };
const ALL = { target: 2, targetType: '0_0', targetNum: 0 };
const RIVAL = { target: 3, targetType: '', targetNum: 0 };

interface Skill {
  readonly id: number;
  readonly name: string;
  readonly icon: string;
  /** With "{0}" for the percentage. */
  readonly desc: string;
  readonly types: readonly number[];
  /** Ten-thousandths a level. */
  readonly step: number;
  readonly who: object;
  /** Of battle skills: what stands on the card when it is cast. */
  readonly card?: string;
}
const skill = (
  id: number,
  name: string,
  icon: string,
  desc: string,
  types: readonly number[],
  step: number,
  who: object,
  card?: string,
): Skill => ({ id, name, icon, desc, types, step, who, card });

const TO_ATTACK = [MIN_ATK!, MAX_ATK!];
const TO_HEALTH = [MIN_HP!, MAX_HP!];
const SKILLS: readonly Skill[] = [
  skill(1301, '精打细算', '1301', '上场时条理分明，自身口才提升{0}%', TO_ATTACK, 400, HERSELF, '口才提升{0}%'),
  skill(1302, '舌灿莲花', '1302', '上场时妙语连珠，对手口才降低{0}%', TO_ATTACK, -300, RIVAL, '对手口才降低{0}%'),
  skill(1303, '以静制动', '1303', '上场时不急不躁，自身耐心提升{0}%', TO_HEALTH, 400, HERSELF, '耐心提升{0}%'),
  skill(1304, '察言观色', '1304', '上场时见招拆招，全队口才提升{0}%', TO_ATTACK, 200, ALL, '全队口才提升{0}%'),
  skill(1311, '同舟共济', '1311', '上阵时，阵中伙伴经营提升{0}%', [OPERATE!], 50, ALL),
  skill(1312, '先声夺人', '1312', '上阵时，阵中伙伴口才提升{0}%', TO_ATTACK, 100, ALL),
  skill(1313, '定心安神', '1313', '上阵时，阵中伙伴耐心提升{0}%', TO_HEALTH, 100, ALL),
  skill(1314, '珠联璧合', '1314', '上阵时，阵中伙伴口才与耐心提升{0}%', [...TO_ATTACK, ...TO_HEALTH], 60, ALL),
  skill(1321, '生财有道', '1321', '自身经营提升{0}%', [OPERATE!], 200, HERSELF),
  skill(1322, '能言善辩', '1322', '自身口才提升{0}%', TO_ATTACK, 200, HERSELF),
];
const PATIENT = skill(1323, '沉心静气', '1323', '自身耐心提升{0}%', TO_HEALTH, 200, HERSELF);
const HOUSE = skill(EVERY_SHOP, '名动四方', '1336', '自身经营提升{0}%', [OPERATE!], 300, HERSELF);

write(
  'SkillConfigRef',
  [...SKILLS, PATIENT, HOUSE].flatMap(({ id, name, icon, desc, types, step, who, card }) =>
    range(1, MOST_SKILL).map((level) => {
      const percent = `${Math.abs(step * level) / 100}`;
      return {
        id,
        level,
        name,
        desc: desc.replace('{0}', percent),
        ...(card && { desc2: card.replace('{0}', percent) }),
        icon,
        cost: bookCost(level),
        combat: card || who === ALL ? 50 * level : 0,
        ...who,
        effect: rates(types, step * level),
      };
    }),
  ),
);

write(
  'BuildingMoneySkillRef',
  SHOPS.flatMap((_, shop) =>
    range(1, MOST_SKILL).map((level) => {
      const percent = (shop ? 5 : 3) * level;
      return {
        id: shop ? 1330 + shop : EVERY_SHOP,
        level,
        name: shop ? `${SHOPS[shop]}行家` : '名动四方',
        desc: `坐镇${SHOPS[shop] || '任意铺子'}时，收入提升${percent}%`,
        icon: `${shop ? 1330 + shop : EVERY_SHOP}`,
        cost: bookCost(level),
        effect: [[shop, 0, 100 * percent]],
      };
    }),
  ),
);

const BONDS: readonly (readonly [name: string, desc: string, together: readonly number[], types: readonly number[]])[] =
  [
    ['江南旧识', '经营', [101, 109], [OPERATE!]],
    ['同窗之谊', '口才', [102, 110], TO_ATTACK],
    ['岭南风物', '经营', [103, 105, 112], [OPERATE!]],
    ['四海通商', '耐心', [104, 107, 111, 115], TO_HEALTH],
    ['塞北烽烟', '口才', [108, 113, 114], TO_ATTACK],
    ['花街三绝', '经营', [101, 106, 116], [OPERATE!]],
  ];
write(
  'FettersSkillRef',
  BONDS.map(([name, what, condition, types], i) => ({
    id: i + 1,
    name,
    desc: `集齐后，${what}提升${condition.length * 2}%`,
    condition,
    effect: rates(types, condition.length * 200),
  })),
);

// What they are as items, and what trains them beside the three simplest things of the shared table

write('ItemRef', [
  ...everybody.map(({ id, name, order, desc }) => ({
    refId: id,
    type: 29,
    name,
    icon: `${id}`,
    order: order + 1,
    desc,
    obtainMethod: [301],
  })),
  ...everybody.map(({ id, name, order }) => ({
    refId: 300_000 + id,
    type: 2,
    name: `${name}的信物`,
    icon: `${id}`,
    order: order + 1,
    desc: `集齐信物，便能邀请${name}同行。`,
    group: 1,
    maxPile: 0,
    obtainMethod: id <= 108 ? [301, 1304] : [301],
  })),
  ...(
    [
      ['棋谱', 'puzzle', MAX_ATK, 5, 3],
      ['安神香', 'flower', MAX_HP, 5, 3],
      ['经营手札', 'chart', OPERATE, 50, 5],
      ['辩论入门', 'chat', MIN_ATK, 50, 5],
      ['辩论精要', 'wisdom', MAX_ATK, 50, 5],
      ['药膳方', 'sprout', MIN_HP, 50, 5],
      ['静心诀', 'story', MAX_HP, 50, 5],
    ] as const
  ).map(([name, icon, attribute, points, order], i) => ({
    refId: 211_303 + i,
    type: 9,
    name,
    icon,
    order,
    desc: `伙伴历练所用，${['经营', '最低口才', '最高口才', '最低耐心', '最高耐心'][attribute! - 1]}增加${points}点。`,
    group: 2,
    maxPile: 999,
    useType: 1,
    effectType: 7,
    effectValue: `${attribute}_${points}`,
    funcOpenId: 303,
    obtainMethod: [104],
  })),
]);

// What a player's level gives her partners

const PLACES = [1, 5, 10, 15, 20, 25];
write(
  'PlayerLevelRef',
  range(1, 30).map((level) => {
    // Somebody at four fifths of what the player's level allows is sure to succeed.
    const grownTo = 8 * level;
    const operate = businessAt(grownTo);
    const [minAtk, maxAtk, minHp, maxHp] = [4, 6, 40, 60].map((value) => value * grownTo);
    const power = operate / 5 + (minAtk! + maxAtk!) / 2 + (minHp! + maxHp!) / 20 + 100;
    return {
      level,
      maxTalentNum: 2 + PLACES.filter((from) => from <= level).length,
      configValue: [operate, minAtk, maxAtk, minHp, maxHp, Math.floor(power)].join('_'),
    };
  }),
);
