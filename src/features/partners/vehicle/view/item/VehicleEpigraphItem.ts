import { getEchoOrderColor } from '#framework/enums/colours';
import { VehicleEpigraphItemUI } from '#ui/vehicle/item/VehicleEpigraphItem';
import type { InscriptionStep } from '../../VehicleRules';
import { VehicleUtil } from '../../VehicleUtil';

/** List cell for a part of a vehicle, with the level of the inscription on this part. */
export class VehicleEpigraphItem extends VehicleEpigraphItemUI {
  set dataSource(step: InscriptionStep) {
    const { partId, order, name } = step;
    this.itemImg.skin = VehicleUtil.getEpigraphTypeIcon(partId);
    this.imgBg.skin = VehicleUtil.getEpigraphOrderBg(order);
    this.lvTxt.text = name;
    this.lvTxt.color = getEchoOrderColor(order);
  }

  set selected(isOn: boolean) {
    this.selectImg.visible = isOn;
  }
}
