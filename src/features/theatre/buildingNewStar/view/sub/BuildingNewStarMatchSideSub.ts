import { colour } from '#assets/art/tokens';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdBuildingStarNewPKPlayer } from '#protocol/net';
import { BuildingNewStarMatchSideSubUI } from '#ui/buildingNewStar/sub/BuildingNewStarMatchSideSub';

/** Part of the match result dialog that shows the rank and scores of one of the two players. */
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

  /** Greys out the scores of the player who lost. */
  fade(): void {
    for (const figure of [this.lbTotalScore, this.lbScore, this.lbAdd]) figure.color = colour.hint;
  }

  /** Shows an image for the player's result, such as "won" or "lost". */
  mark(skin: string): void {
    this.imgMark.visible = true;
    this.imgMark.skin = skin;
  }
}
