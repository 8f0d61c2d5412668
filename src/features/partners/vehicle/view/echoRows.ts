import { sumAttributes } from '#features/partners/companion/attributeSets';
import { type AttributeTriple, lastOfEachType } from '#features/partners/fight/AttributeRules';
import { shortAttributeName } from '#features/partners/fight/attributes';
import type { Attribute } from '#kit/cell/AttributeRow';

type Effects = readonly (readonly AttributeTriple[])[];

const together = (effects: Effects) => sumAttributes(effects.flatMap(lastOfEachType));

/** Rows with the total bonus of echo stages, one for each attribute that occurs in `all`. */
export function echoRows(effects: Effects, all = effects): Attribute[] {
  const sum = together(effects);
  return together(all).lines.map(({ attrRefId }) => {
    const own = sum.getAttrVOByType(attrRefId);
    // `getShowValue` formats a ratio only for some attributes.
    const value = own.attrNum === 0 ? `${own.tenThousand / 100}%` : own.getShowValue();
    return { name: shortAttributeName(attrRefId), now: `+${value}` };
  });
}
