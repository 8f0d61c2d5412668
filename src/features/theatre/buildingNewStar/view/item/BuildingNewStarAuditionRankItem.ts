import { Language } from '#framework/Language';
import { showRankMedal } from '#kit/cell/showRankMedal';
import type { RankingRow } from '#kit/view/bindRankPage';
import { pushView } from '#kit/view/tap';
import { AccountManager } from '#platform/login/AccountManager';
import { BuildingNewStarAuditionRankItemUI } from '#ui/buildingNewStar/item/BuildingNewStarAuditionRankItem';

/** Row of the audition ranking. `score`: the player's points; for a vacant rank, the minimum for its role. */
export interface HeatRankRow extends RankingRow {
  readonly difficulty: number;
}

export class BuildingNewStarAuditionRankItem extends BuildingNewStarAuditionRankItemUI {
  set dataSource(row: HeatRankRow) {
    const { difficulty, name, personality, place, playerId = 0, score, serverId = 0 } = row;
    const isTaken = playerId > 0;
    showRankMedal(this, place, isTaken);
    this.viewRole.setData(difficulty);
    this.viewHead.visible = isTaken;
    this.viewHead.setData(personality);
    this.viewHead.leadTo(playerId, serverId);
    this.lblName.text = name;
    this.lblServer.text = isTaken ? AccountManager.it.getServerNameById(serverId, 2) : '';
    this.lblNeed.text = isTaken ? Language.x181 : Language.x182;
    this.lblHot.text = `${score}`;
    // Ranks without a player show the minimum score for the rank's role. Hide a minimum of 0.
    this.lblNeed.visible = this.lblHot.visible = isTaken || Number(score) > 0;
    this.imgLook.visible = isTaken;
    this.imgLook.clickHandler = () => pushView(this.imgLook, 'BuildingNewStarSchemeRankPreView', playerId);
  }

  set selected(on: boolean) {
    this.imgRow.skin = `ui/kit/${on ? 'cardOn' : 'row'}.png`;
  }
}
