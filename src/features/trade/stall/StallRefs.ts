import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import * as tables from './tables';

export type StallRef = RowOf<typeof tables.stallRef>;
export type StallTeamRef = RowOf<typeof tables.stallTeamRef>;
export type StallAreaRef = RowOf<typeof tables.stallAreaRef>;
export type KfStallRef = RowOf<typeof tables.kfStallRef>;
export type KfStallRewardRef = RowOf<typeof tables.kfStallRewardRef>;

export class StallRefMgr extends refs(tables.stallRef, {
  id: 'getStallRefById',
  all: 'getAllRefs',
  by: { ofArea: 'stallAreaRefId' },
}) {
  static override get it(): StallRefMgr {
    return singleton(this);
  }

  getStreet = (area: number, page: number): StallRef[] =>
    this.ofArea(area).filter(({ stallPage }) => stallPage === page);

  /** Numbers that identify the streets in an area: 1, 2, and so on. */
  getPages = (area: number): number[] => [...new Set(this.ofArea(area).map(({ stallPage }) => stallPage))];
}

export class StallTeamRefMgr extends refs(tables.stallTeamRef, { id: 'getStallTeamRefById', all: 'getAllRefs' }) {
  static override get it(): StallTeamRefMgr {
    return singleton(this);
  }

  getKeys = (): number[] => this.getAllRefs().map(({ stallTeamRefId }) => stallTeamRefId);
}

export const StallAreaRefMgr = refs(tables.stallAreaRef, { id: 'getStallAreaRefById', all: 'getAllRefs' });
/** Lookup of the night market's stalls in the design tables. */
export const KfStallRefMgr = refs(tables.kfStallRef, { id: 'getKfStallRefById', all: 'getAllRefs' });
/** Lookup of the income per minute at the stalls of the night market, in the design tables. */
export const KfStallRewardRefMgr = refs(tables.kfStallRewardRef, { by: { ofStall: 'stallRefId' } });
