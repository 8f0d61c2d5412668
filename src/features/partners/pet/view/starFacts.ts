import { attributeIcon } from '#features/partners/companion/attributeLines';
import type { AttributeType } from '#features/partners/fight/AttributeRules';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { Language } from '#framework/Language';
import type { IconAttribute } from '#kit/cell/FactCard';
import { type PetRef, PetStarRefMgr } from '../PetRefs';
import { PetUtil } from '../PetUtil';

/**
 * Bonus to one of a pet's attributes with the current number of stars (`now`) and with one more star (`next`), as text.
 */
interface StarStep {
  readonly type: number;
  readonly name: string;
  readonly now: string;
  readonly next: string;
  readonly gain: string;
}

/** Lists a pet's attribute bonuses with `star` stars (`now`) and one more (`next`). Percentages have separate rows. */
export function compareStarBonuses({ refId, attrId }: PetRef, star: number): StarStep[] {
  const from = PetStarRefMgr.it.getPetStarRef(refId, star);
  const to = PetStarRefMgr.it.getPetStarRef(refId, star + 1);
  if (!from) return [];
  const now = FightAttributionVO.parseByArr(from.effect);
  const next = to ? FightAttributionVO.parseByArr(to.effect) : now;
  return attrId.flatMap((id) => {
    const type = id as AttributeType;
    const [one, other] = [now.getAttrVOByType(type), next.getAttrVOByType(type)];
    return [false, true]
      .filter((asRatio) => (asRatio ? other.tenThousand : other.attrNum) !== 0)
      .map((asRatio) => ({
        type,
        name: PetUtil.getPetAttrChineseName(type) + (asRatio ? Language.t46 : Language.t45),
        now: PetUtil.getPetAttrShowStr(one, asRatio),
        next: PetUtil.getPetAttrShowStr(other, asRatio),
        gain: to ? PetUtil.getPetNextAddAttrShowStr(one, other, asRatio) : '',
      }));
  });
}

/** Cards with a pet's attribute bonuses from `star` stars, and the gain from one more star. */
export const starFacts = (pet: PetRef, star: number): IconAttribute[] =>
  compareStarBonuses(pet, star).map(({ name, type, now, gain }) => ({
    name,
    icon: attributeIcon(type),
    value: now,
    gain,
  }));
