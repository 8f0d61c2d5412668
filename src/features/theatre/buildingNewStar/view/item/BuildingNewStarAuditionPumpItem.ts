/*
 * Fills a list cell from a ranking entry, with the server name looked up by id and the role taken
 * from the entry's difficulty.
 */
import { longToNumber } from '#framework/util/longToNumber';
import { AccountManager } from '#platform/login/AccountManager';
import type { CmdBuildingStarNewRankPlayer } from '#protocol/net';
import { BuildingNewStarAuditionPumpItemUI } from '#ui/buildingNewStar/item/BuildingNewStarAuditionPumpItem';

/** List item for a player who won a role in the week's auditions. */
export class BuildingNewStarAuditionPumpItem extends BuildingNewStarAuditionPumpItemUI {
  /**
   * Each assignment sets all the fields again, so a cell that gets another player keeps nothing of
   * the previous one.
   */
  set dataSource(player: CmdBuildingStarNewRankPlayer) {
    this.labRank.text = `${player.rank}`;
    this.labPlayerName.text = player.playerName;
    this.labServerName.text = AccountManager.it.getServerNameById(player.serverId, 2);
    this.viewRole.setData(player.difficulty);
    this.labAuditionNum.text = `${longToNumber(player.score)}`;
  }
}
