import { VehicleDetailViewType } from '#framework/enums/vehicles';
import { VehicleProxy } from './VehicleProxy';
import { VehicleRefMgr } from './VehicleRefs';

const BARGE = 212043;

export const samples = {
  VehicleListView: () => [101, () => {}],
  VehicleDetailView: () => {
    const [vehicle] = VehicleProxy.re.getAllVehicle();
    const row = VehicleRefMgr.it.getVehicleRefById(vehicle?.itemRefId ?? BARGE);
    return vehicle ? [VehicleDetailViewType.ENHANCE, row, vehicle] : [VehicleDetailViewType.INFO, row];
  },
};
