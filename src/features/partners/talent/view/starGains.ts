import { type AttributeTriple, sumTriples } from '#features/partners/fight/AttributeRules';
import { eAttributeType as type } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import type { ListedAttribute } from '#kit/cell/AttributeRow';

/** Lists the bonuses of a partner's stars, such as "+2%". With `showZero`, also lists attributes without a bonus. */
export function starGains(effects: readonly AttributeTriple[], showZero = false): ListedAttribute[] {
  const rows: readonly (readonly [name: string, least: type, most: type])[] = [
    [Language.p144, type.operate, type.operate],
    [Language.p145, type.minHp, type.maxHp],
    [Language.p146, type.minAtk, type.maxAtk],
  ];
  return rows.flatMap(([name, least, most]) => {
    const [from, to] = [sumTriples(effects, least), sumTriples(effects, most)];
    if (to.attrNum === 0 && to.tenThousand > 0) return { name, now: `+${to.tenThousand / 100}%` };
    if (to.attrNum === 0 && !showZero) return [];
    return { name, now: least === most ? to.attrNum : `${from.attrNum}-${to.attrNum}` };
  });
}
