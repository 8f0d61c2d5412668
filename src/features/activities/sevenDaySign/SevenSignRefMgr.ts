import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { sevenSignRef } from './tables';

export type SevenSignRef = RowOf<typeof sevenSignRef>;

/** Gifts of the seven-day sign-in, in the order of the days. */
export const SevenSignRefMgr = refs(sevenSignRef, { id: 'getSevenSignRefById', all: 'sevenSignRefDict' });
