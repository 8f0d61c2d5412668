import { colour } from '#assets/art/tokens';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdBuildingStarNewPKPlayer } from '#protocol/net';
import { BuildingNewStarMatchSideSubUI } from '#ui/buildingNewStar/sub/BuildingNewStarMatchSideSub';

/** One of the two who met in a match, and what she brought. */
export class BuildingNewStarMatchSideSub extends BuildingNewStarMatchSideSubUI {
  show(player: CmdBuildingStarNewPKPlayer): void {
    this.head.setData(player.playerPersonality);
    this.head.setVip(player.vipLevel);
    this.lbName.text = player.playerName;
    this.lbRank.text = player.rank > 0 ? `${player.rank}` : Language.p174;
    this.lbTotalScore.text = `${longToNumber(player.totalScore)}`;
    this.lbScore.text = `${longToNumber(player.clothingScore)}`;
    this.lbAdd.text = `+${player.partnerPercent / 100}%`;
  }

  /** Who lost has nothing to be proud of. */
  fade(): void {
    for (const figure of [this.lbTotalScore, this.lbScore, this.lbAdd]) figure.color = colour.hint;
  }

  /** How it ended for her. */
  mark(skin: string): void {
    this.imgMark.visible = true;
    this.imgMark.skin = skin;
  }
}
