import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import * as tables from './tables';

export type GlobalTalentCityRef = RowOf<typeof tables.globalTalentCityRef>;
export type GlobalTalentRef = RowOf<typeof tables.globalTalentRef>;
export type GlobalTalentLevelRef = RowOf<typeof tables.globalTalentLevelRef>;

export const GlobalTalentCityRefMgr = refs(tables.globalTalentCityRef, {
  id: 'getGlobalTalentCityRefById',
  all: 'getRefs',
});
export const GlobalTalentRefMgr = refs(tables.globalTalentRef, {
  id: 'getGlobalTalentRefById',
  all: 'getRefs',
  by: { getGlobalTalentRefByCity: 'cityRefId' },
});

export class GlobalTalentLevelRefMgr extends refs(tables.globalTalentLevelRef, {
  id: 'rowOf',
  all: 'getRefs',
  by: { levelsOf: 'talentRefId' },
}) {
  static override get it(): GlobalTalentLevelRefMgr {
    return singleton(this);
  }

  getGlobalTalentLevelRefById = (level: number, talent: number): GlobalTalentLevelRef | null =>
    this.rowOf(`${level}_${talent}`);
}
