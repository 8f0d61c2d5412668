import { clock } from '#engine/Clock';
import { serverName } from '#features/contests/rank/serverName';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import {
  type CmdBuildingStarNewPKPlayer,
  CmdBuildingStarNewPKResult,
  type CmdBuildingStarNewPkMatchRspMsg,
} from '#protocol/net';
import { BuildingNewStarAuditionFightLoadingViewUI } from '#ui/buildingNewStar/BuildingNewStarAuditionFightLoadingView';

const SHOWN_MS = 1500;

/** Shows both players of an audition match for a moment, then the result. */
export class BuildingNewStarAuditionFightLoadingView extends view(
  BuildingNewStarAuditionFightLoadingViewUI,
  eOpenRefId.BuildingStar,
)<CmdBuildingStarNewPkMatchRspMsg> {
  private isResultShown = false;

  protected override onInitUI(): void {
    const { ui } = this;
    const { enemy, self } = this.args;
    if (self) this.show(ui.mine, ui.lblServer1, self, () => enemy && this.show(ui.theirs, ui.lblServer2, enemy));
    clock.once(SHOWN_MS, this, () => {
      this.showResult();
      this.destroy();
    });
  }

  private showResult(): void {
    if (this.isResultShown) return;
    this.isResultShown = true;
    const isWon = this.args.result === CmdBuildingStarNewPKResult.TYPE_PK_WIN;
    ViewMgr.it.push(isWon ? 'BuildingNewStarSucDialog' : 'BuildingNewStarLoseDialog', this.args);
  }

  /** Shows the result at once if the player closes the view early with the back key. */
  protected override onClose(): void {
    this.showResult();
  }

  private show(
    side: BuildingNewStarAuditionFightLoadingViewUI['mine'],
    server: BuildingNewStarAuditionFightLoadingViewUI['lblServer1'],
    player: CmdBuildingStarNewPKPlayer,
    dressed: (() => void) | null = null,
  ): void {
    server.text = serverName(player.serverId);
    side.lbName.text = player.playerName;
    side.lbScore.text = `${longToNumber(player.totalScore)}`;
    DressHelper.putModelWithClothes(side.boxFemale, player.clothingRefId, dressed, true);
  }
}
