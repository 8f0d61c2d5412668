import {
  GROWING_ATTRIBUTES,
  item,
  MAX_ATK,
  MAX_HP,
  MIN_ATK,
  MIN_HP,
  OPERATE,
  OPERATE_SKILL,
  range,
  rateBonuses,
  shopSkillId,
} from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/**
 * Generates design tables of partners. To change a partner, edit `CAST` in this file, not the tables.
 * Run it with `npx tsx src/features/partners/talent/rows/partners.ts`.
 */

type Row = Record<string, unknown>;

// Factors that multiply attack and health, by the partner's growing type: 1 = business, 2 = attack, 3 = health, 4 =
// balanced

const ATTACK: Record<number, number> = { 1: 1, 2: 2, 3: 1, 4: 1.5 };
const HEALTH: Record<number, number> = { 1: 1, 2: 1, 3: 2, 4: 1.5 };

/** Creates a partner's attribute columns. `type`: 1 = business, 2 = attack, 3 = health, 4 = balanced. */
function attributeColumns(type: number, operate: number, attack: readonly number[], health: readonly number[]): Row {
  const [minAtk, maxAtk] = attack.map((value) => Math.floor(value * ATTACK[type]!));
  const [minHp, maxHp] = health.map((value) => Math.floor(value * HEALTH[type]!));
  return { operate: type === 1 ? operate : Math.floor(operate / 2), minAtk, maxAtk, minHp, maxHp };
}

// Qualities of partners. They determine the partner's grade, and the number of tokens needed to get the partner.

const [BLUE, PURPLE, ORANGE, RED] = [2, 3, 4, 5];
const GRADE: Record<number, number> = { [BLUE]: 1, [PURPLE]: 2, [ORANGE]: 3, [RED]: 3 };
const TOKENS: Record<number, number> = { [BLUE]: 30, [PURPLE]: 50, [ORANGE]: 80, [RED]: 120 };
const MEN = [102, 103, 104, 110, 113, 115];
const SHOP_PICTURES = ['', 'boutique', 'jeweller', 'teahouse', 'perfumery', 'patisserie'];

interface PartnerDesign {
  readonly id: number;
  readonly name: string;
  readonly order: number;
  readonly type: number;
  /** Shop whose income the partner's skill raises; 0 for all shops. */
  readonly shop: number;
  readonly bonds: string;
  readonly desc: string;
  readonly skills: { readonly battleSkill: number; readonly onBattleSkill?: number; readonly passiveSkill?: number };
}

const partner = (
  [id, name, order, type, shop, bonds]: readonly [number, string, number, number, number, string],
  desc: string,
  battleSkill: number,
  onBattleSkill?: number,
  passiveSkill?: number,
): PartnerDesign => ({
  id,
  name,
  order,
  type,
  shop,
  bonds,
  desc,
  skills: { battleSkill, onBattleSkill, passiveSkill },
});

const CAST: Record<number, readonly PartnerDesign[]> = {
  1: [
    partner([101, '阿梨', BLUE, 1, 1, '1,6'], '隔壁茶楼的小账房，算盘打得比谁都响。', 1301, 1311),
    partner([109, '苏绾', BLUE, 3, 2, '1'], '绣得一手好花样，再急的客人也等得心甘情愿。', 1303, 1313),
    partner([106, '叶知秋', PURPLE, 4, 3, '6'], '走到哪儿画到哪儿，招牌经她一改便有人驻足。', 1304, 1314, 1323),
    partner([104, '陆云舟', ORANGE, 1, 4, '4'], '跑遍江南水路的船东，没有他运不到的货。', 1301, 1311, 1321),
  ],
  2: [
    partner([102, '沈砚', PURPLE, 2, 3, '2'], '书院出身，三句话便能让对方点头。', 1302, 1312, 1322),
    partner([110, '秦越', PURPLE, 3, 4, '2'], '看诊也看账，慢条斯理，从不出错。', 1303, 1313, 1323),
    partner([107, '温如玉', ORANGE, 4, 2, '4'], '世家里的当家人，笑里自有分寸。', 1304, 1314, 1321),
    partner([116, '谢明珠', RED, 2, 0, '6'], '名动中原的歌者，一开口满街都静了。', 1301, 1312, 1322),
  ],
  3: [
    partner([105, '白芷', BLUE, 3, 5, '3'], '采药人家的女儿，铺子里总飘着清香。', 1303, 1313),
    partner([112, '豆蔻', BLUE, 1, 5, '3'], '爱笑爱吃，也最懂得什么点心卖得好。', 1301, 1311),
    partner([103, '顾清商', PURPLE, 1, 2, '3'], '岭南的珠宝商人，眼光毒，心肠软。', 1302, 1311, 1321),
    partner([111, '方晴', ORANGE, 2, 1, '4'], '敢想敢说的报社主笔，谈判桌上从不怯场。', 1302, 1312, 1322),
  ],
  4: [
    partner([113, '石砺', BLUE, 2, 4, '5'], '塞北来的镖师，话少，往门口一站就叫人放心。', 1302, 1312),
    partner([114, '阿依', PURPLE, 2, 5, '5'], '带着驼队走过戈壁的姑娘，什么价都敢还。', 1302, 1314, 1323),
    partner([115, '穆川', ORANGE, 3, 3, '4'], '牧场的主人，耐得住最长的冬天。', 1303, 1313, 1323),
    partner([108, '江晚', RED, 4, 0, '5'], '夜色里来去的奇女子，没人知道她有多少家铺子。', 1304, 1314, 1321),
  ],
};
/**
 * Ids of each partner's labels (`TalentLabelRef`), such as "skilful". In the theatre, backstage partners raise the
 * outfit score more if their labels suit the week's play.
 */
const LABELS: Readonly<Record<number, string>> = {
  101: '1,7,5',
  102: '2,3,7',
  103: '4,7,8',
  104: '4,6,8',
  105: '2,3,1',
  106: '1,3,7',
  107: '2,4,8',
  108: '6,4,1',
  109: '3,7,2',
  110: '2,7,4',
  111: '6,1,8',
  112: '1,5,6',
  113: '2,6,4',
  114: '5,6,1',
  115: '2,4,6',
  116: '5,3,8',
};
const partners = Object.entries(CAST).flatMap(([country, people]) =>
  people.map((one, i) => ({ ...one, country: Number(country), sort: i + 1 })),
);

writeRows(
  'TalentRef.talent',
  partners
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
      activeCost: item(300_000 + id, TOKENS[order]!),
      lvId: type,
      starLvId: GRADE[order],
      maxLevel: 300,
      fettersList: bonds,
      buildingMoneySkillId: shopSkillId(shop),
      ...(order === RED && { operateBuildingSkill: OPERATE_SKILL }),
      ...skills,
      recommendBuild: shop,
      recommendBuildPic: SHOP_PICTURES[shop],
      obtainId: id === 101 ? '掌柜达到3级时前来投奔' : '集齐信物即可相邀',
      partnerLabel: LABELS[id],
      imgTalentBg: `${id}`,
      ...attributeColumns(type, 10 * order, [10 * order, 15 * order], [100 * order, 150 * order]),
    })),
);

// Levels, stars, training and partner book

/** Money per minute that a partner earns at a level. Keeps up with the growing income of shops. */
const businessAt = (level: number): number => 10 + 2 * level + Math.floor((level ** 2 * (20 + level)) / 100);

writeRows(
  'TalentLevelRef.talent',
  [1, 2, 3, 4].flatMap((refId) =>
    range(1, 300).map((level) => ({
      refId,
      level,
      cost: level < 300 ? 12 + 8 * level : 0,
      ...attributeColumns(refId, businessAt(level), [4 * level, 6 * level], [40 * level, 60 * level]),
    })),
  ),
);

const GRADES = [1, 2, 3];
const STEPS = 5;

/**
 * Ten stars double a partner's attributes. Stars of rarer partners cost fewer tokens, because their tokens are harder
 * to get.
 */
writeRows(
  'TalentStarRef.talent',
  GRADES.flatMap((refId) =>
    range(0, 10 * STEPS).map((lv) => ({
      refId,
      lv,
      star: Math.floor(lv / STEPS),
      stage: lv % STEPS,
      cost: lv === 0 ? 0 : 5 - refId + 2 * Math.floor((lv - 1) / STEPS),
      effect: lv === 0 ? [] : rateBonuses(GROWING_ATTRIBUTES, 200),
    })),
  ),
);

/** Limits for training: about a tenth of the attack and hit points from levels, more for higher grades. */
writeRows(
  'TalentTrainingRef.talent',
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

writeRows(
  'TalentMapRef.talent',
  GRADES.flatMap((refId) =>
    range(0, 10).map((star) => {
      const size = (star + 1) * refId;
      return { refId, star, effect: [2, 3, 20, 30].map((value, i) => [MIN_ATK + i, value * size, 0]) };
    }),
  ),
);

// Items: partners, their tokens, and training items. The three simplest training items are in the shared `ItemRef`.

/** Ids of `GetAwayRef` for the places where players get partners and their tokens: recruiting and the partner shop. */
const PARTNER_SOURCES = [5104, 1001];

writeRows('ItemRef.talent', [
  ...partners.map(({ id, name, order, desc }) => ({
    refId: id,
    type: 29,
    name,
    icon: `${id}`,
    order: order + 1,
    desc,
    obtainMethod: PARTNER_SOURCES,
  })),
  ...partners.map(({ id, name, order }) => ({
    refId: 300_000 + id,
    type: 2,
    name: `${name}的信物`,
    icon: `${id}`,
    order: order + 1,
    desc: `集齐信物，便能邀请${name}同行。`,
    group: 1,
    maxPile: 0,
    obtainMethod: PARTNER_SOURCES,
  })),
  ...(
    [
      ['棋谱', 'goManual', MAX_ATK, 5, 3],
      ['安神香', 'calmingIncense', MAX_HP, 5, 3],
      ['经营手札', 'tradeNotes', OPERATE, 50, 5],
      ['辩论入门', 'debateBasics', MIN_ATK, 50, 5],
      ['辩论精要', 'debateMastery', MAX_ATK, 50, 5],
      ['药膳方', 'herbRecipes', MIN_HP, 50, 5],
      ['静心诀', 'calmVerses', MAX_HP, 50, 5],
    ] as const
  ).map(([name, icon, attribute, points, order], i) => ({
    refId: 211_303 + i,
    type: 9,
    name,
    icon,
    order,
    desc: `伙伴历练所用，${['经营', '最低口才', '最高口才', '最低耐心', '最高耐心'][attribute - 1]}增加${points}点。`,
    group: 2,
    maxPile: 999,
    useType: 1,
    effectType: 7,
    effectValue: `${attribute}_${points}`,
    funcOpenId: 303,
    obtainMethod: [104],
  })),
]);

// Line-up positions and errands by player level

const POSITION_UNLOCK_LEVELS = [1, 5, 10, 15, 20, 25];
writeRows(
  'PlayerLevelRef.talent',
  range(1, 30).map((level) => {
    // Values that guarantee success in errands: those of a partner at 80 % of the maximum level (10 x player level)
    const grownTo = 8 * level;
    const operate = businessAt(grownTo);
    const [minAtk, maxAtk, minHp, maxHp] = [4, 6, 40, 60].map((value) => value * grownTo);
    const power = operate / 5 + (minAtk! + maxAtk!) / 2 + (minHp! + maxHp!) / 20 + 100;
    return {
      level,
      maxTalentNum: 2 + POSITION_UNLOCK_LEVELS.filter((from) => from <= level).length,
      configValue: [operate, minAtk, maxAtk, minHp, maxHp, Math.floor(power)].join('_'),
    };
  }),
);
