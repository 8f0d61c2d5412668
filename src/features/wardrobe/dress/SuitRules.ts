import type { RowOf } from '#data/ref/table';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { eAttributeType } from '#framework/enums/talents';
import type { clothingSuitExpLevelRef, clothingSuitExpStageRef } from './tables';

export type SuitLevel = RowOf<typeof clothingSuitExpLevelRef>;
/** Table row of a suit's stage. The player pays for each stage, which raises the suit's maximum level. */
export type SuitStage = RowOf<typeof clothingSuitExpStageRef>;

/** Upgrades of a suit. The stage determines the maximum level. */
export interface SuitGrowth {
  level: number;
  stage: number;
  /** Experience that the suit has gained since its last level-up. */
  curExp: number;
}

/** Table row of a suit's level. Returns the last row for levels beyond the table. */
export const suitLevelRow = (rows: readonly SuitLevel[], level: number): SuitLevel | undefined =>
  rows.findLast(({ expLevel }) => expLevel === level) ?? rows.at(-1);

/** Table row of a suit's stage. Returns the last row for stages beyond the table. */
export const suitStageRow = (rows: readonly SuitStage[], stage: number): SuitStage | undefined =>
  rows.find((row) => row.stage === stage) ?? rows.at(-1);

/** Highest level that a suit can reach in a stage. */
export const maxSuitLevel = (rows: readonly SuitLevel[], stage: number): number =>
  Math.max(0, ...rows.flatMap(({ expStage, expLevel }) => (expStage === stage ? expLevel : [])));

/** Levels up a suit as far as its experience and its stage allow. Keeps the remaining experience for the next level. */
export function levelUpSuit(suit: SuitGrowth, rows: readonly SuitLevel[]): void {
  const cap = maxSuitLevel(rows, suit.stage);
  for (let row = suitLevelRow(rows, suit.level); row && suit.level < cap && suit.curExp >= row.exp; ) {
    suit.curExp -= row.exp;
    suit.level++;
    row = suitLevelRow(rows, suit.level);
  }
}

interface LevelUpItem {
  readonly itemId: number;
  /** Experience that one item gives to the suit. */
  readonly exp: number;
  readonly owned: number;
}

/** Selects items that raise a suit by up to `levels` levels. Uses up each kind of item before the next kind. */
export function chooseLevelUpItems(
  { level, stage, curExp }: SuitGrowth,
  rows: readonly SuitLevel[],
  levels: number,
  foods: readonly LevelUpItem[],
): { itemId: number; count: number }[] {
  const to = Math.min(level + levels, maxSuitLevel(rows, stage));
  let needed = -curExp;
  for (let at = level; at < to; at++) needed += suitLevelRow(rows, at)?.exp ?? 0;
  const meal: { itemId: number; count: number }[] = [];
  for (const { itemId, exp, owned } of foods) {
    const wanted = Math.max(0, Math.ceil(needed / exp));
    meal.push({ itemId, count: Math.min(wanted, owned) });
    if (owned >= wanted) break;
    needed -= exp * owned;
  }
  return meal;
}

interface AttributeColumns {
  readonly operate?: readonly number[];
  readonly minAtk: readonly number[];
  readonly maxAtk: readonly number[];
  readonly minHp: readonly number[];
  readonly maxHp: readonly number[];
}

const { operate, minAtk, maxAtk, minHp, maxHp } = eAttributeType;

/** Attributes that an owned piece of clothing or a complete suit adds to every partner. */
export const clothingAttributes = (row: AttributeColumns | null | undefined): AttributeTriple[] =>
  row
    ? [
        [operate, row.operate?.[0] ?? 0, 0],
        [minAtk, row.minAtk[0] ?? 0, 0],
        [maxAtk, row.maxAtk[0] ?? 0, 0],
        [minHp, row.minHp[0] ?? 0, 0],
        [maxHp, row.maxHp[0] ?? 0, 0],
      ]
    : [];

/** Attribute bonuses of a suit's level or stage, from the column `effect` of its table row. */
export const effectAttributes = (row: { readonly effect: unknown } | undefined): readonly AttributeTriple[] =>
  (row?.effect as readonly AttributeTriple[] | null | undefined) ?? [];

/** Attributes that a suit's level and stage add to every partner. Suits without stages add none. */
export const suitGrowthAttributes = (
  { level, stage }: SuitGrowth,
  levels: readonly SuitLevel[],
  stages: readonly SuitStage[],
): AttributeTriple[] =>
  stages.length > 0
    ? [...effectAttributes(suitLevelRow(levels, level)), ...effectAttributes(suitStageRow(stages, stage))]
    : [];

interface IncomeSkill {
  /** Id of the shop whose income rises. 0 = all shops. */
  readonly building: number;
  /** Income bonus in ten-thousandths. */
  readonly ratio: number;
}

export function parseSuitSkill({ skill }: SuitStage): IncomeSkill {
  const [building = 0, ratio = 0] = skill.split('_').map(Number);
  return { building, ratio };
}

/** Income skills that the suit has gained up to this stage. Their bonuses add up. */
export const suitSkillsUpTo = (rows: readonly SuitStage[], stage: number): IncomeSkill[] =>
  rows.filter((row) => row.desc !== '' && row.stage <= stage).map(parseSuitSkill);
