import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { PathUtil } from '#framework/util/PathUtil';
import { KFStallTalentItemUI } from '#ui/stall/kfItem/KFStallTalentItem';

/** Partner in a team that holds a stall, or an empty slot. */
export interface TeamSlot {
  /** Id of the partner. 0 for an empty slot, which shows a plus sign. */
  readonly id: number;
  /** Quality of the partner. If missing, looked up in the player's partners, then in the design tables. */
  readonly order?: number;
  /** Remaining health, from 0 to 1. Only set on the night market, where partners stay wounded after a fight. */
  readonly health?: number;
}

export class KFStallTalentItem extends KFStallTalentItemUI {
  set dataSource(seat: TeamSlot) {
    const { id, order, health } = seat;
    const quality =
      order || TalentProxy.re.getTalentInfoVO(id)?.order || TalentRefMgr.it.getTalentRefById(id)?.order || 0;
    const isOut = health === 0;
    this.imgSeat.skin = `ui/kit/item${id > 0 ? quality + 1 : 'Empty'}.png`;
    this.imgHead.skin = id > 0 ? PathUtil.getPaintingHeadBase(id) : '';
    this.imgHead.gray = isOut;
    this.imgAdd.visible = id <= 0;
    this.imgDead.visible = isOut;
    this.proHp.visible = health !== undefined && !isOut;
    this.proHp.value = health ?? 0;
  }
}
