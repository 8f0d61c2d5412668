import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingStarTheatrePastDialogUI } from '#ui/buildingStar/BuildingStarTheatrePastDialog';
import { BuildingStarProxy } from '../BuildingStarProxy';

/** List of past theatre seasons. Selecting a season shows its winners on the stage. */
export class BuildingStarTheatrePastDialog extends view(BuildingStarTheatrePastDialogUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.BuildingStarRankTopHistory], this.updateUI);
  }

  protected override onInitUI(): void {
    const { re } = BuildingStarProxy;
    this.ui.listPast.tapHandler = async ({ season }, cell) => {
      re.buildingStarRankTopHistoryVO.season = season;
      if (await submit(cell, () => re.sendBuildingStarRankTopHistoryReq(season))) this.destroy();
    };
    void re.sendBuildingStarRankTopHistoryReq();
  }

  protected override updateUI(): void {
    this.ui.listPast.array = BuildingStarProxy.re.buildingStarRankTopHistoryVO.getSeasonInfos();
  }
}
