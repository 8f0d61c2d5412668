import { RPMgr } from '#data/redpoint/RPMgr';
import { Markup } from '#engine/text/markup';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { BuildingStarMainName as Door, BuildingStarTheatreMain as Place } from '#framework/enums/troupe';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { SysLog } from '#framework/log/loggers';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { confirmAction } from '#kit/view/ask';
import { closeAt } from '#kit/view/closeAt';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingStarPearOrchardShowViewUI } from '#ui/buildingStar/BuildingStarPearOrchardShowView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarPlayStageRefMgr } from '../BuildingStarRefs';
import { BuildingStarUtil } from '../BuildingStarUtil';
import { buildingStarCtrl } from '../badges';
import { roleWithPlay } from './onSet';
import { baseRolePay, showPopularityPay, showRolePay } from './pay';
import { returnToTheatre } from './returnToTheatre';

const { BuildingStar2: TROUPE, BuildingStar6: SHOW } = Place;

/** Play for which the player has a contract, with its acts and pay. */
export class BuildingStarPearOrchardShowView extends view(BuildingStarPearOrchardShowViewUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.ItemBc]: () => {
        this.ui.viewNum.setData();
        this.ui.listOrchardShow.refresh();
      },
      ...onAny([CmdCode.BuildingStarCastStart, CmdCode.BuildingStarCastProcess, CmdCode.BuildingStarCastBattle], () =>
        this.showActs(),
      ),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { cast, buildingStarAuditionVO: audition } = BuildingStarProxy.re;
    const part = cast && roleWithPlay(cast.difficultyRefId);
    if (!part) {
      SysLog.error('数据错误,请检查数据', audition.nowSignAuditionId);
      return;
    }
    const { role, play } = part;
    closeAt(this, BuildingStarProxy.re.buildingStarMainVO.endTime);
    ui.imgPoster.skin = PathUtil.getBuildingStar(play.poster1);
    ui.labName.text = play.name;
    ui.labCount.text = play.desc;
    ui.labRole.text = role.roleName;
    ui.htmlCount.html = Markup.ours(play.fightCount);
    ui.palCount.vScrollBar.on('change', this, this.showArrow);
    ui.viewTitle.setData();
    const due = buildingStarCtrl.path(Door.BuildingStar2, TROUPE, SHOW, RPPath.BUILDING_STAR_COFFEE_TABLE);
    RPMgr.setNode(ui.viewTitle, due);
    ui.viewNum.setData();
    ui.viewShow.setData();
    const range = BuildingStarUtil.getRewardsDesc(role.difficulty, role.type);
    const rest = showPopularityPay(ui, baseRolePay(role), (fame) => (fame ? `${fame.itemName} ${range}` : '0'));
    showRolePay(ui.listItem, rest, role);
    ui.btnGiveUp.clickHandler = () => this.giveUp(role.giveUpCost);
    // Measure the new text, so that `showArrow` knows whether the text can be scrolled.
    ui.palCount.refresh();
    this.showArrow();
    this.showActs();
  }

  private showArrow(): void {
    const { value, max } = this.ui.palCount.vScrollBar;
    this.ui.imgArrow.visible = value < max;
  }

  /** Updates the list of acts and scrolls to the next unfinished act. */
  private showActs(): void {
    const { labScore, listOrchardShow } = this.ui;
    const { cast, buildingStarAuditionVO: audition } = BuildingStarProxy.re;
    const part = cast && roleWithPlay(cast.difficultyRefId);
    if (!part) return;
    const { type, difficulty } = part.role;
    const acts = BuildingStarPlayStageRefMgr.it.getbuildingStarPlayStageTypeRefs(type, difficulty);
    labScore.text = `${audition.getTotalStage(cast.auditionId) ?? 0}`;
    listOrchardShow.array = acts;
    const next = acts.findIndex(({ stageId }) => !audition.getStage(cast.auditionId, stageId));
    if (next >= 0) listOrchardShow.scrollTo(Math.max(0, next - 1));
  }

  private async giveUp(cost: number): Promise<void> {
    const { re } = BuildingStarProxy;
    if (!(await confirmAction(StringUtil.format(Language.x118, cost)))) return;
    const { nowSignAuditionId } = re.buildingStarAuditionVO;
    if (await submit(this.ui.btnGiveUp, () => re.sendBuildingStarCastGiveUpReq(nowSignAuditionId))) this.destroy();
  }

  /** Returns to the theatre when the view closes. `onClose` can't do this, because it also runs at logout. */
  override destroy(): void {
    super.destroy();
    returnToTheatre();
  }
}
