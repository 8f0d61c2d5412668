import type { VehicleGarageItem } from '#features/partners/vehicle/view/item/VehicleGarageItem';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import type { CmdRankVehicleInfo } from '#protocol/net';
import { RankVehicleDialogUI } from '#ui/rank/RankVehicleDialog';

const MAX_VEHICLES = 3;

/** The best vehicles of a player in the vehicle ranking. */
export class RankVehicleDialog extends view(RankVehicleDialogUI, eOpenRefId.rank)<
  readonly [vehicles: readonly CmdRankVehicleInfo[]]
> {
  protected override onInitUI(): void {
    const { list } = this.ui;
    const best = [...this.args[0]].sort((a, b) => longToNumber(b.score) - longToNumber(a.score)).slice(0, MAX_VEHICLES);
    list.repeatX = Math.max(1, best.length);
    list.renderHandler = (cell: VehicleGarageItem, index: number) => cell.setRankData(best[index]!);
    list.array = best;
  }
}
