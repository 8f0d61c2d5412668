import type { RowOf } from '#data/ref/table';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { eAttributeType } from '#framework/enums/talents';
import type { clothingSuitExpLevelRef, clothingSuitExpStageRef } from './tables';

export type SuitLevel = RowOf<typeof clothingSuitExpLevelRef>;
export type SuitStage = RowOf<typeof clothingSuitExpStageRef>;

/** How far a suit was raised. */
export interface SuitGrowth {
  level: number;
  stage: number;
  /** Gathered since the last level. */
  curExp: number;
}

/** Past the last row stands the last one again: then there is nothing more to reach. */
export const levelRow = (rows: readonly SuitLevel[], level: number): SuitLevel | undefined =>
  rows.findLast(({ expLevel }) => expLevel === level) ?? rows.at(-1);

export const stageRow = (rows: readonly SuitStage[], stage: number): SuitStage | undefined =>
  rows.find((row) => row.stage === stage) ?? rows.at(-1);

/** How high a suit gets before its next stage. */
export const levelCap = (rows: readonly SuitLevel[], stage: number): number =>
  Math.max(0, ...rows.flatMap(({ expStage, expLevel }) => (expStage === stage ? expLevel : [])));

/** Takes all levels that the experience is enough for; what is left waits for the next one. */
export function grow(suit: SuitGrowth, rows: readonly SuitLevel[]): void {
  const cap = levelCap(rows, suit.stage);
  for (let row = levelRow(rows, suit.level); row && suit.level < cap && suit.curExp >= row.exp; ) {
    suit.curExp -= row.exp;
    suit.level++;
    row = levelRow(rows, suit.level);
  }
}

interface Food {
  readonly itemId: number;
  /** What one of them brings. */
  readonly exp: number;
  readonly owned: number;
}

/** What to feed for so many levels: as much of the first kind as there is, then of the next. */
export function feed(
  { level, stage, curExp }: SuitGrowth,
  rows: readonly SuitLevel[],
  levels: number,
  foods: readonly Food[],
): { itemId: number; count: number }[] {
  const to = Math.min(level + levels, levelCap(rows, stage));
  let needed = -curExp;
  for (let at = level; at < to; at++) needed += levelRow(rows, at)?.exp ?? 0;
  const meal: { itemId: number; count: number }[] = [];
  for (const { itemId, exp, owned } of foods) {
    const wanted = Math.max(0, Math.ceil(needed / exp));
    meal.push({ itemId, count: Math.min(wanted, owned) });
    if (owned >= wanted) break;
    needed -= exp * owned;
  }
  return meal;
}

// What clothes bring

interface Values {
  readonly operate?: readonly number[];
  readonly minAtk: readonly number[];
  readonly maxAtk: readonly number[];
  readonly minHp: readonly number[];
  readonly maxHp: readonly number[];
}

const { operate, minAtk, maxAtk, minHp, maxHp } = eAttributeType;

/** What a piece at its level adds to every partner, or a suit that is complete. */
export const valuesOf = (row: Values | null | undefined): AttributeTriple[] =>
  row
    ? [
        [operate, row.operate?.[0] ?? 0, 0],
        [minAtk, row.minAtk[0] ?? 0, 0],
        [maxAtk, row.maxAtk[0] ?? 0, 0],
        [minHp, row.minHp[0] ?? 0, 0],
        [maxHp, row.maxHp[0] ?? 0, 0],
      ]
    : [];

export const effectOf = (row: { readonly effect: unknown } | undefined): readonly AttributeTriple[] =>
  (row?.effect as readonly AttributeTriple[] | null | undefined) ?? [];

/** What a suit that was raised adds to every partner. Those without stages keep it to themselves. */
export const growthValues = (
  { level, stage }: SuitGrowth,
  levels: readonly SuitLevel[],
  stages: readonly SuitStage[],
): AttributeTriple[] =>
  stages.length > 0 ? [...effectOf(levelRow(levels, level)), ...effectOf(stageRow(stages, stage))] : [];

interface Skill {
  /** 0 for all. */
  readonly building: number;
  /** In ten-thousandths of the income. */
  readonly ratio: number;
}

export function skillOf({ skill }: SuitStage): Skill {
  const [building = 0, ratio = 0] = skill.split('_').map(Number);
  return { building, ratio };
}

/** The skills of all stages up to this one: each counts. */
export const skillsUpTo = (rows: readonly SuitStage[], stage: number): Skill[] =>
  rows.filter((row) => row.desc !== '' && row.stage <= stage).map(skillOf);
