import { single } from '#framework/single';
import { Dictionary, set2Arr } from '#framework/util/Dictionary';
import { refMgr } from '../refMgr';
import type { RowOf } from '../table';
import {
  activityCopyPriceRef,
  attrSrcParamRef,
  backgroundMusicRef,
  constantRef,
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
export type HolidayRef = RowOf<typeof holidayRef>;
export type PoolRef = RowOf<typeof poolRef>;
export type ActivityCopyPriceRef = RowOf<typeof activityCopyPriceRef>;

export class ConstantRefMgr extends refMgr(constantRef, 'getConstantRefById') {
  static get it(): ConstantRefMgr {
    return single(this);
  }
}

/** A code that the table lacks has an empty tip, which shows nothing. */
export class ResultCodeRefMgr extends refMgr(resultCodeRef, 'getResultCodeRefById', undefined, (_, code) => ({
  code: Number(code),
  isDisplay: 0,
  tip: '',
})) {
  static get it(): ResultCodeRefMgr {
    return single(this);
  }
}

export class SystemDescRefMgr extends refMgr(systemDescRef, 'getSystemDescRefById') {
  static get it(): SystemDescRefMgr {
    return single(this);
  }
}

export class PreDescRefMgr extends refMgr(preDescRef, 'getPreDescRefById') {
  static get it(): PreDescRefMgr {
    return single(this);
  }
}

export class FunctionOpenRefMgr extends refMgr(functionOpenRef, 'getFunctionOpenRefById', 'getFunctionOpenRefList') {
  static get it(): FunctionOpenRefMgr {
    return single(this);
  }

  getParFnId(id: number): number {
    return this.getFunctionOpenRefById(id)?.parentId ?? 0;
  }
}

export class GetAwayRefMgr extends refMgr(getAwayRef, 'getGetAwayRefById') {
  static get it(): GetAwayRefMgr {
    return single(this);
  }
}

export class BackgroundMusicRefMgr extends refMgr(backgroundMusicRef, 'getBackgroundMusicRefById') {
  static get it(): BackgroundMusicRefMgr {
    return single(this);
  }
}

export class PoolInfoRefMgr extends refMgr(poolInfoRef, 'getPoolInfoRefById', 'getAllRefs') {
  static get it(): PoolInfoRefMgr {
    return single(this);
  }
}

export class PoolRefMgr extends refMgr(poolRef, 'getPoolRefById', 'getAllRefs') {
  static get it(): PoolRefMgr {
    return single(this);
  }

  getPoolRefByStar(pool: number, star: number): PoolRef | null {
    return this.getAllRefs().find((row) => row.poolRefId === pool && row.star === star) ?? null;
  }
}

export class ActivityCopyPriceRefMgr extends refMgr(
  activityCopyPriceRef,
  'getActivityCopyPriceRefById',
  'getActivityCopyPriceRefList',
) {
  static get it(): ActivityCopyPriceRefMgr {
    return single(this);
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

  /** Beyond the end of the table the price stays. */
  getActivityCopyPriceRefOfTimeAndType(time: number, type: number): ActivityCopyPriceRef | null {
    return this.byTimeAndType.get(`${time}_${type}`) ?? this.last.get(type);
  }
}

export class AttrSrcParamRefMgr extends refMgr(attrSrcParamRef, 'getRefById', 'listRefs') {
  static get it(): AttrSrcParamRefMgr {
    return single(this);
  }

  private readonly refs = this.listRefs();

  /** The power sums ask often: always the same list. */
  getAllRefs(): readonly RowOf<typeof attrSrcParamRef>[] {
    return this.refs;
  }
}

export class HolidayRefMgr extends refMgr(holidayRef, 'getHolidayRefById', 'getHolidayRefList') {
  static get it(): HolidayRefMgr {
    return single(this);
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
