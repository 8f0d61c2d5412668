import { ItemUtils } from '#data/item/ItemUtils';
import { sumAttributes } from '#features/partners/companion/attributeSets';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { fullAttributeName, shortAttributeName } from '#features/partners/fight/attributes';
import type { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import type { FightAttrShowVO } from '#features/partners/fight/FightAttrShowVO';
import { eAttributeType } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TempleProxy } from './TempleProxy';
import { type GodRef, TempleRefMgr } from './TempleRefMgr';
import { type GodSkill, godAttributes, sumGodBonuses } from './TempleRules';

/** Texts for an attribute: name, current value, and gain through the next upgrade ('' if there is none). */
export type GodAttributeText = readonly [label: string, value: string, gain: string];

const { minAtk, maxAtk, minHp, maxHp } = eAttributeType;

const nameOf = (type: number): string =>
  type === minAtk || type === minHp ? shortAttributeName(type) : fullAttributeName(type);

/**
 * Texts for all attributes that aren't 0. Attack and health have a minimum and a maximum: only the minimum is listed.
 */
function attributeTexts(
  now: FightAttributionVO,
  next: FightAttributionVO | null,
  label: (name: string) => string,
): GodAttributeText[] {
  const shown = now.getAttributionsExcept([maxAtk, maxHp]);
  return shown.flatMap((own) => {
    const later = next?.getAttrVOByType(own.attrRefId) ?? null;
    const deciding = later ?? own;
    if (deciding.isEmpty()) return [];
    // If the next upgrade adds the first fixed bonus, the value starts at 0, even if there is already a percentage.
    const value = deciding.attrNum ? `${own.attrNum}` : `${own.tenThousand / 100}%`;
    return [[label(nameOf(own.attrRefId)), value, later ? gainOf(own, later) : '']];
  });
}

const gainOf = (own: FightAttrShowVO, later: FightAttrShowVO): string =>
  later.attrNum ? StringUtil.brief(later.attrNum - own.attrNum) : `${(later.tenThousand - own.tenThousand) / 100}%`;

const forPartners = (name: string): string => Language.w200 + name;
const forEachLevel = (name: string): string => StringUtil.format(Language.w187, name);

/** Calculates and describes the attributes and the income that the temple's gods add. */
export class TempleUtils {
  static stageProp(god: number, stage: number): readonly [stage: FightAttributionVO, level: FightAttributionVO] {
    const row = TempleRefMgr.it.getStageRef(god, stage);
    return [sumAttributes(row?.stageEffect ?? []), sumAttributes(row?.levelEffect ?? [])];
  }

  static lvProp = (god: number, level: number): FightAttributionVO =>
    sumAttributes(TempleRefMgr.it.getLevelRef(god, level)?.effect ?? []);

  private static triples(god: number, level: number, stage: number): AttributeTriple[] {
    const { it } = TempleRefMgr;
    return godAttributes(it.getLevelRef(god, level), it.getStageRef(god, stage), level);
  }

  static allProp = (god: number, level: number, stage: number): FightAttributionVO =>
    sumAttributes(TempleUtils.triples(god, level, stage));

  private static get unlockedGods() {
    return TempleRefMgr.it.getRefs().flatMap(({ refId }) => {
      const info = TempleProxy.re.getInfo(refId);
      return info?.unlock ? [info] : [];
    });
  }

  static allTempleProp = (): FightAttributionVO =>
    sumAttributes(
      TempleUtils.unlockedGods.flatMap(({ refId, level, stage }) => TempleUtils.triples(refId, level, stage)),
    );

  /** Skill of a god at a stage. The skill increases the shops' income. */
  static skillOf = (god: number, stage: number): GodSkill | undefined =>
    TempleRefMgr.it.getSkillRefs(god).find(({ godStage }) => godStage === stage);

  /** Total bonus of the unlocked gods to every shop's income: money per minute, and a ratio in ten-thousandths. */
  static allTempleSkillProp(): readonly [money: number, ratio: number] {
    const { money, ratio } = sumGodBonuses(
      TempleUtils.unlockedGods.map(({ refId, stage }) => TempleUtils.skillOf(refId, stage)),
    );
    return [money, ratio];
  }

  static stagePropDesc(god: number, stage: number, withNext = true): GodAttributeText[] {
    const [once, each] = TempleUtils.stageProp(god, stage);
    const [nextOnce, nextEach] = withNext ? TempleUtils.stageProp(god, stage + 1) : [null, null];
    return [...attributeTexts(once, nextOnce, forPartners), ...attributeTexts(each, nextEach, forEachLevel)];
  }

  static allPropDesc(god: number, level: number, stage: number, withNext = true): GodAttributeText[] {
    const next = withNext ? TempleUtils.allProp(god, level + 1, stage) : null;
    return attributeTexts(TempleUtils.allProp(god, level, stage), next, forPartners);
  }

  static allTemplePropDesc = (): GodAttributeText[] => attributeTexts(TempleUtils.allTempleProp(), null, forPartners);

  /** Whether the player can unlock a god: the god's condition is met, or the player can pay the price. */
  static canUnlock({ refId, openCondition, unlockCost }: GodRef): boolean {
    if (openCondition && TempleProxy.re.getInfo(refId)?.conditionUnlock) return true;
    return unlockCost !== '' && ItemUtils.isCostEnough(parseGodCost(unlockCost));
  }
}

/** Parses the cost of unlocking or upgrading a god to a list of one item; empty if there is no cost. */
export const parseGodCost = (cost: string | undefined) => ItemUtils.design2itemList(cost).slice(0, 1);
