/*
 * Turns one past season's record into three texts: title, dates and winners.
 */
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { CmdBuildingStarSeasonTopInfo } from '#protocol/net';
import { BuildingStarTheatrePastItemUI } from '#ui/buildingStar/item/BuildingStarTheatrePastItem';
import { formatSeasonDates } from '../formatSeasonDates';

/** Past theatre season with its dates and winners. */
export class BuildingStarTheatrePastItem extends BuildingStarTheatrePastItemUI {
  set dataSource(past: CmdBuildingStarSeasonTopInfo) {
    this.labTitle.text = StringUtil.format(Language.x67, past.season);
    this.labTime.text = formatSeasonDates(past.openTime, past.closeTime);
    // A player who leads several rankings is named once. The set keeps the order of first
    // appearance, so A, B, A becomes "A · B".
    this.labWinners.text = [...new Set(past.images.map(({ playerName }) => playerName))].join(' · ');
  }
}
