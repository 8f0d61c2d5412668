import type { AttributeTriple, AttributeType } from '#features/partners/fight/AttributeRules';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { FightAttrUtil } from '#features/partners/fight/FightAttrUtil';

/** Creates an attribute set from triples of type, value and ratio. Only the last triple of each type counts. */
export const attributeSet = (
  values: Iterable<AttributeTriple | readonly [AttributeType, number]>,
): FightAttributionVO => FightAttributionVO.parseByArr([...values]);

/** Creates an attribute set from triples of type, value and ratio. Adds up triples of the same type. */
export const sumAttributes = (triples: readonly AttributeTriple[]): FightAttributionVO =>
  FightAttributionVO.parse(FightAttrUtil.getAttributeAdd(triples));
