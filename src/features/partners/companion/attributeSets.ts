import type { AttributeTriple, AttributeType } from '#features/partners/fight/AttributeRules';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { FightAttrUtil } from '#features/partners/fight/FightAttrUtil';

/** Attribute set from triples. Of several triples of one type, only the last one counts. */
export const attributeSet = (
  values: Iterable<AttributeTriple | readonly [AttributeType, number]>,
): FightAttributionVO => FightAttributionVO.parseByArr([...values]);

/** Attribute set from triples. Triples of the same type are added up. */
export const sumAttributes = (triples: readonly AttributeTriple[]): FightAttributionVO =>
  FightAttributionVO.parse(FightAttrUtil.getAttributeAdd(triples));
