/*
 * Fills a list row with the name of a past play and its first and last day, written like
 * "2026.12.24-2027.01.05".
 */
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdBuildingStarNewTopHistory } from '#protocol/net';
import { BuildingNewStarTheatrePastItemUI } from '#ui/buildingNewStar/item/BuildingNewStarTheatrePastItem';
import { daysText } from '../weekDays';

export class BuildingNewStarTheatrePastItem extends BuildingNewStarTheatrePastItemUI {
  override $varName = 'BuildingNewStarTheatrePastItem';

  set dataSource(info: CmdBuildingStarNewTopHistory | undefined) {
    // Without an entry the labels keep their earlier text.
    if (!info) return;
    this.labName.text = info.playName;
    this.labTime.text = daysText(longToNumber(info.openTime), longToNumber(info.closeTime));
  }
}
