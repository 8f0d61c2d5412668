import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdRankType } from '#protocol/net';
import { BuildingStarTheatrePumpDialogUI } from '#ui/buildingStar/BuildingStarTheatrePumpDialog';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { formatSeasonDates } from './formatSeasonDates';
import { showWinners } from './showWinners';

/** Announces the winners of the theatre season that has just ended. */
export class BuildingStarTheatrePumpDialog extends view(BuildingStarTheatrePumpDialogUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.BuildingStarRankEndBc], this.updateUI);
  }

  protected override updateUI(): void {
    const { buildingStarMainVO: season, buildingStarRankTopHistoryVO: history } = BuildingStarProxy.re;
    const { buildingStarFinishCount, buildingStarScore } = CmdRankType;
    this.ui.labTime.text = formatSeasonDates(season.startTime, season.endTime);
    showWinners(this.ui, [history.getTop1Info(buildingStarFinishCount), history.getTop1Info(buildingStarScore)]);
  }
}
