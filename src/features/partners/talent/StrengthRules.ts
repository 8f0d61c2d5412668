import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import {
  type AttributeTriple,
  type AttributeType,
  attributeGroup,
  attributePower,
  attributeTypes,
  finalAttributeValue,
  rowAttributes,
  sumTriples,
} from '#features/partners/fight/AttributeRules';
import { CmdTalentSkillType } from '#protocol/net';
import { skillBonuses, skillIdOf, skillLevel } from './SkillRules';
import type { Talent } from './TalentRules';
import * as tables from './tables';

const { battleSkill, onBattleSkill } = CmdTalentSkillType;

const effectsOf = (rows: readonly ({ readonly effect: any } | null | undefined)[]): AttributeTriple[] =>
  rows.flatMap((row) => (row?.effect as AttributeTriple[] | null | undefined) ?? []);

/** Attributes that a partner has from the design table, level and stars, before any other bonuses. */
export function ownAttributes({ talentRefId = 0, level = 0, starRefId = 0 }: Talent): AttributeTriple[] {
  const row = rows(tables.talentRef).get(talentRefId!);
  if (!row) return [];
  return [...rowAttributes(row), ...levelAttributes(row.lvId, level!), ...starEffects(row.starLvId, starRefId!)];
}

/** Attributes that a partner has from the level alone. `refId` is the partner's `lvId`. */
export const levelAttributes = (refId: number, level: number): AttributeTriple[] =>
  rowAttributes(rows(tables.talentLevelRef).get(refId, level));

/** Attribute bonuses from the first `step` upgrade steps towards stars. `refId` is the partner's `starLvId`. */
export const starEffects = (refId: number, step: number): AttributeTriple[] =>
  effectsOf(
    rows(tables.talentStarRef)
      .by('refId', refId)
      .filter(({ lv }) => lv <= step),
  );

/** Attribute bonuses from all points that the player has lit on the partner's star maps. */
export const starMapEffects = ({ proficiencyLevel = 0 }: Talent): AttributeTriple[] =>
  effectsOf(rows(tables.talentProficiencyRef).filter(({ level }) => level <= proficiencyLevel!));

/** Attribute bonuses from a partner's aureoles, a kind of bonus that the player upgrades level by level. */
export function aureoleEffects({ talentRefId = 0, aureole = [] }: Talent): AttributeTriple[] {
  const steps = rows(tables.talentAureoleRef).by('order', rows(tables.talentRef).get(talentRefId!)?.order ?? 0);
  return aureole.flatMap((own) =>
    effectsOf(steps.filter(({ refId, level }) => refId === own.refId && level <= (own.level ?? 0))),
  );
}

export const trainingEffects = ({ trainingInfo = [] }: Talent): AttributeTriple[] =>
  trainingInfo.map(({ attr, value }) => [attr ?? 0, Number(value ?? 0), 0]);

/** Ids of the partner's bonds. A bond is an attribute bonus for owning certain partners together. */
export const bondsOf = ({ fettersList }: Pick<RowOf<typeof tables.talentRef>, 'fettersList'>): number[] =>
  fettersList.split(',').filter(Boolean).map(Number);

/** Ids of the partner's active bonds: those for which the player owns all required partners. */
export function activeBonds(talent: number, owns: (id: number) => boolean): number[] {
  const row = rows(tables.talentRef).get(talent);
  return (row ? bondsOf(row) : []).filter((id) => rows(tables.fettersSkillRef).get(id)?.condition.every(owns));
}

/** Attribute bonuses of bonds. For each attribute, all percentages add up, but only the last fixed value counts. */
export function bondEffects(bonds: readonly number[]): AttributeTriple[] {
  const triples = effectsOf(bonds.map((id) => rows(tables.fettersSkillRef).get(id)));
  return triples.map(([type = 0, value = 0, ratio = 0], i) => {
    const isReplaced = triples.slice(i + 1).some(([later]) => later === type);
    return [type, isReplaced ? 0 : value, ratio];
  });
}

/** Attribute bonuses that all partners get from activated pages of the partner book. */
export const partnerBookEffects = (everybody: readonly Talent[]): AttributeTriple[] =>
  effectsOf(
    everybody.map(({ talentRefId, bookLevel = -1 }) =>
      bookLevel! < 0
        ? null
        : rows(tables.talentMapRef).get(rows(tables.talentRef).get(talentRefId ?? 0)?.qualification ?? 0, bookLevel!),
    ),
  );

/** Attribute bonuses that a partner gets from skills, bonds, the partner book, and upgrades such as training. */
export function partnerFeatureBonuses(talent: Talent, everybody: readonly Talent[]): AttributeTriple[] {
  const owns = (id: number): boolean => everybody.some(({ talentRefId }) => talentRefId === id);
  return [
    ...trainingEffects(talent),
    ...aureoleEffects(talent),
    ...partnerBookEffects(everybody),
    ...skillBonuses(talent, everybody),
    ...bondEffects(activeBonds(talent.talentRefId ?? 0, owns)),
    ...starMapEffects(talent),
  ];
}

/** Calculates a partner's final attributes, including `bonuses`. Percentages are returned in ten-thousandths. */
export function partnerAttributes(talent: Talent, bonuses: readonly AttributeTriple[]): Map<AttributeType, number> {
  const own = ownAttributes(talent);
  const ratios = own.map(([type = 0, , ratio = 0]) => [type, 0, ratio]);
  return new Map(
    attributeTypes.map((type) => {
      const base = { ...sumTriples(own, type), tenThousand: 0 };
      const value = finalAttributeValue(type, base, sumTriples([...ratios, ...bonuses], type));
      return [type, Math.floor(Number((attributeGroup(type) === 'ratio' ? value * 10_000 : value).toFixed(4)))];
    }),
  );
}

/** Power of a partner: the weighted sum of the attributes, plus the power (`combat`) of two of the partner's skills. */
export function power(talent: Talent, attributes: ReadonlyMap<number, number>): number {
  const skills = [battleSkill, onBattleSkill].reduce((sum, type) => {
    const id = skillIdOf(talent.talentRefId ?? 0, type);
    return sum + ((id && rows(tables.skillConfigRef).get(id, skillLevel(talent, type))?.combat) || 0);
  }, 0);
  return Math.floor(attributePower(attributes) + skills);
}
