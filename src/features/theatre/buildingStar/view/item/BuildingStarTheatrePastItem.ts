import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { daysOf } from '#kit/activity/daysOf';
import type { CmdBuildingStarSeasonTopInfo } from '#protocol/net';
import { BuildingStarTheatrePastItemUI } from '#ui/buildingStar/item/BuildingStarTheatrePastItem';

/** A season that is over, and who won it. */
export class BuildingStarTheatrePastItem extends BuildingStarTheatrePastItemUI {
  set dataSource(past: CmdBuildingStarSeasonTopInfo) {
    this.labTitle.text = StringUtil.format(Language.x67, past.season);
    this.labTime.text = daysOf(longToNumber(past.openTime), longToNumber(past.closeTime), '-', 'yyyy.MM.dd');
    this.labWinners.text = [...new Set(past.images.map(({ playerName }) => playerName))].join(' · ');
  }
}
