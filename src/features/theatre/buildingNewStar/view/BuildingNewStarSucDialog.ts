import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import type { CmdBuildingStarNewPkMatchRspMsg } from '#protocol/net';
import { BuildingNewStarSucDialogUI } from '#ui/buildingNewStar/BuildingNewStarSucDialog';
import { showMatchResult } from './showMatchResult';

/** Dialog after an audition match that the player won. */
export class BuildingNewStarSucDialog extends view(
  BuildingNewStarSucDialogUI,
  eOpenRefId.BuildingStar,
)<CmdBuildingStarNewPkMatchRspMsg> {
  protected override onInitUI(): void {
    const { rankChange } = this.args;
    showMatchResult(this.ui, this.args);
    // `rankChange` is positive if the player's rank got worse. That is possible despite the victory, because other
    // players earn ranking points, too.
    this.ui.lbRankMun.text = rankChange > 0 ? `-${rankChange}` : `${-rankChange}`;
    celebrate(this.ui);
  }
}
