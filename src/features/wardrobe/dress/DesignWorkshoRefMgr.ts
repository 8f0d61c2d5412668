import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { directWorkshopMakeClothesRef, directWorkshopSuitUnlockRef } from './tables';

export type WorkshopSuit = RowOf<typeof directWorkshopSuitUnlockRef>;
export type WorkshopPiece = RowOf<typeof directWorkshopMakeClothesRef>;

const MakeRefs = refs(directWorkshopMakeClothesRef, { id: 'rowOf', by: { rowsOf: 'suitRefId' } });

/** Suits that the player can make in the design workshop, and their pieces in production order. */
export class DesignWorkshoRefMgr extends refs(directWorkshopSuitUnlockRef, {
  id: 'getSuitUnlockRef',
  all: 'getSuitUnlockRefs',
}) {
  static override get it(): DesignWorkshoRefMgr {
    return singleton(this);
  }

  getMakeClothesRef(refId: number): WorkshopPiece | null {
    return MakeRefs.it.rowOf(refId);
  }

  getMakeClothesRefs(suitRefId: number): WorkshopPiece[] {
    return [...MakeRefs.it.rowsOf(suitRefId)].sort((a, b) => a.order - b.order);
  }

  /** Returns the piece that the player must make before this piece. Undefined for the first piece of a suit. */
  getPreMakeParts(refId: number): WorkshopPiece | undefined {
    const row = this.getMakeClothesRef(refId);
    return row ? this.getMakeClothesRefs(row.suitRefId).find(({ order }) => order === row.order - 1) : undefined;
  }
}
