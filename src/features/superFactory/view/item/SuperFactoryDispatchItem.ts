import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { SuperFactoryDispatchItemUI } from '#ui/superFactory/item/SuperFactoryDispatchItem';
import { FightUtil } from '../../../fight/FightUtil';
import { TalentProxy } from '../../../talent/TalentProxy';
import { TalentUtil } from '../../../talent/TalentUtil';

/** Somebody who can be sent to work. Stalls choose their partners with it, too. */
export class SuperFactoryDispatchItem extends SuperFactoryDispatchItemUI {
  override $varName = 'SuperFactoryDispatchItem';

  /** Who is chosen; said before each filling. */
  dispatchTalentRefId: readonly number[] = [];

  /** `isElsewhere`: the busy ones are not in a factory. Without a value her power is shown. */
  setData(id: number, busy: readonly number[], isElsewhere = false, desc = Language.y50, value?: number): void {
    const talent = TalentProxy.re.getTalentInfoVO(id);
    if (!talent) return;
    this.card.show(TalentUtil.cardOf(talent));
    this.labDesc.text = desc;
    this.labValue.text = MathUtil.brief(value ?? FightUtil.getTalentPower(id));
    this.boxReady.visible = this.dispatchTalentRefId.includes(id);
    this.boxProduction.visible = busy.includes(id) && !isElsewhere;
    this.boxBuilding.visible = busy.includes(id) && isElsewhere;
  }
}
