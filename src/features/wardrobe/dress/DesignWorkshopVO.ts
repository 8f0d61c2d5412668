import { ItemUtils } from '#data/item/ItemUtils';
import type { CmdDesignWorkShopSuitInfo } from '#protocol/net';
import { DesignWorkshoRefMgr } from './DesignWorkshoRefMgr';

/** The player's progress in making a suit in the design workshop. */
export class DesignWorkshopVO {
  suitRefId = 0;
  unlock = false;
  makeRefIds: readonly number[] = [];

  setData({ suitRefId, unlock, makeRefIds }: CmdDesignWorkShopSuitInfo): void {
    Object.assign(this, { suitRefId, unlock, makeRefIds });
  }

  isAlreadyMake(refId: number): boolean {
    return this.makeRefIds.includes(refId);
  }

  /** Whether the piece is already made or can be made next. */
  isUnlock(refId: number): boolean {
    const before = DesignWorkshoRefMgr.it.getPreMakeParts(refId);
    return this.isAlreadyMake(refId) || !before || this.isAlreadyMake(before.refId);
  }

  isCanMake(refId: number): boolean {
    return this.isUnlock(refId) && ItemUtils.isCostEnough(DesignWorkshoRefMgr.it.getMakeClothesRef(refId)?.cost);
  }
}
