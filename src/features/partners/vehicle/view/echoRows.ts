import { sumAttributes } from '#features/partners/companion/attributeSets';
import { type AttributeTriple, lastTripleOfEachType } from '#features/partners/fight/AttributeRules';
import { shortAttributeName } from '#features/partners/fight/attributes';
import type { ListedAttribute } from '#kit/cell/AttributeRow';

type Effects = readonly (readonly AttributeTriple[])[];

const together = (effects: Effects) => sumAttributes(effects.flatMap(lastTripleOfEachType));

/** Lists the sum of echo bonuses (`effects`) by attribute. Further attributes that occur in `all` are listed as +0%. */
export function echoRows(effects: Effects, all = effects): ListedAttribute[] {
  const sum = together(effects);
  return together(all).lines.map(({ attrRefId }) => {
    const own = sum.getAttrVOByType(attrRefId);
    // Format percentages here, because `getShowValue` only does so for some attributes.
    const value = own.attrNum === 0 ? `${own.tenThousand / 100}%` : own.getShowValue();
    return { name: shortAttributeName(attrRefId), now: `+${value}` };
  });
}
