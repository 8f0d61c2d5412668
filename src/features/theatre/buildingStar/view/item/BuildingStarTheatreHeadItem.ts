/*
 * Shows one winner's name, portrait and ranking, and reports taps through a callback. `setData`
 * swaps the callback along with the winner, while the selection frame is set separately from
 * outside.
 */
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { CmdBuildingStarTopImage } from '#protocol/net';
import { BuildingStarTheatreHeadItemUI } from '#ui/buildingStar/item/BuildingStarTheatreHeadItem';
import { rankingStyle } from '../../boards';

/** Portrait of a player who won a season ranking. A tap shows the winner on the stage. */
export class BuildingStarTheatreHeadItem extends BuildingStarTheatreHeadItemUI {
  private onSelect: (() => void) | null = null;

  constructor() {
    super();
    this.on('click', this, () => this.onSelect?.());
  }

  setData(image: CmdBuildingStarTopImage | undefined, onSelect: () => void): void {
    this.visible = image !== undefined;
    // Cleared together with the image, so that a head without a winner ignores taps and can't call
    // the callback of an earlier one.
    this.onSelect = image ? onSelect : null;
    if (!image) return;
    this.labName.text = image.playerName;
    this.imgHead.setData(image.playerPersonality);
    const { label, trophy } = rankingStyle(image.rankType);
    this.imgIcon.skin = trophy;
    this.labRank.text = StringUtil.format(Language.bestOf, label);
  }

  set setRadioSelect(on: boolean) {
    this.imgRadio.skin = `ui/kit/${on ? 'cardOn' : 'card'}.png`;
  }
}
