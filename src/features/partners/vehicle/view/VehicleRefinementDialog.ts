import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { type CmdVehicleInfoVO, CmdVehicleRefinementAttrType } from '#protocol/net';
import { VehicleRefinementDialogUI } from '#ui/vehicle/VehicleRefinementDialog';
import { VehicleProxy } from '../VehicleProxy';
import * as rules from '../VehicleRules';
import { VehicleUtil } from '../VehicleUtil';

const [RISE, FALL] = ['#57a74f', '#ea4d49'];
const { OPE, ATK, HP } = CmdVehicleRefinementAttrType;

/**
 * Asks whether to apply or reject the last refit result before the next draw replaces it. Opens only if the result is
 * at least as good as the vehicle's current refit.
 */
export class VehicleRefinementDialog extends view(VehicleRefinementDialogUI)<
  readonly [title: string, vehicle: CmdVehicleInfoVO, giveUp: () => void]
> {
  protected override updateUI(): void {
    const { ui } = this;
    const [title, vehicle, giveUp] = this.args;
    const { itemRefId: kind, level, uniqueId, refinementVO: now, refinementTemporaryVO: next } = vehicle;
    const change = (group: CmdVehicleRefinementAttrType): number =>
      rules.refitPercent(next, group) - rules.refitPercent(now, group);
    const power = VehicleUtil.getVehicleDifLevelPower(change(ATK), change(HP), kind, vehicle);
    const business =
      Math.floor(VehicleUtil.getNewMgr(rules.refitPercent(next, OPE), kind, level)) -
      Math.floor(VehicleUtil.getMgrByLv(kind, level, vehicle));
    ui.title.text = title;
    VehicleUtil.putContainer(kind, ui.boxVehicle);
    showChange(ui.lbPower, ui.powerImg, power, power > 0);
    showChange(ui.lbOpe, ui.opeImg, business, change(OPE) > 0);
    ui.btnCancel.clickHandler = () => {
      this.destroy();
      giveUp();
    };
    ui.btnConfirm.clickHandler = async () => {
      if (await submit(ui.btnConfirm, () => VehicleProxy.re.requestVehicleRefinementConfirm(uniqueId))) this.destroy();
    };
  }
}

function showChange(label: Label, arrow: Image, by: number, rises: boolean): void {
  label.text = rises ? `+${by}` : `${by}`;
  label.color = rises ? RISE : FALL;
  arrow.gray = !rises;
  arrow.rotation = rises ? 0 : 180;
}
