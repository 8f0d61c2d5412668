import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getConstantRefNumber } from '#data/ref/constants';
import { clock } from '#engine/Clock';
import { Image } from '#engine/ui/Image';
import { eMonthCardType } from '#framework/enums/activities';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { MainlineAutoFightState, MainlineEventType, MainlineLevelType } from '#framework/enums/mainline';
import { eBackgroundMusic } from '#framework/enums/views';
import { AppFacade } from '#framework/facade/AppFacade';
import { type Listens, on } from '#framework/facade/Bodies';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { flyFrom } from '#kit/reward/flyToCounters';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdMainTalentSelectRspMsg } from '#protocol/net';
import { MainlineMapViewUI } from '#ui/mainline/MainlineMapView';
import { FightProxy } from '../../battle/FightProxy';
import { FightUtil } from '../../fight/FightUtil';
import { ActivityProxy } from '../../monthCard/ActivityProxy';
import { MainLineAutoFightMgr } from '../MainLineAutoFightMgr';
import { type Finished, MainlineEventHandler } from '../MainlineEvents';
import { MainlineProxy } from '../MainlineProxy';
import { type Stage, StageRefMgr, type Step } from '../MainlineRefs';
import { bandOf, stepsOf } from '../MainlineRules';
import { MapSwitches } from './map/MapSwitches';
import { showGauge } from './map/showGauge';

const { MARKETING_POINT } = eCURRENCY_INITIAL_TYPE;
/** The people of the map need a moment to appear before anybody speaks. */
const EVENT_FRAMES = 5;
const POWER = { short: '#ff8383', enough: '#73f39c' };

/** A level to walk through: she pays for each step, and meets something after it. */
export class MainlineMapView extends view(MainlineMapViewUI, eOpenRefId.main) {
  private isBusy = false;
  private switches!: MapSwitches;
  private level = 0;

  protected override listens(): Listens {
    const { MAINLINE_AUTO_FIGHT, MAINLINE_AUTO_FIGHT_UPDATE_STATE, FIGHT_ATTR_CHANGE } = NotifyName;
    return {
      [CmdCode.MainGetCurrentStage]: this.updateUI,
      [CmdCode.FuncOpenBc]: () => this.switches.refresh(),
      [CmdCode.MainChangeAutoForward]: () => {
        this.switches.refresh();
        this.walkOn();
      },
      ...on([CmdCode.TalentPowerBc, FIGHT_ATTR_CHANGE], this.updateExpend),
      // A card also changes what a step costs.
      [CmdCode.MonthlyCardBc]: this.redraw,
      [CmdCode.MonthlyCardInfo]: this.updateRed,
      [MAINLINE_AUTO_FIGHT]: () => {
        if (MainLineAutoFightMgr.it.autoFight) this.switches.speedUp();
        this.updateAutoFight();
      },
      [MAINLINE_AUTO_FIGHT_UPDATE_STATE]: () => {
        this.updateAutoFight();
        if (MainLineAutoFightMgr.it.canAutoFight) this.handleGO();
      },
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.switches = new MapSwitches(ui);
    ui.btnForward.clickHandler = () => this.handleGO();
    ui.btnForwardGuide.on('click', this, () => this.handleGO());
    ui.btnGo.clickHandler = () => this.startEvent();
    ui.btnHelp.on('click', this, () => UIHelper.showSysDescView(eSystemType.mainline));
    this.isGuideReady = true;
  }

  /** Whenever the server says where she stands. */
  protected override updateUI(): void {
    const { ui } = this;
    const { re } = MainlineProxy;
    const stage = re.getCurrentChapterRef();
    if (stage?.type !== MainlineLevelType.Normal || re.isAllFinished()) {
      this.destroy();
      return;
    }
    this.isForwarding = false;
    ui.lbLevel.text = StringUtil.format(Language.storyOf, stage.chapterRefId, stage.name);
    ui.viewMap.init();
    ui.viewMarketing.visible = false;
    if (MainLineAutoFightMgr.it.canAutoFight && !GlobalData.player.autoForward) this.switches.speedUp();
    this.updateAutoFight();
    this.redraw();
    clock.frameOnce(EVENT_FRAMES, this, this.lookAround);
    MusicManager.ins().playMusicById(eBackgroundMusic.MainlineMap);
    re.setLastPower(FightUtil.getTotalTalentPower());
    if (this.level !== stage.stageRefId) {
      this.level = stage.stageRefId;
      AppFacade.it.eventAll(NotifyName.MAINLINE_ON_PASS_LEVEL_GUIDE, stage.stageRefId);
    }
  }

  /** What waited when she left waits still; otherwise she may walk on by herself. */
  private lookAround(): void {
    if (MainlineProxy.re.getCurrentEvent()) this.meet();
    else this.walkOn();
  }

  /** She walks, or somebody speaks: the next step waits. */
  private get isForwarding(): boolean {
    return this.isBusy;
  }
  private set isForwarding(on: boolean) {
    this.isBusy = on;
    if (this.ui.destroyed) return;
    this.ui.btnForward.disabled = on;
    this.ui.btnGo.disabled = on;
  }

  private get stage(): Stage {
    return MainlineProxy.re.getCurrentChapterRef()!;
  }

  private get nextStep(): Step | null {
    return StageRefMgr.it.getStepRefById(
      MainlineProxy.re.getCurrentRefId(),
      MainlineProxy.re.getCurrentLevelStep() + 1,
    );
  }

  // What is shown

  private redraw(): void {
    this.updateProgress();
    this.updateExpend();
    const isBoss = this.isBossWaiting;
    const { boxForward, boxBoss, btnBuyBuff } = this.ui;
    btnBuyBuff.visible = !isBoss && !gameHooks.hideRecharge() && gameHooks.functionClosed(eOpenRefId.monthCard) === '';
    this.updateRed();
    boxForward.visible = !isBoss;
    boxBoss.visible = isBoss;
    if (isBoss) this.showBoss();
  }

  /** What a card has saved for her waits. */
  private updateRed(): void {
    const { re } = ActivityProxy;
    const waits = [eMonthCardType.silver, eMonthCardType.gold].some((type) => re.getMonthCard(type)?.canTakeCulReward);
    RPMgr.setIcon(waits, this.ui.btnBuyBuff);
  }

  private updateExpend(): void {
    const { nextStep } = this;
    const power = FightUtil.getTotalTalentPower();
    MainLineAutoFightMgr.it.updateStepCost();
    if (nextStep) showGauge(this.ui, nextStep, power, MainLineAutoFightMgr.it.stepPrice);
  }

  private updateProgress(): void {
    const { barStep, boxMark, boxBossHead, imgBossHead } = this.ui;
    const count = stepsOf(this.stage).length;
    const walked = MainlineProxy.re.getCurrentLevelStep();
    barStep.value = walked / count;
    boxMark.destroyChildren();
    for (let step = 1; step < count; step++) {
      const mark = new Image();
      mark.skin = 'ui/mainline/map/jqpt_jd_03.png';
      mark.size(30, 30).pos((boxMark.width / count) * step - 15, -6);
      mark.gray = walked < step;
      boxMark.addChild(mark);
    }
    const last = StageRefMgr.it.getStepRefById(this.stage.stageRefId, count);
    const [rival] = last?.lastEventType === MainlineEventType.BOSS ? FightProxy.re.getEnemyList(last.enemy) : [];
    boxBossHead.visible = rival !== undefined;
    if (rival) imgBossHead.skin = PathUtil.getPaintingHeadBase(rival.talentId);
  }

  private updateAutoFight(): void {
    const { imgAutoFightTips, lblAutoFightTips } = this.ui;
    const { re } = MainlineProxy;
    imgAutoFightTips.visible = MainLineAutoFightMgr.it.autoFight;
    lblAutoFightTips.text = StringUtil.format(Language.c46, re.getCurrentChapterId(), re.getCurrentLevelId());
    this.switches.refresh();
  }

  private get isBossWaiting(): boolean {
    return MainlineProxy.re.getCurrentEvent()?.eventType === MainlineEventType.BOSS;
  }

  private showBoss(): void {
    const { viewBoss, lbEnemyPower, lbMyPower } = this.ui;
    const { re } = MainlineProxy;
    const group = StageRefMgr.it.getStepRefById(re.getCurrentRefId(), re.getCurrentLevelStep())?.enemy ?? '';
    const [enemy, own] = [FightUtil.getEnemyPower(Number(group)), FightUtil.getTotalTalentPower()];
    viewBoss.setData(group);
    lbEnemyPower.text = MathUtil.brief(enemy);
    lbMyPower.text = MathUtil.brief(own);
    lbMyPower.color = enemy > own ? POWER.short : POWER.enough;
  }

  // Her way

  private walkOn(): void {
    const auto = MainLineAutoFightMgr.it;
    if (GlobalData.player.autoForward && (!auto.autoFight || auto.canAutoFight)) this.handleGO();
  }

  private handleGO(): void {
    if (this.ui.destroyed || this.isForwarding) return;
    const { re } = MainlineProxy;
    const auto = MainLineAutoFightMgr.it;
    if (!re.isLastStep() && !auto.isMoneyEnough) {
      if (auto.canAutoFight) auto.autoState = MainlineAutoFightState.MoneyNotEnough;
      return;
    }
    if (re.isLastStep() || re.getCurrentEvent()) {
      this.meet();
      return;
    }
    if (GlobalData.player.autoForward) {
      this.walk();
      return;
    }
    const band = bandOf(FightUtil.getTotalTalentPower(), this.nextStep?.powerRequire ?? []);
    re.checkShowForwardCostTips(band, () => this.walk());
  }

  private walk(): void {
    if (this.ui.destroyed || this.isForwarding) return;
    this.isForwarding = true;
    this.ui.viewMap.forward(() => {
      MainlineProxy.re.requestForward().then(
        () => this.arrive(),
        () => this.stayBehind(),
      );
    });
  }

  /** The step was refused: she stands where she was. */
  private stayBehind(): void {
    if (this.ui.destroyed) return;
    this.isForwarding = false;
    this.ui.viewMap.update();
    this.redraw();
  }

  private arrive(): void {
    if (this.ui.destroyed) return;
    this.redraw();
    if (MainlineProxy.re.getCurrentEvent()) this.meet();
    else this.goOn();
  }

  // What she meets

  private meet(): void {
    const { viewMap } = this.ui;
    if (!MainlineProxy.re.getCurrentEvent()) {
      this.isForwarding = false;
      return;
    }
    this.isForwarding = true;
    viewMap.beforeEvent(() => {
      this.isForwarding = false;
      // She looks at whom she is up against, unless she walks by herself.
      if (!this.isBossWaiting || GlobalData.player.autoForward) this.startEvent();
    });
  }

  private startEvent(): void {
    if (this.isForwarding) return;
    const eventId = MainlineProxy.re.getCurrentEvent()?.eventId ?? 0;
    this.isForwarding = true;
    MainlineEventHandler.start((...end) => this.onEventOver(eventId, end));
  }

  private onEventOver(eventId: number, [isOver, rewards, answer]: Parameters<Finished>): void {
    const { ui } = this;
    if (isOver && rewards) this.bring(rewards);
    if (!isOver || ui.destroyed) {
      this.isForwarding = false;
      // She has left the map, but the level is passed.
      if (isOver && MainlineProxy.re.isLastStep()) MainlineProxy.re.checkShowEndDialog();
      return;
    }
    ui.boxBoss.visible = false;
    const showResult = (): void =>
      MainlineEventHandler.showResult(eventId, answer, () => {
        if (ui.destroyed) this.goOn();
        else ui.viewMap.afterEvent(() => this.goOn());
      });
    if (answer instanceof CmdMainTalentSelectRspMsg) ui.viewProcess.process(showResult);
    else showResult();
  }

  private goOn(): void {
    this.isForwarding = false;
    if (MainlineProxy.re.isLastStep()) MainlineProxy.re.checkShowEndDialog();
    else if (!this.ui.destroyed) {
      this.redraw();
      this.walkOn();
    }
  }

  /** What a box held flies to its counter. */
  private bring(items: readonly ItemVO[]): void {
    UIHelper.showTipsItemRewards(items);
    if (MainLineAutoFightMgr.it.canAutoFight) MainLineAutoFightMgr.it.updateAwardList(items);
    if (this.ui.destroyed) return;
    const { viewMap, viewMarketing } = this.ui;
    const points = ItemUtils.getResItemNum(MARKETING_POINT);
    viewMarketing.visible =
      items.some(({ itemRefId }) => itemRefId === MARKETING_POINT) &&
      points >= getConstantRefNumber('MarketingPointShowTipsValue');
    for (const item of items) flyFrom(viewMap.boxMe, item);
  }

  protected override onClose(): void {
    this.ui.viewMap.dispose();
    MusicManager.ins().playMusicById(eBackgroundMusic.Mainline);
  }
}
