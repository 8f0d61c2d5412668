import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { newestFirst } from '#framework/util/newestFirst';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BuildingNewStarReportDialogUI } from '#ui/buildingNewStar/BuildingNewStarReportDialog';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';

/** Reports of the player's audition matches in this week, newest first. */
export class BuildingNewStarReportDialog extends view(BuildingNewStarReportDialogUI, eOpenRefId.BuildingStar) {
  /** The missing "t" is intentional: usage logs contain this spelling. */
  static override readonly NAME: string = 'BuildingNewStarReporDialog';

  protected override listens(): EventHandlers {
    return {
      [CmdCode.BuildingStarNewBattleReport]: ({ reports }) => {
        this.ui.listReport.array = newestFirst(reports, ({ time }) => time);
      },
    };
  }

  protected override onInitUI(): void {
    void BuildingStarNewProxy.re.sendBuildingStarNewBattleReport();
  }
}
