import { rows } from '#data/ref/rows';
import { buildingMoneySkillRef } from '#features/business/building/tables';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { CmdTalentSkillType } from '#protocol/net';
import type { Talent } from './TalentRules';
import * as tables from './tables';

/** Design row of a partner's skill on one level, from `SkillConfigRef` or `BuildingMoneySkillRef`. */
export interface SkillRow {
  readonly id: number;
  readonly level: number;
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
  readonly cost: string;
  readonly effect: readonly AttributeTriple[] | null;
}

const { buildingSkill, makeMoneySkill, battleSkill, passiveSkill, onBattleSkill, operateBuildingSkill } =
  CmdTalentSkillType;

/**
 * Kinds of partner skills. `id` and `most` name the columns with the skill's id (in `TalentRef`) and maximum level (in
 * `TalentMaxRef`). If `isShop` is true, the skill's rows are in `BuildingMoneySkillRef`.
 */
export const SKILL_KINDS = [
  { type: makeMoneySkill, id: 'makeMoneySkill', most: 'moneySkillLv', isShop: true },
  { type: buildingSkill, id: 'buildingMoneySkillId', most: 'buildingSkillLv', isShop: true },
  { type: battleSkill, id: 'battleSkill', most: 'battleSkillLv', isShop: false },
  { type: passiveSkill, id: 'passiveSkill', most: 'pivSkillLv', isShop: false },
  { type: onBattleSkill, id: 'onBattleSkill', most: 'onSkillLv', isShop: false },
  { type: operateBuildingSkill, id: 'operateBuildingSkill', most: 'operateSkillLv', isShop: true },
] as const;

/** Id of a partner's skill of the given type; 0 if the partner has no such skill. */
export const skillIdOf = (talent: number, type: number): number => {
  const kind = SKILL_KINDS.find((one) => one.type === type);
  return (kind && rows(tables.talentRef).get(talent)?.[kind.id]) || 0;
};

/** Design row of a partner's skill on a level. Null or undefined if the skill or the level doesn't exist. */
export function skillRow(talent: number, type: number, level: number): SkillRow | null | undefined {
  const id = skillIdOf(talent, type);
  if (!id) return null;
  const isShop = SKILL_KINDS.some((one) => one.type === type && one.isShop);
  return isShop ? rows(buildingMoneySkillRef).get(id, level) : rows(tables.skillConfigRef).get(id, level);
}

/** Level of a partner's skill of the given type; -1 if the partner has no such skill. */
export const skillLevel = ({ skillInfos }: Talent, type: number): number =>
  skillInfos?.find((skill) => skill.skillType === type)?.level ?? -1;

/** Highest level that a skill can reach with the partner's current number of stars. */
export function maxSkillLevel({ talentRefId, star }: Talent, type: number): number {
  const grade = rows(tables.talentRef).get(talentRefId ?? 0)?.qualification ?? 0;
  const kind = SKILL_KINDS.find((one) => one.type === type);
  return (kind && rows(tables.talentMaxRef).get(grade, star ?? 0)?.[kind.most]) || 0;
}

/** Bonus of a partner's skill to the income of a shop, in ten-thousandths. */
export function shopSkillBonus(talent: Talent, shop: number): number {
  const row = skillRow(talent.talentRefId ?? 0, buildingSkill, skillLevel(talent, buildingSkill));
  return (row?.effect ?? []).reduce((sum, [of, , ratio = 0]) => (of === 0 || of === shop ? sum + ratio : sum), 0);
}

/** Attribute bonuses that a partner gets from the skills of all partners, including the partner's own skills. */
export function skillBonuses(talent: Talent, everybody: readonly Talent[]): AttributeTriple[] {
  return everybody.flatMap((owner) => {
    const kinds = [passiveSkill, operateBuildingSkill];
    if (owner.onBattle && talent.onBattle) kinds.push(onBattleSkill);
    return kinds.flatMap((type) => skillEffectOn(owner, type, talent.talentRefId ?? 0));
  });
}

function skillEffectOn(owner: Talent, type: CmdTalentSkillType, talent: number): AttributeTriple[] {
  const id = skillIdOf(owner.talentRefId ?? 0, type);
  const row = id ? rows(tables.skillConfigRef).get(id, skillLevel(owner, type)) : null;
  return row && isAffected(row, owner.talentRefId ?? 0, talent) ? ((row.effect ?? []) as AttributeTriple[]) : [];
}

/**
 * Whether a skill of partner `owner` raises the attributes of partner `talent` outside of battles. Skills that target
 * the opponent or only some partners don't.
 */
function isAffected(
  { target, targetType, targetNum }: { target: number; targetType: string; targetNum: number },
  owner: number,
  talent: number,
): boolean {
  if (target === 1) return owner === talent;
  return target === 2 && Number.parseInt(targetType, 10) === 0 && targetNum === 0;
}
