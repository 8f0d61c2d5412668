import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { weeklyCardRef } from './tables';

export type WeeklyCardRef = RowOf<typeof weeklyCardRef>;

export class WeeklyCardRefMgr extends refs(weeklyCardRef, { all: 'all' }) {
  static override get it(): WeeklyCardRefMgr {
    return singleton(this);
  }

  /** The table has a single row. */
  getRef = (): WeeklyCardRef => this.all()[0]!;
}
