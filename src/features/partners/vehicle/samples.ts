import { VehicleDetailViewType } from '#framework/enums/vehicles';
import type { CmdVehicleInfoVO } from '#protocol/net';
import { VehicleProxy } from './VehicleProxy';
import { type VehicleRef, VehicleRefMgr } from './VehicleRefs';

const BARGE = 212043;

const refit = (...values: readonly number[]) => values.map((value, i) => ({ attr: i + 1, value, lock: i === 0 }));

/** Sample vehicle with refits and inscriptions. */
const barge = (): CmdVehicleInfoVO => ({
  uniqueId: 1,
  itemRefId: BARGE,
  level: 60,
  talentRefId: 101,
  skillRefIds: [],
  refinementVO: refit(24, 61, 12),
  refinementTemporaryVO: refit(24, 88, 9),
  inscriptions: [1, 2, 3, 4].map((partId) => ({ partId, refId: 40_003 + 100 * partId + (partId % 2) })),
  inscriptionEffectLevel: 0,
});
const own = (): CmdVehicleInfoVO => VehicleProxy.re.getCanInscriptionVehicleList()[0] ?? barge();
const rowOf = ({ itemRefId }: CmdVehicleInfoVO): VehicleRef => VehicleRefMgr.it.getVehicleRefById(itemRefId)!;

export const sampleViewArguments = {
  VehicleListView: () => [101, () => {}],
  VehicleSelectTalentView: () => [() => {}],
  VehicleQuickProduceView: () => [() => {}],
  VehicleDetailView: () => [VehicleDetailViewType.ENHANCE, rowOf(own()), own()],
  'VehicleDetailView:kind': () => [VehicleDetailViewType.INFO, rowOf(barge())],
  VehicleRefitView: () => [rowOf(own()), own()],
  'VehicleRefitView:drawn': () => [rowOf(barge()), barge()],
  VehicleRefinementDialog: () => ['', barge(), () => {}],
  VehicleEpigraphView: () => [VehicleDetailViewType.ENHANCE, rowOf(own()), own()],
  VehicleEchoView: () => ({ vo: own() }),
  VehicleEchoValueView: () => ({ vo: own() }),
};
