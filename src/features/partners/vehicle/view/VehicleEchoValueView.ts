import { view } from '#framework/view/view';
import type { CmdVehicleInfoVO } from '#protocol/net';
import { VehicleEchoValueViewUI } from '#ui/vehicle/VehicleEchoValueView';
import { VehicleInscriptionRefMgr } from '../VehicleRefs';
import * as rules from '../VehicleRules';
import { VehicleUtil } from '../VehicleUtil';
import { echoRows } from './echoRows';

/** Shows the total bonus of a vehicle's echo, which grows with the tier of its inscriptions. */
export class VehicleEchoValueView extends view(VehicleEchoValueViewUI)<{ readonly vo: CmdVehicleInfoVO }> {
  protected override updateUI(): void {
    const { ui } = this;
    const { vo } = this.args;
    VehicleUtil.putContainer(vo.itemRefId, ui.boxVehicle);
    const stages = VehicleInscriptionRefMgr.it.getListByVehicleId(vo.itemRefId) ?? [];
    const active = stages.filter((stage) => rules.isEchoActive(vo, stage));
    ui.list.array = echoRows(
      active.map(({ effect }) => effect),
      stages.map(({ effect }) => effect),
    );
    ui.btn.clickHandler = () => this.destroy();
  }
}
