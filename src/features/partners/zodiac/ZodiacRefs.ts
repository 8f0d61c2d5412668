import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import * as tables from './tables';

export type ZodiacRef = RowOf<typeof tables.zodiacRef>;
export type ZodiacCountryRef = RowOf<typeof tables.zodiacCountryRef>;
export type ZodiacPointRef = RowOf<typeof tables.zodiacPointRef>;
export type ZodiacPointEffectRef = RowOf<typeof tables.zodiacPointEffectRef>;

export const ZodiacRefMgr = refs(tables.zodiacRef, { id: 'getRefById', all: 'getAllRefs' });
/** Design table with the zodiac's constellations, one for each sign and country. */
export const ZodiacCountryRefMgr = refs(tables.zodiacCountryRef, { id: 'getRefById', all: 'getAllRefs' });
/** Design table with the stars of each constellation in the zodiac. */
export const ZodiacPointRefMgr = refs(tables.zodiacPointRef, { id: 'getRefByKey', by: { pointsOf: 'refId' } });
/** Design table with the bonus of a zodiac star at each level, and the price of the next level. */
export const ZodiacPointEffectRefMgr = refs(tables.zodiacPointEffectRef, { id: 'getRefByKey' });
