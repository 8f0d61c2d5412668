import { type AttributeType, rowAttributes, sumTriples } from '#features/partners/fight/AttributeRules';
import { FightAttrUtil } from '#features/partners/fight/FightAttrUtil';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Country, eAttributeType as type } from '#framework/enums/talents';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import type { IconAttribute } from '#kit/cell/FactCard';
import * as strength from '../StrengthRules';
import type { TalentInfoVO } from '../TalentInfoVO';
import type { TalentRef } from '../TalentRefs';
import * as rules from '../TalentRules';
import { TalentUtil } from '../TalentUtil';

const icon = PathUtil.getSystemIcon;

/** Attributes of a partner without any upgrades. */
export function innateAttributes(row: TalentRef): {
  readonly operate: number;
  readonly atk: string;
  readonly hp: string;
} {
  const own = rowAttributes(row);
  const value = (of: number): number => sumTriples(own, of).attrNum;
  return {
    operate: value(type.operate),
    atk: `${value(type.minAtk)}-${value(type.maxAtk)}`,
    hp: `${value(type.minHp)}-${value(type.maxHp)}`,
  };
}

/** Average training progress of a partner's attributes, as a percentage of their limits. */
function trainingShare(id: number): { readonly icon: string; readonly value: string } {
  const shares = (TalentUtil.getTrainingData(id) ?? []).flatMap(([, value, most]) => (most > 0 ? value / most : []));
  const done = shares.reduce((sum, share) => sum + share, 0) / Math.max(1, shares.length);
  return { icon: icon('book'), value: `${Math.floor(100 * done)}%` };
}

/**
 * Attributes and other facts about a partner, such as country and bonds, for the list on the partner's page. Includes
 * what the attributes gain from the next `levels` levels.
 */
export function partnerFacts(talent: TalentInfoVO, levels: number): IconAttribute[] {
  const { talentRefId: id, qualification, level, ref, proficiencyLevel } = talent;
  const potential = rules.starMapPoint(proficiencyLevel)?.name;
  const bonds = strength.bondsOf(ref).length;
  const value = (of: number): string => MathUtil.brief(FightUtil.getTalentFightShowValue(id, of));
  const ratio = (of: number): string =>
    FightAttrUtil.getAttrShowValue(of, FightUtil.getTalentFightValue(id, of) / 10_000);
  const gainOf = FightUtil.levelUpGains(id, level, levels);
  const gain = (of: AttributeType): string => (gainOf(of) > 0 ? MathUtil.brief(gainOf(of)) : '');
  const { p404, p142, p143, p136, p138, p407, p408, p409, p410 } = Language;
  return [
    { name: p404, icon: icon('chart'), value: value(type.operate), gain: gain(type.operate) },
    { name: p136, icon: icon('medal'), value: qualification },
    { name: p142, icon: icon('chat'), value: `${value(type.minAtk)}-${value(type.maxAtk)}`, gain: gain(type.maxAtk) },
    { name: p143, icon: icon('tea'), value: `${value(type.minHp)}-${value(type.maxHp)}`, gain: gain(type.maxHp) },
    { name: p138, icon: icon('map'), value: Country[ref.country] ?? '' },
    ...(bonds > 0
      ? [{ name: Language.w43, icon: icon('heart'), value: `${TalentUtil.activationFettersNum(talent)}/${bonds}` }]
      : []),
    ...(gameHooks.functionClosed(eOpenRefId.talentTraining) ? [] : [{ name: Language.trained, ...trainingShare(id) }]),
    ...(potential ? [{ name: Language.potential, icon: icon('diamond'), value: potential }] : []),
    { name: p407, icon: icon('brush'), value: value(type.crit) },
    { name: p408, icon: icon('shield'), value: value(type.def) },
    { name: p409, icon: icon('megaphone'), value: ratio(type.damageAdd) },
    { name: p410, icon: icon('wisdom'), value: ratio(type.damageDel) },
  ];
}
