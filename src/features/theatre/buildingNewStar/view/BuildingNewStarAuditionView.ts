import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { popupHiddenToday } from '#features/activities/activity/popupHiddenToday';
import { pollRanking } from '#features/contests/rank/view/pollRanking';
import { BuildingStarUtil } from '#features/theatre/buildingStar/BuildingStarUtil';
import { Day } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingNewStarAuditionViewUI } from '#ui/buildingNewStar/BuildingNewStarAuditionView';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { BuildingStarNewRankRefMgr } from '../BuildingStarNewRefs';
import { buildingNewStarCtrl } from '../badges';
import { lineUpScore } from '../NewStarRules';
import { showWantedLineUp } from './showWantedLineUp';
import { newStarSchedule } from './weekDays';

const { AUDITION_HEAT, AUDITION_NUM } = eCURRENCY_INITIAL_TYPE;
const WEEK = 7 * Day;

/** Main view of the week's auditions, with the preferred clothes, the player's line-up and the best ranks. */
export class BuildingNewStarAuditionView extends view(BuildingNewStarAuditionViewUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.BuildingStarNewHeatRankInfo]: () => this.showRank(),
      [CmdCode.ItemBc]: () => {
        this.showNextRole();
        this.showHeat();
      },
      [CmdCode.BuildingStarNewLineUpSave]: () => this.showLineUp(),
      // Refresh when a new week begins. After a reconnect, `BuildingStarNewInfo` makes up for a missed broadcast.
      ...onAny([CmdCode.BuildingStarNewInfo, CmdCode.BuildingStarNewInfoBc], () => {
        this.showLineUp();
        this.showTime();
      }),
      [CmdCode.BuildingStarNewPlayInfo]: () => this.showTime(),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = BuildingStarNewProxy;
    ui.viewTitle.setData();
    ui.imgLookRank.clickHandler = () => pushView(ui.imgLookRank, 'BuildingNewStarAuditionRank');
    ui.imgReport.clickHandler = () => pushView(ui.imgReport, 'BuildingNewStarReportDialog');
    ui.imgServer.clickHandler = () => pushView(ui.imgServer, 'InvestServerList', ['BuildingNewStarAuditionView']);
    ui.imgPlan.clickHandler = () => {
      if (this.isOver) gameHooks.showTips(Language.x170);
      else pushView(ui.imgPlan, 'BuildingNewStarSchemeDialog');
    };
    ui.imgPk.clickHandler = () => this.startMatch();
    ui.imgShow.clickHandler = () => {
      if (ui.imgShow.gray) gameHooks.showTips(Language.m251);
      else pushView(ui.imgShow, 'BuildingNewStarAuditionAction');
    };
    this.wearBadges();
    this.showLineUp();
    this.showTime();
    void re.sendBuildingStarNewHeatRankInfo().then(() => this.showWinners());
    pollRanking(ui, () => void re.sendBuildingStarNewHeatRankInfo());
    void re.sendBuildingStarNewPlayInfo();
  }

  private wearBadges(): void {
    const { imgLookRank, imgPk, imgPlan, imgShow, viewTitle } = this.ui;
    const nodes = [
      [imgShow, RPPath.BuildingStarNew_Drama_Show],
      [imgPlan, RPPath.BuildingStarNew_Audition_Battle],
      [imgPk, RPPath.BuildingStarNew_Audition_PK],
      [imgLookRank, RPPath.BuildingStarNew_Rank],
      [viewTitle, RPPath.BuildingStarNew_Table],
    ] as const;
    for (const [node, badge] of nodes)
      RPMgr.setNode(node, buildingNewStarCtrl.path(RPPath.BuildingStarNew_Drama, badge));
  }

  private get isOver(): boolean {
    return TimerUtils.serverTime >= newStarSchedule().audition.end;
  }

  /** Shows the current phase of the week and its countdown. Runs again when the phase ends. */
  private showTime(): void {
    const { ui, isOver } = this;
    const { audition, drama, monday } = newStarSchedule();
    const week = BuildingStarNewProxy.re.getBuildingNewStarMainVO;
    const play = BuildingStarNewProxy.re.getBuildingStarNewPlayVO;
    const name = week.getCurBuildingStarNewStyleRef()?.scriptName ?? '';
    ui.lblAuditionTitle.text = StringUtil.format(isOver ? Language.x167 : Language.x166, name);
    ui.imgOver.visible = isOver;
    ui.imgPlan.gray = isOver;
    for (const sign of [ui.imgShow, ui.imgShowTime]) sign.visible = isOver;
    ui.boxTarget.visible = !isOver;
    ui.imgShow.gray = !play || play.difficulty <= 0;
    this.updateMatchButton();
    const [words, end] = isOver ? [Language.x169, monday + WEEK] : [Language.x168, audition.end];
    const show = (left: number): void => {
      ui.lblAuditionTime.text = StringUtil.format(words, TimerUtils.leftTime(left));
    };
    countdown(ui.lblAuditionTime, end, show, () => {
      this.showTime();
      // Ranks and roles change when the auditions or the play end.
      void BuildingStarNewProxy.re.sendBuildingStarNewHeatRankInfo();
      void BuildingStarNewProxy.re.sendBuildingStarNewPlayInfo();
    });
    if (!isOver) return;
    countdown(ui.lblShowTime, drama.end, (left) => {
      ui.lblShowTime.text = TimerUtils.leftTime(left);
    });
  }

  private showLineUp(): void {
    const { ui } = this;
    const week = BuildingStarNewProxy.re.getBuildingNewStarMainVO;
    showWantedLineUp(ui);
    void ui.boxCharacter.wear(week.getSelectClothingRefIds());
    ui.lblScore.text = `${week.getClothingScore()}`;
    ui.lblAdd.text = `+${week.getTalentInfoTotal()}%`;
    ui.labTotalScore.text = `${lineUpScore(week.getClothingScore(), week.additions)}`;
    ui.imgServer.visible = ui.lblServer.visible = week.getServerIds().length > 0;
    ui.lblServer.text = StringUtil.format(Language.newStarServers, week.getServerNames().join('、'));
    this.showNextRole();
    this.updateMatchButton();
  }

  private updateMatchButton(): void {
    const { getSelectClothingRefIds } = BuildingStarNewProxy.re.getBuildingNewStarMainVO;
    this.ui.imgPk.gray = this.isOver || getSelectClothingRefIds().length === 0;
  }

  /** Shows the next role that the player can reach, and the heat (points from matches) that the role requires. */
  private showNextRole(): void {
    const role = BuildingStarNewRankRefMgr.it.getHeatRef(ItemUtils.getResItemNum(AUDITION_HEAT));
    this.ui.lblHot.text = `${role?.heat ?? 0}`;
    this.ui.labRole.text = role?.name ?? '';
    this.ui.viewTitle.setData();
  }

  private showRank(): void {
    const { standing, ui } = this;
    const role = BuildingStarNewRankRefMgr.it.getDifficultyRef(standing?.difficulty ?? 0);
    ui.listRank.array = BuildingStarNewRankRefMgr.it
      .getFrontRefs()
      .map((front, index) => ({ role: front, rank: index + 1 }));
    ui.lblMyName.text = GlobalData.player.nickname;
    ui.lblMyRank.text = `${standing?.rank ?? Language.m250}`;
    ui.lblMyRole.text = role?.name ?? Language.x183;
    this.showHeat();
  }

  private showHeat(): void {
    this.ui.lblHeatMyMun.text = `${this.standing?.score ?? ItemUtils.getResItemNum(AUDITION_HEAT)}`;
  }

  /** The player's entry in the audition ranking; null if unranked, or if the rank is too low for any role. */
  private get standing() {
    const mine = BuildingStarNewProxy.re.getMyRank();
    return mine && BuildingStarNewRankRefMgr.it.getRef(mine.rank) ? mine : null;
  }

  private startMatch(): void {
    const { imgPk } = this.ui;
    const { re } = BuildingStarNewProxy;
    if (this.isOver) gameHooks.showTips(Language.x170);
    else if (re.getBuildingNewStarMainVO.getSelectClothingRefIds().length === 0) gameHooks.showTips(Language.x171);
    else if (ItemUtils.getResItemNum(AUDITION_NUM) <= 0) gameHooks.showTips(Language.x172);
    else void submit(imgPk, () => re.sendBuildingStarNewPKMatch());
  }

  /** Shows the winners of the auditions once a day while the play is on. */
  private showWinners(): void {
    const isSeen = popupHiddenToday(Language.m123).get();
    if (!this.ui.destroyed && BuildingStarUtil.isPlayTime() && !isSeen)
      ViewMgr.it.push('BuildingNewStarAuditionPumpDialog');
  }
}
