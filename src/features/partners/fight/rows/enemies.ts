import { eAttributeType } from '#framework/enums/talents';
import { writeRows } from '#tools/tables/rowFile';
import '#world/kit/tables';
import * as strength from '../../talent/StrengthRules';

/**
 * Writes the design table of all enemies in battles. Run it with `npx tsx src/features/partners/fight/rows/enemies.ts`.
 * The attributes and pictures of enemies are in `TalentRef`, like those of partners.
 */

const [HU, SIHAI, RUYI, TIGER, LEOPARD, OX] = [900001, 900002, 900003, 900004, 900005, 900006] as const;

interface Group {
  readonly id: number;
  /** Level of every enemy in the group. */
  readonly level: number;
  /** Enemies in the group. The leader comes first. */
  readonly who: readonly (readonly [talentId: number, title: string])[];
  /** Hit points of the leader, if they differ from those in `TalentRef`. */
  readonly hp?: number;
  /** Power that players see for the group. Set it where the default, the total power of the enemies, would mislead. */
  readonly power?: number;
}
const createGroup = (id: number, level: number, ...who: Group['who']): Group => ({ id, level, who });

const hu = [HU, '收租人胡三'] as const;
const sihai = [SIHAI, '钱四海'] as const;
const ruyi = [RUYI, '绣楼东家钱如意'] as const;
const tiger = [TIGER, '雇工阿虎'] as const;
const leopard = [LEOPARD, '雇工阿豹'] as const;
const ox = [OX, '雇工阿牛'] as const;

/** Enemies in the battles that end story levels. Each group has the id of its level. */
const STORY: readonly Group[] = [
  { ...createGroup(103, 5, hu), power: 220 },
  { ...createGroup(105, 6, tiger, leopard), power: 300 },
  { ...createGroup(106, 7, hu, ox), power: 315 },
  { ...createGroup(202, 15, ox, tiger), power: 850 },
  { ...createGroup(203, 15, hu, leopard, ox), power: 1050 },
  { ...createGroup(205, 17, ruyi, tiger, leopard), power: 1250 },
  { ...createGroup(206, 19, sihai, hu, ox), power: 1350 },
  createGroup(302, 60, ruyi, leopard, ox),
  { ...createGroup(303, 140, tiger, leopard, ox), power: 8500 },
  { ...createGroup(305, 250, sihai, hu, tiger, leopard, ox), power: 33_000 },
  { ...createGroup(306, 300, sihai, ruyi, hu, ox, tiger, leopard), power: 50_000 },
];

/** Enemies in business deals: the person behind the deal, and two employees. */
const BARGAINS: readonly Group[] = [
  { ...createGroup(1101, 20, [HU, '码头掌事胡三'], tiger, leopard), power: 1400 },
  { ...createGroup(1102, 28, [RUYI, '绣楼东家钱如意'], ox, leopard), power: 1850 },
  { ...createGroup(1103, 36, [SIHAI, '钱庄东家钱四海'], hu, tiger), power: 2250 },
  { ...createGroup(1104, 44, [HU, '盐栈管事胡三'], ox, tiger), power: 2700 },
  { ...createGroup(1105, 52, [RUYI, '织造行首钱如意'], hu, leopard), power: 3200 },
  createGroup(1106, 60, [SIHAI, '商会会首钱四海'], ruyi, hu),
];

/**
 * Bosses of the guild trial. `hp` are the boss's hit points for a guild with one member; they grow with the number of
 * members.
 */
const TRIAL: readonly Group[] = [
  { ...createGroup(1801, 50, [HU, '码头擂主胡三'], tiger, leopard, ox), hp: 30_000 },
  { ...createGroup(1802, 52, [RUYI, '绣楼擂主钱如意'], leopard, ox, tiger), hp: 55_000 },
  { ...createGroup(1803, 54, [TIGER, '力夫擂主阿虎'], ox, leopard, hu), hp: 80_000 },
  { ...createGroup(1804, 57, [OX, '镖局擂主阿牛'], tiger, ruyi, leopard), hp: 105_000 },
  { ...createGroup(1805, 60, [SIHAI, '总擂主钱四海'], ruyi, hu, tiger), hp: 130_000 },
];

/** Guards of market stalls that don't belong to any player, one group for each street. */
const STALLS: readonly Group[] = [60, 90, 120, 150, 180, 210].map((level, i) =>
  createGroup(
    2301 + i,
    level,
    [[TIGER, LEOPARD, OX][i % 3]!, '看摊的伙计'],
    ...[ox, tiger, leopard, hu, ox].map(([id]) => [id, '看摊的伙计'] as const),
  ),
);

/** Enemies in the climbing tower, one group for each floor. */
const TOWER: readonly Group[] = (
  [
    [TIGER, '守门的阿虎'],
    [LEOPARD, '打更的阿豹'],
    [OX, '扛鼓的阿牛'],
    [HU, '收票的胡三'],
    [RUYI, '帘后的钱如意'],
    [OX, '敲钟的阿牛'],
    [TIGER, '掌灯的阿虎'],
    [LEOPARD, '望风的阿豹'],
    [RUYI, '琴阁的钱如意'],
    [SIHAI, '塔主钱四海'],
  ] as const
).map((leader, i) =>
  createGroup(2401 + i, 80 + 20 * i, leader, ...[ox, tiger, leopard, hu].map(([id]) => [id, '楼里的伙计'] as const)),
);

let index = 0;
writeRows(
  'EnemyRef',
  [...STORY, ...BARGAINS, ...TRIAL, ...STALLS, ...TOWER].flatMap(({ id, level, who, hp, power }) => {
    const worth = who.map(([talentRefId]) => {
      const talent = { talentRefId, level };
      const attributes = strength.partnerAttributes(talent, []);
      return { power: strength.power(talent, attributes), hp: attributes.get(eAttributeType.maxHp) };
    });
    const all = worth.reduce((sum, one) => sum + one.power, 0);
    return who.map(([talentId, title], i) => ({
      index: ++index,
      groupId: id,
      talentId,
      level,
      title,
      // The first row holds the power of the whole group.
      recommendPower: i === 0 ? (power ?? all) : 0,
      hp: (i === 0 && hp) || worth[i]!.hp,
    }));
  }),
);
