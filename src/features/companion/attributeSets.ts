import type { AttributeTriple, AttributeType } from '../fight/AttributeRules';
import { FightAttributionVO } from '../fight/FightAttributionVO';

/** Values without ratios, as partners' sums and attribute lists take them. */
export const setOf = (values: Iterable<AttributeTriple | readonly [AttributeType, number]>): FightAttributionVO =>
  FightAttributionVO.parseByArr([...values]);

/** The sum of several lists; what each of them says counts. */
export function sumOf(triples: readonly AttributeTriple[]): FightAttributionVO {
  const sum = new FightAttributionVO();
  for (const [type = 0, value = 0, ratio = 0] of triples) sum.addValueAndRatio(type as AttributeType, value, ratio);
  return sum;
}
