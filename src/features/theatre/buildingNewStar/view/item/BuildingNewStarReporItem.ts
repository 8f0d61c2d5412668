import { colour } from '#assets/art/tokens';
import { serverName } from '#features/contests/rank/serverName';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import { CmdBuildingStarNewPKResult, type CmdBuildingStarNewReport } from '#protocol/net';
import { BuildingNewStarReporItemUI } from '#ui/buildingNewStar/item/BuildingNewStarReporItem';
import { BuildingStarNewRankRefMgr } from '../../BuildingStarNewRefs';
import { heatChangeLabel } from '../showMatchResult';

const { TYPE_PK_DRAW, TYPE_PK_LOST, TYPE_PK_WIN } = CmdBuildingStarNewPKResult;
const result = () =>
  ({
    [TYPE_PK_WIN]: [Language.x173, colour.good],
    [TYPE_PK_DRAW]: [Language.x175, colour.soft],
    [TYPE_PK_LOST]: [Language.x174, colour.bad],
  }) as const;

/** List item for an audition match report. The missing "t" is intentional: JSON files use this spelling. */
export class BuildingNewStarReporItem extends BuildingNewStarReporItemUI {
  set dataSource(report: CmdBuildingStarNewReport) {
    this.setData(report);
  }

  setData(report: CmdBuildingStarNewReport): void {
    const { changeHeat, difficulty, enemy, originHeat, pkResult, time, uniqueId } = report;
    [this.lblResult.text, this.lblResult.color] = result()[pkResult];
    this.lblHot.text = `${originHeat}`;
    this.lblHotAdd.text = heatChangeLabel(changeHeat);
    this.lblHotAdd.color = changeHeat >= 0 ? colour.good : colour.bad;
    this.lblRole.text = BuildingStarNewRankRefMgr.it.getDifficultyRef(difficulty)?.name ?? Language.x183;
    const { p45, p46, p182 } = Language;
    this.labTime.text = TimerUtils.timeFormat(longToNumber(time), `yyyy${p182}MM${p45}dd${p46} hh:mm:ss`);
    this.btnLook.clickHandler = () => pushView(this.btnLook, 'BuildingNewStarSchemePreView', uniqueId);
    if (!enemy) return;
    this.viewHead.setData(enemy.playerPersonality);
    this.viewHead.setVip(enemy.vipLevel);
    this.lblNane.text = enemy.playerName;
    this.lblServer.text = `[${serverName(enemy.serverId)}]`;
    this.lblTotalScore.text = `${longToNumber(enemy.totalScore)}`;
    this.lblScore.text = `${longToNumber(enemy.clothingScore)}`;
    this.lblAdd.text = `+${enemy.partnerPercent / 100}%`;
  }
}
