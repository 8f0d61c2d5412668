import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { MathUtil } from '#framework/util/MathUtil';
import { SuperFactoryPlunderItemUI } from '#ui/superFactory/item/SuperFactoryPlunderItem';
import { SuperFactoryProxy } from '../../SuperFactoryProxy';

/** List item for a partner who can be chosen for a raid. Marks partners who have no raids left today. */
export class SuperFactoryPlunderItem extends SuperFactoryPlunderItemUI {
  /** Ids of the chosen partners. Set this before calling `setData`. */
  dispatchTalentRefId: readonly number[] = [];

  setData(id: number): void {
    const talent = TalentProxy.re.getTalentInfoVO(id);
    if (!talent) return;
    this.card.show(TalentUtil.cardOf(talent));
    this.labValue.text = MathUtil.brief(FightUtil.getTalentPower(id));
    this.boxReady.visible = this.dispatchTalentRefId.includes(id);
    this.boxBattle.visible = SuperFactoryProxy.re.raidsLeftOf(id) <= 0;
  }
}
