import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import * as tables from './tables';

export type MonthlyCardRef = RowOf<typeof tables.monthlyCardRef>;
export type MonthlyCardPushRef = RowOf<typeof tables.monthlyCardPushRef>;

export const MonthlyCardRefMgr = refs(tables.monthlyCardRef, { id: 'getMonthlyCardRefById', all: 'getMonthlyCardRef' });
export const MonthlyCardPushRefMgr = refs(tables.monthlyCardPushRef, {
  id: 'getMonthlyCardPushRefById',
  all: 'getMonthlyCardPushRef',
});
