import { sumOf } from '#features/partners/companion/attributeSets';
import { type AttributeTriple, lastOfEach } from '#features/partners/fight/AttributeRules';
import { shortNameOf } from '#features/partners/fight/attributes';
import type { Attribute } from '#kit/cell/AttributeRow';

type Effects = readonly (readonly AttributeTriple[])[];

const together = (effects: Effects) => sumOf(effects.flatMap(lastOfEach));

/** What stages give, a line for each attribute that any of `all` knows. */
export function echoRows(effects: Effects, all = effects): Attribute[] {
  const sum = together(effects);
  return together(all).lines.map(({ attrRefId }) => {
    const own = sum.getAttrVOByType(attrRefId);
    // Only of some attributes a ratio is their own value.
    const value = own.attrNum === 0 ? `${own.tenThousand / 100}%` : own.getShowValue();
    return { name: shortNameOf(attrRefId), now: `+${value}` };
  });
}
