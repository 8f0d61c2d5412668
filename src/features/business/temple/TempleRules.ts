import type { RowOf } from '#data/ref/table';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import type { fiveGodsLevelRef, fiveGodsSkillRef, fiveGodsStageRef } from './tables';

export type GodStage = RowOf<typeof fiveGodsStageRef>;
export type GodLevel = RowOf<typeof fiveGodsLevelRef>;
export type GodSkill = RowOf<typeof fiveGodsSkillRef>;

/** What stands at a place of the list; past the end it is the last one. */
export const rowAt = <T>(rows: readonly T[], index: number): T | undefined => rows[index] ?? rows.at(-1);

const triplesOf = (cell: unknown): readonly AttributeTriple[] => (cell as readonly AttributeTriple[] | null) ?? [];

/** All that a god adds to every partner. */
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

/** What gods add to the income of every shop. */
export interface Blessing {
  /** A minute, before the ratios. */
  readonly money: number;
  /** In ten-thousandths. */
  readonly ratio: number;
}

/** Of all gods who were called, each by what she can do at her stage. */
export const blessingOf = (skills: readonly (GodSkill | undefined)[]): Blessing => ({
  money: skills.reduce((sum, skill) => sum + (skill?.makeMoneySpeed ?? 0), 0),
  ratio: skills.reduce((sum, skill) => sum + (skill?.makeMoneySpeedRate ?? 0), 0),
});
