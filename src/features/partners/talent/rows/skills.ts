import type { IconName } from '#assets/art/icons';
import {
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

/** Writes the tables of partners' skills and bonds: `npx tsx src/features/partners/talent/rows/skills.ts`. */

/** Highest level of a skill. Partners need stars to reach it. */
const MAX_SKILL_LEVEL = 10;
writeRows(
  'TalentMaxRef.talent',
  range(1, 3).flatMap((refId) =>
    range(0, 10).map((star) => {
      const most = Math.min(MAX_SKILL_LEVEL, 1 + refId + star);
      const kinds = ['moneySkillLv', 'buildingSkillLv', 'operateSkillLv', 'battleSkillLv', 'pivSkillLv', 'onSkillLv'];
      return { refId, star, ...Object.fromEntries(kinds.map((kind) => [kind, most])) };
    }),
  ),
);

/** Item ids and number of the books that the next skill level costs, indexed by the current level - 1. */
const BOOKS = [200_069, 200_069, 200_069, 200_070, 200_070, 200_070, 200_071, 200_071, 200_107];
const COUNTS = [3, 6, 10, 5, 8, 12, 3, 6, 4];
const bookCost = (level: number): string =>
  level < MAX_SKILL_LEVEL ? item(BOOKS[level - 1]!, COUNTS[level - 1]!) : '';

/** Targets of skills: the partner with the skill, all partners, or the opponent. */
const SELF = { target: 1, targetType: '', targetNum: 0 };
const ALL = { target: 2, targetType: '0_0', targetNum: 0 };
const RIVAL = { target: 3, targetType: '', targetNum: 0 };

interface Skill {
  readonly id: number;
  readonly name: string;
  /** Object that the skill's icon shows. */
  readonly subject: IconName;
  /** Description of the skill. "{0}" is replaced by the percentage of the effect at each level. */
  readonly desc: string;
  readonly types: readonly number[];
  /** Amount that each skill level adds to the effect, in ten-thousandths. */
  readonly step: number;
  readonly who: object;
  /** Text on the card that appears when a battle skill is used. Other skills have none. */
  readonly card?: string;
}
const skill = (
  id: number,
  name: string,
  subject: IconName,
  desc: string,
  types: readonly number[],
  step: number,
  who: object,
  card?: string,
): Skill => ({ id, name, subject, desc, types, step, who, card });

const TO_ATTACK = [MIN_ATK, MAX_ATK];
const TO_HEALTH = [MIN_HP, MAX_HP];
const SKILLS: readonly Skill[] = [
  skill(1301, '精打细算', 'scale', '上场时条理分明，自身口才提升{0}%', TO_ATTACK, 400, SELF, '口才提升{0}%'),
  skill(1302, '舌灿莲花', 'flower', '上场时妙语连珠，对手口才降低{0}%', TO_ATTACK, -300, RIVAL, '对手口才降低{0}%'),
  skill(1303, '以静制动', 'hourglass', '上场时不急不躁，自身耐心提升{0}%', TO_HEALTH, 400, SELF, '耐心提升{0}%'),
  skill(1304, '察言观色', 'mirror', '上场时见招拆招，全队口才提升{0}%', TO_ATTACK, 200, ALL, '全队口才提升{0}%'),
  skill(1311, '同舟共济', 'ship', '上阵时，阵中伙伴经营提升{0}%', [OPERATE], 50, ALL),
  skill(1312, '先声夺人', 'megaphone', '上阵时，阵中伙伴口才提升{0}%', TO_ATTACK, 100, ALL),
  skill(1313, '定心安神', 'moon', '上阵时，阵中伙伴耐心提升{0}%', TO_HEALTH, 100, ALL),
  skill(1314, '珠联璧合', 'necklace', '上阵时，阵中伙伴口才与耐心提升{0}%', [...TO_ATTACK, ...TO_HEALTH], 60, ALL),
  skill(1321, '生财有道', 'ingot', '自身经营提升{0}%', [OPERATE], 200, SELF),
  skill(1322, '能言善辩', 'speech', '自身口才提升{0}%', TO_ATTACK, 200, SELF),
];
const PATIENT = skill(1323, '沉心静气', 'leaf', '自身耐心提升{0}%', TO_HEALTH, 200, SELF);
const BUSINESS = skill(OPERATE_SKILL, '独当一面', 'chart', '自身经营提升{0}%', [OPERATE], 300, SELF);

const percentAt = ({ step }: Skill, level: number): string => `${Math.abs(step * level) / 100}`;

writeRows(
  'SkillConfigRef.talent',
  [...SKILLS, PATIENT, BUSINESS].flatMap((row) =>
    range(1, MAX_SKILL_LEVEL).map((level) => {
      const { id, name, subject, desc, types, step, who, card } = row;
      const percent = percentAt(row, level);
      return {
        id,
        level,
        name,
        desc: desc.replace('{0}', percent),
        ...(card && { desc2: card.replace('{0}', percent) }),
        icon: `${id}`,
        cost: bookCost(level),
        combat: card || who === ALL ? 50 * level : 0,
        ...who,
        effect: rateBonuses(types, step * level),
        ...(level === 1 && { look: { subject } }),
      };
    }),
  ),
);

const SHOPS = ['', '霓裳坊', '珠玉阁', '清茗楼', '沉香居', '甜心铺'];
const GOODS: readonly IconName[] = ['crown', 'dress', 'ring', 'tea', 'perfume', 'cake'];
writeRows('BuildingMoneySkillRef.talent', [
  ...SHOPS.flatMap((_, shop) =>
    range(1, MAX_SKILL_LEVEL).map((level) => {
      const percent = (shop ? 5 : 3) * level;
      return {
        id: shopSkillId(shop),
        level,
        name: shop ? `${SHOPS[shop]}行家` : '名动四方',
        desc: `坐镇${SHOPS[shop] || '任意铺子'}时，收入加成+${percent}%`,
        icon: `${shopSkillId(shop)}`,
        cost: bookCost(level),
        effect: [[shop, 0, 100 * percent]],
        ...(level === 1 && { look: { subject: GOODS[shop] } }),
      };
    }),
  ),
  // Views read the text and cost of `BUSINESS` from `BuildingMoneySkillRef`, but its effect is in `SkillConfigRef`.
  ...range(1, MAX_SKILL_LEVEL).map((level) => ({
    id: BUSINESS.id,
    level,
    name: BUSINESS.name,
    desc: BUSINESS.desc.replace('{0}', percentAt(BUSINESS, level)),
    icon: `${BUSINESS.id}`,
    cost: bookCost(level),
    effect: [],
  })),
]);

const BONDS: readonly (readonly [name: string, desc: string, together: readonly number[], types: readonly number[]])[] =
  [
    ['江南旧识', '经营', [101, 109], [OPERATE]],
    ['同窗之谊', '口才', [102, 110], TO_ATTACK],
    ['岭南风物', '经营', [103, 105, 112], [OPERATE]],
    ['四海通商', '耐心', [104, 107, 111, 115], TO_HEALTH],
    ['塞北烽烟', '口才', [108, 113, 114], TO_ATTACK],
    ['梅街三绝', '经营', [101, 106, 116], [OPERATE]],
  ];
writeRows(
  'FettersSkillRef.talent',
  BONDS.map(([name, what, condition, types], i) => ({
    id: i + 1,
    name,
    desc: `集齐后，${what}提升${condition.length * 2}%`,
    condition,
    effect: rateBonuses(types, condition.length * 200),
  })),
);
