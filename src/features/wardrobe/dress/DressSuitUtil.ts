import { ItemUtils } from '#data/item/ItemUtils';
import { sumAttributes } from '#features/partners/companion/attributeSets';
import type { AttributeTriple, AttributeType } from '#features/partners/fight/AttributeRules';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { FightAttrUtil } from '#features/partners/fight/FightAttrUtil';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eAttributeType } from '#framework/enums/talents';
import { Dictionary } from '#framework/util/Dictionary';
import { StringUtil } from '#framework/util/StringUtil';
import { DressProxy } from './DressProxy';
import { ClothingRefMgr, ClothingSuitRefMgr, type Suit } from './DressRefs';
import { SuitProxy, suitExpFromItem } from './SuitProxy';
import { clothingAttributes, effectAttributes, suitGrowthAttributes, suitSkillsUpTo } from './SuitRules';

const { operate, minAtk, maxAtk, minHp, maxHp, crit, def } = eAttributeType;
const { CLOTH_LEVEL_ITEM1, CLOTH_LEVEL_ITEM2 } = eCURRENCY_INITIAL_TYPE;

/** Items that give experience to suits, in the order in which a level-up uses them. */
export const SUIT_EXP_ITEMS: readonly number[] = [CLOTH_LEVEL_ITEM1, CLOTH_LEVEL_ITEM2];

const VALUES: readonly AttributeType[] = [operate, minAtk, maxAtk, minHp, maxHp];
const COLLECTED: readonly AttributeType[] = [minAtk, maxAtk, minHp, maxHp];
const RAISED: readonly AttributeType[] = [operate, minAtk, minHp, crit, def];

/** Attributes to list: the types in display order, the current values, and optionally the values after an upgrade. */
export type AttributeListing = readonly [types: readonly AttributeType[], sets: readonly FightAttributionVO[]];
/** Texts for a row in a list of attributes. `gain`: increase by the suit's next level or stage. */
export type AttributeTexts = readonly [name: string, value: string, gain: string];

const typesOf = (triples: readonly AttributeTriple[]): AttributeType[] => [
  ...new Set(triples.map(([type]) => type as AttributeType)),
];
const pieceValues = (piece: number): AttributeTriple[] => {
  const own = DressProxy.re.getClothAttrInfo(piece);
  const row = own && ClothingRefMgr.it.rowOf(piece);
  return row ? clothingAttributes(ClothingRefMgr.it.getClothingAttrRef(row.clothingAttrRefId, own.level)) : [];
};
const collectedValues = (suit: number): AttributeTriple[] =>
  DressProxy.re.isGetSuit(suit) ? clothingAttributes(ClothingSuitRefMgr.it.getAttrRef(suit)) : [];
const levelEffect = (suit: number, level: number): readonly AttributeTriple[] => {
  const group = ClothingSuitRefMgr.it.getClothingSuitRefById(suit)?.expLevelRefId ?? 0;
  return effectAttributes(ClothingSuitRefMgr.it.getLvRef(group, level));
};
const stageEffect = (suit: number, stage: number): readonly AttributeTriple[] =>
  effectAttributes(ClothingSuitRefMgr.it.getStageRef(suit, stage));

/** Calculates the attributes and income bonuses from clothes and suits, and which suits can be upgraded. */
export class DressSuitUtil {
  // Attributes from one suit: its level and stage (`Suit`), its completion (`Active`), and its pieces (`Parts`)

  static getLvProp(suit: number, level: number, withNext = false): AttributeListing {
    const now = levelEffect(suit, level);
    return [typesOf(now), [sumAttributes(now), ...(withNext ? [sumAttributes(levelEffect(suit, level + 1))] : [])]];
  }

  static getStageProp(suit: number, stage: number): AttributeListing {
    const effect = stageEffect(suit, stage);
    return [typesOf(effect), [sumAttributes(effect)]];
  }

  static getSuitProp(suit: number, level: number, stage: number): AttributeListing {
    const all = [...levelEffect(suit, level), ...stageEffect(suit, stage)];
    return [typesOf(all), [sumAttributes(all)]];
  }

  static getActiveProp(suit: number): AttributeListing {
    return [COLLECTED, [sumAttributes(collectedValues(suit))]];
  }

  static getPartsProp(suit: number): AttributeListing {
    const pieces = ClothingSuitRefMgr.it.getClothingSuitRefById(suit)?.clothingRefIds ?? [];
    return [VALUES, [sumAttributes(pieces.flatMap(pieceValues))]];
  }

  // Attributes from owned clothes (`Parts`), complete suits (`Active`), and levels and stages of suits (`Suit`)

  static getAllPartsProp(): AttributeListing {
    const owned = DressProxy.re.getAllClothAttrInfo();
    return [VALUES, [sumAttributes(owned.flatMap(({ clothingRefId }) => pieceValues(clothingRefId)))]];
  }

  static getAllActiveProp(): AttributeListing {
    return [COLLECTED, [sumAttributes(DressProxy.re.getMySuit().flatMap(({ refId }) => collectedValues(refId)))]];
  }

  static getAllSuitProp(): AttributeListing {
    const { it } = ClothingSuitRefMgr;
    const raised = DressProxy.re
      .getMySuit()
      .flatMap(({ refId, expLevelRefId }) =>
        suitGrowthAttributes(SuitProxy.re.getInfo(refId), it.getLvRefs(expLevelRefId), it.getStageRefs(refId)),
      );
    return [RAISED, [sumAttributes(raised)]];
  }

  /** Sum of the attributes that all owned clothes and suits add to each partner. */
  static getAllProp(): FightAttributionVO {
    const all = new FightAttributionVO();
    const { getAllPartsProp, getAllActiveProp, getAllSuitProp } = DressSuitUtil;
    for (const [, [set]] of [getAllPartsProp(), getAllActiveProp(), getAllSuitProp()]) all.addTo(set!);
    return all;
  }

  /**
   * Income bonuses from the skills of all owned suits, in ten-thousandths, by shop id. The bonus with the key 0 applies
   * to all shops.
   */
  static getSkillProp(): Dictionary<number> {
    const skills = new Dictionary<number>();
    for (const { refId } of DressProxy.re.getMySuit()) {
      for (const { building, ratio } of suitSkillsUpTo(
        ClothingSuitRefMgr.it.getStageRefs(refId),
        SuitProxy.re.getInfo(refId).stage,
      )) {
        skills.set(building, (skills.get(building) ?? 0) + ratio);
      }
    }
    return skills;
  }

  /** Total income bonus that suits add to a shop, in ten-thousandths. */
  static getIncomeRatio(building: number): number {
    const skills = DressSuitUtil.getSkillProp();
    return (skills.get(0) ?? 0) + (skills.get(building) ?? 0);
  }

  /** Formats attributes as texts. For a range such as `minAtk` to `maxAtk`, shows only the minimum. */
  static getPropDesc([types, [now, next]]: AttributeListing): AttributeTexts[] {
    return types
      .filter((type) => type !== maxAtk && type !== maxHp)
      .map((type) => {
        const { attrNum, tenThousand } = now!.getAttrVOByType(type);
        const then = next?.getAttrVOByType(type);
        const percent = (then?.tenThousand ?? tenThousand) !== 0 ? '%' : '';
        const value = `${attrNum !== 0 ? attrNum : tenThousand / 100}${percent}`;
        return [
          FightAttrUtil.type2ChineseName(type),
          `+${value}`,
          `+${then ? formatGain(then, { attrNum, tenThousand }) : ''}`,
        ] as const;
      });
  }

  // Available upgrades and rewards of suits

  static canLevelUp({ refId, expLevelRefId }: Suit): boolean {
    const { it } = ClothingSuitRefMgr;
    const { level, stage, curExp } = SuitProxy.re.getInfo(refId);
    const [now, next] = [it.getLvRef(expLevelRefId, level), it.getLvRef(expLevelRefId, level + 1)];
    const exp = SUIT_EXP_ITEMS.reduce(
      (sum, item) => sum + suitExpFromItem(item) * ItemUtils.getResItemNum(item),
      curExp,
    );
    const isLast = !now || now.expLevel === next?.expLevel;
    return !isLast && exp >= now.exp && level < it.getLvMax(expLevelRefId, stage);
  }

  static canStageUp({ refId }: Suit): boolean {
    const { it } = ClothingSuitRefMgr;
    const { stage } = SuitProxy.re.getInfo(refId);
    const [now, next] = [it.getStageRef(refId, stage), it.getStageRef(refId, stage + 1)];
    const [cost] = ItemUtils.design2itemList(now?.cost);
    return now?.stage !== next?.stage && cost !== undefined && cost.count > 0 && cost.getBagCount() >= cost.count;
  }

  /** Whether the player can claim the reward for completing the suit. Shown as a badge ("red point", RP). */
  static hasRP({ refId }: Suit): boolean {
    return DressProxy.re.getSuitInfo(refId)?.canReward ?? false;
  }

  /** Whether the player can upgrade the suit now. Shown as a badge ("red point", RP). */
  static hasRP1(suit: Suit): boolean {
    return DressProxy.re.isGetSuit(suit.refId) && (DressSuitUtil.canLevelUp(suit) || DressSuitUtil.canStageUp(suit));
  }
}

interface Amount {
  readonly attrNum: number;
  readonly tenThousand: number;
}

const formatGain = (next: Amount, now: Amount): string =>
  next.attrNum !== 0 ? StringUtil.brief(next.attrNum - now.attrNum) : `${(next.tenThousand - now.tenThousand) / 100}%`;
