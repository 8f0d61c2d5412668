import { attributeSummary } from '#features/partners/companion/attributeLines';
import type { CompanionChoice, NamedOwner } from '#features/partners/companion/view/item/CompanionRow';
import type { AttributeType } from '#features/partners/fight/AttributeRules';
import { FightUtil } from '#features/partners/fight/FightUtil';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eAttributeType } from '#framework/enums/talents';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { VehicleSelectTalentViewUI } from '#ui/vehicle/VehicleSelectTalentView';
import { VehicleProxy } from '../VehicleProxy';
import { VehicleRefMgr } from '../VehicleRefs';

const { operate, minAtk, maxAtk, minHp, maxHp } = eAttributeType;
const SHOWN: readonly AttributeType[] = [operate, minAtk, maxAtk, minHp, maxHp];
const NO_PARTNER = 0;

/** Lets the player choose a partner for a vehicle. `chosen` gets 0 if the player opens the partner shop instead. */
export class VehicleSelectTalentView extends view(VehicleSelectTalentViewUI, eOpenRefId.vehicle)<
  readonly [chosen: (talent: number) => void]
> {
  private isAll = true;

  protected override onInitUI(): void {
    const { boxAll, imgShop } = this.ui;
    boxAll.bind({
      get: () => this.isAll,
      set: (isOn) => {
        this.isAll = isOn;
        this.updateUI();
      },
    });
    imgShop.clickHandler = () => {
      this.choose(NO_PARTNER);
      GetWayMgr.it.pushMediatorOfIdWithoutArgs(eGetWayType.TALENT_SHOP);
    };
  }

  protected override updateUI(): void {
    const rows = TalentProxy.re.talentInfoVOs
      .map((talent) => this.rowOf(talent))
      .filter(({ owner }) => this.isAll || owner !== null)
      .sort((a, b) => b.power - a.power);
    this.ui.listTalent.array = rows;
  }

  private rowOf({ talentRefId: id, ref, order, level }: TalentInfoVO): CompanionChoice<NamedOwner> {
    const vehicle = VehicleProxy.re.getVehicleInfoByTalentId(id);
    const kind = VehicleRefMgr.it.getVehicleRefById(vehicle?.itemRefId ?? 0);
    return {
      id,
      kind: id,
      name: ref.name,
      order,
      level,
      power: TalentProxy.re.getTalentPower(id),
      facts: attributeSummary(new Map(SHOWN.map((type) => [type, FightUtil.getTalentFightValue(id, type)]))),
      owner: kind && { order: kind.order, ref: kind },
      button: vehicle ? Language.p802 : Language.p803,
      choose: () => this.choose(id),
    };
  }

  private choose(talent: number): void {
    const [chosen] = this.args;
    this.destroy();
    chosen(talent);
  }
}
