import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { SilkRoadTalentItemUI } from '#ui/silkRoad/item/SilkRoadTalentItem';

/** Slot for the partner who is sent on an errand. */
export class SilkRoadTalentItem extends SilkRoadTalentItemUI {
  /** Shows the partner with this id. The id 0 empties the slot. */
  setData(partner: number): void {
    const talent = TalentProxy.re.getTalentInfoVO(partner);
    this.boxEmpty.visible = !talent;
    this.card.visible = !!talent;
    if (talent) this.card.show(TalentUtil.cardOf(talent));
  }
}
