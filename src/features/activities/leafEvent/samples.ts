import { ItemVO } from '#data/item/ItemVO';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { createLeafEvent, type LeafEvent } from '#features/business/building/LeafEvent';

const event = (eventRefId: number): LeafEvent =>
  createLeafEvent({ eventRefId }, BuildingProxy.re.sendBuildingRandomEventComplete)!;

export const sampleViewArguments = {
  ShopManagementDialog: (): readonly [LeafEvent] => [event(101)],
  ShopTalentDialog: (): readonly [LeafEvent] => [event(201)],
  TalentThankDialog: (): readonly [LeafEvent, ItemVO[], boolean] => [
    event(301),
    [new ItemVO(100009, 10), new ItemVO(100001, 8000), new ItemVO(200306, 3)],
    false,
  ],
};
