import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import * as tables from './tables';

export type ZodiacRef = RowOf<typeof tables.zodiacRef>;
export type ZodiacCountryRef = RowOf<typeof tables.zodiacCountryRef>;
export type ZodiacPointRef = RowOf<typeof tables.zodiacPointRef>;
export type ZodiacPointEffectRef = RowOf<typeof tables.zodiacPointEffectRef>;

export const ZodiacRefMgr = refs(tables.zodiacRef, { id: 'getRefById', all: 'getAllRefs' });
export const ZodiacCountryRefMgr = refs(tables.zodiacCountryRef, { id: 'getRefById', all: 'getAllRefs' });
export const ZodiacPointRefMgr = refs(tables.zodiacPointRef, { id: 'getRefByKey', by: { pointsOf: 'refId' } });
export const ZodiacPointEffectRefMgr = refs(tables.zodiacPointEffectRef, { id: 'getRefByKey' });
