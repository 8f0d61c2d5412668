import { singleton } from '#framework/singleton';
import { Dictionary, set2Arr } from '#framework/util/Dictionary';
import { RefLoader } from '../RefLoader';
import { refs } from '../refs';
import type { RowOf } from '../table';
import {
  activityCopyPriceRef,
  attrSrcParamRef,
  backgroundMusicRef,
  constantRef,
  functionForeshowRef,
  functionOpenRef,
  getAwayRef,
  holidayRef,
  poolInfoRef,
  poolRef,
  preDescRef,
  resultCodeRef,
  systemDescRef,
} from './tables';

export type FunctionOpenRef = RowOf<typeof functionOpenRef>;
export type FunctionForeshowRef = RowOf<typeof functionForeshowRef>;
export type HolidayRef = RowOf<typeof holidayRef>;
export type PoolInfoRef = RowOf<typeof poolInfoRef>;
export type PoolRef = RowOf<typeof poolRef>;
export type ActivityCopyPriceRef = RowOf<typeof activityCopyPriceRef>;

export const ConstantRefMgr = refs(constantRef, { id: 'getConstantRefById' });

/** Messages for the result codes of the server. A code without a row has an empty message, which isn't shown. */
export const ResultCodeRefMgr = refs(resultCodeRef, {
  id: 'getResultCodeRefById',
  missing: (_, code) => ({
    code: Number(code),
    isDisplay: 0,
    tip: '',
  }),
});

export const SystemDescRefMgr = refs(systemDescRef, { id: 'getSystemDescRefById' });

export const PreDescRefMgr = refs(preDescRef, { id: 'getPreDescRefById' });

export class FunctionOpenRefMgr extends refs(functionOpenRef, {
  id: 'getFunctionOpenRefById',
  all: 'getFunctionOpenRefList',
}) {
  static override get it(): FunctionOpenRefMgr {
    return singleton(this);
  }

  private foreshows: readonly FunctionForeshowRef[] | undefined;

  getParFnId(id: number): number {
    return this.getFunctionOpenRefById(id)?.parentId ?? 0;
  }

  /** Game features that are announced before they unlock, in the order of the table. */
  getForeshowRefs(): readonly FunctionForeshowRef[] {
    this.foreshows ??= RefLoader.it.gain(functionForeshowRef);
    return this.foreshows;
  }
}

export const GetAwayRefMgr = refs(getAwayRef, { id: 'getGetAwayRefById' });

export const BackgroundMusicRefMgr = refs(backgroundMusicRef, { id: 'getBackgroundMusicRefById' });

export const PoolInfoRefMgr = refs(poolInfoRef, { id: 'getPoolInfoRefById', all: 'getAllRefs' });

export class PoolRefMgr extends refs(poolRef, { id: 'getPoolRefById', all: 'getAllRefs' }) {
  static override get it(): PoolRefMgr {
    return singleton(this);
  }

  getPoolRefByStar(pool: number, star: number): PoolRef | null {
    return this.getAllRefs().find((row) => row.poolRefId === pool && row.star === star) ?? null;
  }
}

export class ActivityCopyPriceRefMgr extends refs(activityCopyPriceRef, {
  id: 'getActivityCopyPriceRefById',
  all: 'getActivityCopyPriceRefList',
}) {
  static override get it(): ActivityCopyPriceRefMgr {
    return singleton(this);
  }

  private readonly byTimeAndType = Dictionary.create<ActivityCopyPriceRef>();
  private readonly last = Dictionary.create<ActivityCopyPriceRef>();

  constructor() {
    super();
    for (const row of this.getActivityCopyPriceRefList()) {
      this.byTimeAndType.set(`${row.time}_${row.type}`, row);
      if (row.time > (this.last.get(row.type)?.time ?? 0)) this.last.set(row.type, row);
    }
  }

  /** Price of purchase number `time`, from 1. The last price in the table applies to all later purchases. */
  getActivityCopyPriceRefOfTimeAndType(time: number, type: number): ActivityCopyPriceRef | null {
    return this.byTimeAndType.get(`${time}_${type}`) ?? this.last.get(type);
  }
}

export class AttrSrcParamRefMgr extends refs(attrSrcParamRef, { id: 'getRefById', all: 'listRefs' }) {
  static override get it(): AttrSrcParamRefMgr {
    return singleton(this);
  }

  private readonly refs = this.listRefs();

  /** Returns all rows without copying them, unlike `listRefs`. */
  getAllRefs(): readonly RowOf<typeof attrSrcParamRef>[] {
    return this.refs;
  }
}

export class HolidayRefMgr extends refs(holidayRef, { id: 'getHolidayRefById', all: 'getHolidayRefList' }) {
  static override get it(): HolidayRefMgr {
    return singleton(this);
  }

  private readonly byType = Dictionary.create<HolidayRef[]>();

  constructor() {
    super();
    for (const row of this.getHolidayRefList()) set2Arr(this.byType, row.type, row);
  }

  getHolidayRefsByType(type: number): readonly HolidayRef[] | null {
    return this.byType.get(type);
  }
}
