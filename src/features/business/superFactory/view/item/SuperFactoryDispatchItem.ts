import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { SuperFactoryDispatchItemUI } from '#ui/superFactory/item/SuperFactoryDispatchItem';

/** List item for a partner who can be chosen to work in a factory. */
export class SuperFactoryDispatchItem extends SuperFactoryDispatchItemUI {
  /** Ids of the chosen partners. Set this before calling `setData`. */
  dispatchTalentRefId: readonly number[] = [];

  setData(id: number, busy: readonly number[]): void {
    const talent = TalentProxy.re.getTalentInfoVO(id);
    if (!talent) return;
    this.card.show(TalentUtil.cardOf(talent));
    this.labDesc.text = Language.y50;
    this.labValue.text = MathUtil.brief(FightUtil.getTalentPower(id));
    this.boxReady.visible = this.dispatchTalentRefId.includes(id);
    this.boxProduction.visible = busy.includes(id);
  }
}
