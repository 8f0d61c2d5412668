import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import type { CmdBuildingStarNewPkMatchRspMsg } from '#protocol/net';
import { BuildingNewStarSucDialogUI } from '#ui/buildingNewStar/BuildingNewStarSucDialog';
import { showMatchResult } from './showMatchResult';

/** Result of an audition match that the player won. */
export class BuildingNewStarSucDialog extends view(
  BuildingNewStarSucDialogUI,
  eOpenRefId.BuildingStar,
)<CmdBuildingStarNewPkMatchRspMsg> {
  protected override onInitUI(): void {
    const { rankChange } = this.args;
    showMatchResult(this.ui, this.args);
    // The rank can drop despite the victory if others gained more heat since the last match.
    this.ui.lbRankMun.text = rankChange > 0 ? `-${rankChange}` : `${-rankChange}`;
    celebrate(this.ui);
  }
}
