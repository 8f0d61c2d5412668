import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { showOwnedOfNeeded } from '#kit/look';
import { closeAt } from '#kit/view/closeAt';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingNewStarAuditionActionUI } from '#ui/buildingNewStar/BuildingNewStarAuditionAction';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { BuildingStarNewRankRefMgr } from '../BuildingStarNewRefs';
import { newStarSchedule } from './weekDays';

/** View of the week's play: acts for the role that the player won, total score, and next score reward. */
export class BuildingNewStarAuditionAction extends view(BuildingNewStarAuditionActionUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    return onAny(
      [
        CmdCode.BuildingStarNewPlayInfo,
        CmdCode.BuildingStarNewPlayStart,
        CmdCode.BuildingStarNewPlayProcess,
        CmdCode.BuildingStarNewPlayBattle,
        CmdCode.BuildingStarNewPlayScoreReward,
      ],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    const { btnPreview, btnStageReward } = this.ui;
    closeAt(this, newStarSchedule().drama.end);
    btnPreview.clickHandler = () => pushView(btnPreview, 'BuildingStarPlayScoreReward');
    btnStageReward.clickHandler = () => this.claim();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { getBuildingNewStarMainVO: week, getBuildingStarNewPlayVO: play } = BuildingStarNewProxy.re;
    const style = week.getCurBuildingStarNewStyleRef();
    ui.viewTime.untilOver(newStarSchedule().drama.end);
    const role = play && BuildingStarNewRankRefMgr.it.getBuildingStarNewRankRefRefById(play.difficulty);
    ui.boxNone.visible = !role;
    ui.boxGoal.visible = ui.boxRole.visible = !!role;
    ui.imgPoster.visible = !!style;
    if (!play || !style) return;
    ui.imgPoster.skin = PathUtil.getBuildingNewStar(style.scriptPoster);
    ui.lblName.text = style.scriptName;
    ui.lblDesc.text = style.scriptDesc;
    ui.labRole.text = role?.name ?? '';
    ui.listOrchardShow.array = play.getCurPlayList();
    this.showScore(play.getTotalScore());
  }

  private showScore(total: number): void {
    const { ui, reward } = this;
    ui.labScore.text = `${total}`;
    ui.btnStageReward.visible =
      reward !== undefined && !BuildingStarNewProxy.re.getBuildingStarNewPlayVO?.isAlready(reward.refId);
    if (!reward) return;
    const isReached = total >= reward.score;
    ui.listItem.array = ItemUtils.design2itemList(reward.reward);
    showOwnedOfNeeded(ui.lblProg, total, reward.score);
    ui.btnStageReward.gray = !isReached;
    RPMgr.setIcon(ui.btnStageReward.visible && isReached, ui.btnStageReward);
  }

  private get reward() {
    return BuildingStarNewProxy.re.getBuildingStarNewPlayVO?.getPlayStageRewardRefByScore();
  }

  private claim(): void {
    const { reward } = this;
    const { btnStageReward } = this.ui;
    if (btnStageReward.gray || !reward) gameHooks.showTips(Language.m246);
    else void submit(btnStageReward, () => BuildingStarNewProxy.re.sendBuildingStarNewPlayScoreReward(reward.refId));
  }
}
