import type { AttributeTriple, AttributeType } from '#features/partners/fight/AttributeRules';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { FightAttrUtil } from '#features/partners/fight/FightAttrUtil';

/** Values without ratios, as partners' sums and attribute lists take them. */
export const setOf = (values: Iterable<AttributeTriple | readonly [AttributeType, number]>): FightAttributionVO =>
  FightAttributionVO.parseByArr([...values]);

/** The sum of several lists; what each of them says counts. */
export const sumOf = (triples: readonly AttributeTriple[]): FightAttributionVO =>
  FightAttributionVO.parse(FightAttrUtil.getAttributeAdd(triples));
