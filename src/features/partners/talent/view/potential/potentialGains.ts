import type { List } from '#engine/ui/List';
import { attributeGroup, attributeTypes, sumTriples } from '#features/partners/fight/AttributeRules';
import { fullAttributeName } from '#features/partners/fight/attributes';
import type { Attribute } from '#kit/cell/AttributeRow';
import * as strength from '../../StrengthRules';

const ROWS = 3;
const CLOSER = -18;

/** Fills a list that has two columns. If there are more than three rows, they move closer together. */
export function showPotentialGains(list: List, gains: readonly Attribute[]): void {
  list.spaceY = gains.length > 2 * ROWS ? CLOSER : 0;
  list.array = gains;
}

/** Bonuses of the star maps with `level` lit points, and with `next`. Leaves out attributes that no point raises. */
export function potentialGains(level: number, next = level): Attribute[] {
  const [whole, now, later] = [Number.POSITIVE_INFINITY, level, next].map((proficiencyLevel) =>
    strength.potentialEffects({ proficiencyLevel }),
  );
  return attributeTypes
    .filter((type) => whole!.some(([of]) => of === type))
    .map((type) => {
      const text = createFormatter(type, sumTriples(whole!, type));
      return { name: fullAttributeName(type), now: text(sumTriples(now!, type)), next: text(sumTriples(later!, type)) };
    });
}

type Amount = ReturnType<typeof sumTriples>;

/**
 * Creates a function that formats values, ratios or both, depending on the sum of all points. This way, bonuses that
 * are still 0 have the right format, too.
 */
function createFormatter(type: number, whole: Amount): (amount: Amount) => string {
  const hasValue = whole.attrNum !== 0 && attributeGroup(type) !== 'ratio';
  const hasRatio = whole.tenThousand !== 0 || !hasValue;
  return ({ attrNum, tenThousand }) =>
    [...(hasValue ? [attrNum] : []), ...(hasRatio ? [`${tenThousand / 100}%`] : [])].join(', ');
}
