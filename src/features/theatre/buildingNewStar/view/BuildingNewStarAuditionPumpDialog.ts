import { popupHiddenToday } from '#features/activities/activity/popupHiddenToday';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { AccountManager } from '#platform/login/AccountManager';
import type { CmdBuildingStarNewRankPlayer } from '#protocol/net';
import { BuildingNewStarAuditionPumpDialogUI } from '#ui/buildingNewStar/BuildingNewStarAuditionPumpDialog';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { BuildingStarNewRankRefMgr, BuildingStarNewTimeRefMgr } from '../BuildingStarNewRefs';
import { loadLineUpClothes } from './showOtherLineUp';

/** Popup with the winner of the week's auditions and all players who won a role. Opens at most once a day. */
export class BuildingNewStarAuditionPumpDialog extends view(
  BuildingNewStarAuditionPumpDialogUI,
  eOpenRefId.BuildingStar,
) {
  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = BuildingStarNewProxy;
    const last = BuildingStarNewRankRefMgr.it.getRankTotalNum();
    const players = re.getCmdBuildingStarNewRankPlayers();
    const style = re.getBuildingNewStarMainVO.getCurBuildingStarNewStyleRef();
    ui.btnRank.clickHandler = () => pushView(ui.btnRank, 'BuildingNewStarAuditionRank');
    ui.lblTitle.text = StringUtil.format(Language.m257, style?.scriptName ?? '');
    ui.labTime.text = BuildingStarNewTimeRefMgr.it.getActivityTime();
    ui.listRankItem.array = players.flatMap((player) => (player && player.rank <= last ? player : []));
    ui.boxHead.visible = ui.listRankItem.length > 0;
    this.showWinner(players[0]);
  }

  private showWinner(winner: CmdBuildingStarNewRankPlayer | undefined): void {
    const { ui } = this;
    for (const sign of [ui.imgShadow, ui.imgRankTips]) sign.visible = !winner;
    for (const sign of [ui.boxFemale, ui.imgName, ui.uiRole]) sign.visible = winner !== undefined;
    if (!winner) return;
    ui.labName.text = winner.playerName;
    ui.labServerName.text = AccountManager.it.getServerById(winner.serverId)?.getNameReplace() ?? '';
    ui.uiRole.setData(winner.difficulty);
    void ui.boxFemale.wear(loadLineUpClothes(winner.playerId));
  }

  override destroy(): void {
    super.destroy();
    void popupHiddenToday(Language.m123).set(true);
  }
}
