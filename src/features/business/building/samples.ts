import { BuildingProxy } from './BuildingProxy';
import { BuildingRandomEventInfoVO } from './BuildingRandomEventInfoVO';
import { createLeafEvent } from './LeafEvent';

export const sampleViewArguments = {
  BuildingBuildlDialog: () => [3],
  BuildingBuySucDialog: () => [1],
  BuildingExtensionDialog: () => [1],
  BuildingExtensionSucDialog: () => [1, 1, 600],
  BuildingProfitDetailsDialog: () => [1],
  IndustryUnlockTips: () => 2,
  ShopManagementSubDialog: () => [
    createLeafEvent({ eventRefId: 102 }, BuildingProxy.re.sendBuildingRandomEventComplete),
    true,
    1,
    [{ itemRefId: 100001, count: 2000 }],
  ],
  ShopPromoteDialog: () => [new BuildingRandomEventInfoVO().setBuildingRandomEventInfoVO({ eventRefId: 401 })],
};
