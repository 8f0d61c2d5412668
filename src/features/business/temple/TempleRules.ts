import type { RowOf } from '#data/ref/table';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import type { fiveGodsLevelRef, fiveGodsSkillRef, fiveGodsStageRef } from './tables';

/** Design table row for a god's stage: statue, attributes, maximum level, and the cost of the next stage. */
export type GodStage = RowOf<typeof fiveGodsStageRef>;
/** Design table row for a god's level: attributes at this level, and the cost of the next level. */
export type GodLevel = RowOf<typeof fiveGodsLevelRef>;
export type GodSkill = RowOf<typeof fiveGodsSkillRef>;

/** Row at an index, or the last row if the index is beyond the end. */
export const rowOrLast = <T>(rows: readonly T[], index: number): T | undefined => rows[index] ?? rows.at(-1);

const triplesOf = (cell: unknown): readonly AttributeTriple[] => (cell as readonly AttributeTriple[] | null) ?? [];

/** Attributes that a god adds to every partner, given the god's level and the rows for level and stage. */
export function godAttributes(
  row: GodLevel | undefined,
  stage: GodStage | undefined,
  level: number,
): AttributeTriple[] {
  const eachLevel = triplesOf(stage?.levelEffect);
  return [
    ...triplesOf(row?.effect),
    ...triplesOf(stage?.stageEffect),
    ...eachLevel.map(([type = 0, value = 0, ratio = 0]) => [type, value * level, ratio * level]),
  ];
}

/** Bonus of the gods to the income of every shop. */
export interface GodBonus {
  /** Money per minute that is added to a shop's income before percentage bonuses multiply the income. */
  readonly money: number;
  /** Relative increase of the income in ten-thousandths: 400 for 4%. */
  readonly ratio: number;
}

/** Sums up the income bonuses of the gods' skills. */
export const sumGodBonuses = (skills: readonly (GodSkill | undefined)[]): GodBonus => ({
  money: skills.reduce((sum, skill) => sum + (skill?.makeMoneySpeed ?? 0), 0),
  ratio: skills.reduce((sum, skill) => sum + (skill?.makeMoneySpeedRate ?? 0), 0),
});
