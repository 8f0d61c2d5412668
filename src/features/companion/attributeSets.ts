import type { AttributeTriple, AttributeType } from '../fight/AttributeRules';
import { FightAttributionVO } from '../fight/FightAttributionVO';
import { FightAttrUtil } from '../fight/FightAttrUtil';

/** Values without ratios, as partners' sums and attribute lists take them. */
export const setOf = (values: Iterable<AttributeTriple | readonly [AttributeType, number]>): FightAttributionVO =>
  FightAttributionVO.parseByArr([...values]);

/** The sum of several lists; what each of them says counts. */
export const sumOf = (triples: readonly AttributeTriple[]): FightAttributionVO =>
  FightAttributionVO.parse(FightAttrUtil.getAttributeAdd(triples));
