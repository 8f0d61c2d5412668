import { RPBaseCtrl } from '#data/redpoint/RPBaseCtrl';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';

/** Matters wait for the owner of the shops. */
class LeafEventCtrl extends RPBaseCtrl {
  private isWaiting = false;
  private readonly events = this.checker(eOpenRefId.boxEvent, () => {
    this.toggle(this.isWaiting, RPPathMgr.p2(RPPathMgr.fnId(EFnId.industry), EFnId.LEAF_EVENTS));
  });

  checkLeafEvent(isWaiting: boolean): void {
    this.isWaiting = isWaiting;
    this.events.check();
  }
}

export const leafEventCtrl = new LeafEventCtrl();
