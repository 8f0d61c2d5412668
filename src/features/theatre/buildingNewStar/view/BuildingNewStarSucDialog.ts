import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import type { CmdBuildingStarNewPkMatchRspMsg } from '#protocol/net';
import { BuildingNewStarSucDialogUI } from '#ui/buildingNewStar/BuildingNewStarSucDialog';
import { showMatch } from './showMatch';

/** She won a match. */
export class BuildingNewStarSucDialog extends view(
  BuildingNewStarSucDialogUI,
  eOpenRefId.BuildingStar,
)<CmdBuildingStarNewPkMatchRspMsg> {
  protected override onInitUI(): void {
    const { rankChange } = this.args;
    showMatch(this.ui, this.args);
    // Others may have won meanwhile.
    this.ui.lbRankMun.text = rankChange > 0 ? `-${rankChange}` : `${-rankChange}`;
    celebrate(this.ui);
  }
}
