import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { SilkRoadTalentItemUI } from '#ui/silkRoad/item/SilkRoadTalentItem';

/** The place of the partner who is sent. */
export class SilkRoadTalentItem extends SilkRoadTalentItemUI {
  /** 0 is nobody. */
  setData(partner: number): void {
    const talent = TalentProxy.re.getTalentInfoVO(partner);
    this.boxEmpty.visible = !talent;
    this.card.visible = !!talent;
    if (talent) this.card.show(TalentUtil.cardOf(talent));
  }
}
