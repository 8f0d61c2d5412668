import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdBuildingStarNewTopHistory } from '#protocol/net';
import { BuildingNewStarTheatrePastItemUI } from '#ui/buildingNewStar/item/BuildingNewStarTheatrePastItem';

/** List item for the auditions of a past week, with the name of the play and the dates. */
export class BuildingNewStarTheatrePastItem extends BuildingNewStarTheatrePastItemUI {
  set dataSource(info: CmdBuildingStarNewTopHistory) {
    this.labName.text = info.playName;
    this.labTime.text = TimerUtils.period(longToNumber(info.openTime), longToNumber(info.closeTime));
  }
}
