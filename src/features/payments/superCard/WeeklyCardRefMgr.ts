import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { single } from '#framework/single';
import { weeklyCardRef } from './tables';

export type WeeklyCardRef = RowOf<typeof weeklyCardRef>;

export class WeeklyCardRefMgr extends refs(weeklyCardRef, { all: 'all' }) {
  static override get it(): WeeklyCardRefMgr {
    return single(this);
  }

  /** There is one. */
  getRef = (): WeeklyCardRef => this.all()[0]!;
}
