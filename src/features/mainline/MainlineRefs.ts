import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { single } from '#framework/single';
import { stageRef } from './tables';

export class StageRefMgr extends refs(stageRef, { id: 'getStageRefById', all: 'getAllRefs' }) {
  static override get it(): StageRefMgr {
    return single(this);
  }

  /** The level after which this one comes. */
  getStageRefByNextId(id: number): RowOf<typeof stageRef> | null {
    return this.getAllRefs().find(({ nextStageRefId }) => nextStageRefId === id) ?? null;
  }
}
