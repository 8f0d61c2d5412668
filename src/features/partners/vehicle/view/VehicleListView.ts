import { attributeSummary } from '#features/partners/companion/attributeLines';
import { CompanionChooser } from '#features/partners/companion/view/CompanionChooser';
import type { CompanionChoice } from '#features/partners/companion/view/item/CompanionRow';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { view } from '#framework/view/view';
import type { CmdVehicleInfoVO } from '#protocol/net';
import { VehicleListViewUI } from '#ui/vehicle/VehicleListView';
import { VehicleProxy } from '../VehicleProxy';
import { VehicleRefMgr } from '../VehicleRefs';
import * as rules from '../VehicleRules';

function choiceOf(vehicle: CmdVehicleInfoVO): CompanionChoice {
  const { uniqueId, itemRefId: kind, level } = vehicle;
  const row = VehicleRefMgr.it.getVehicleRefById(kind);
  return {
    id: longToNumber(uniqueId),
    kind,
    level,
    name: row?.name ?? '',
    order: row?.order ?? 1,
    facts: attributeSummary(rules.attributes(kind, level, vehicle)),
    power: rules.power(kind, vehicle),
    owner: VehicleProxy.re.getVehicleOwner(uniqueId),
  };
}

export class VehicleListView extends view(VehicleListViewUI, eOpenRefId.vehicle, CompanionChooser) {
  protected readonly showsAll = { get: UserLocalStore.getVehicleSelect, set: UserLocalStore.setVehicleSelect };
  protected readonly ways = [eGetWayType.ACQUISITION];
  protected get words() {
    return { others: Language.languageVehicle.carriedByOthers, isHers: Language.p817 };
  }

  protected override onInitUI(): void {
    super.onInitUI();
    this.setGuideUI(CGuideUid.uid84, () => this.ui.list.getCell(0));
  }

  protected own(talent: number): CompanionChoice | null {
    const vehicle = VehicleProxy.re.getVehicleInfoByTalentId(talent);
    return vehicle && choiceOf(vehicle);
  }

  protected choices(all: boolean): CompanionChoice[] {
    const { re } = VehicleProxy;
    const vehicles = all ? re.getVehicleList(this.args[0]) : re.getUnclaimedVehicleList();
    return vehicles.map(choiceOf).sort((a, b) => b.power - a.power);
  }
}
