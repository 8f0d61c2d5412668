import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber } from '#data/ref/constants';
import { clock } from '#engine/Clock';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { MainlineAutoFightState, MainlineEventType, MainlineLevelType } from '#framework/enums/mainline';
import { eBackgroundMusic } from '#framework/enums/views';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { numberToChinese } from '#framework/util/NumberFormat';
import { ResultsLagMgr } from '#framework/util/ResultsLagMgr';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { flyItemToCounter } from '#kit/reward/flyToCounters';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { MainlineMapViewUI } from '#ui/mainline/MainlineMapView';
import { playerDecisions } from '../hands';
import { mainlineHooks } from '../hooks';
import type { LevelRun } from '../LevelRun';
import { MainLineAutoFightMgr } from '../MainLineAutoFightMgr';
import { MainlineProxy } from '../MainlineProxy';
import { StageRefMgr, type StoryStep } from '../MainlineRefs';
import { priceBand, stepPrice } from '../MainlineRules';
import type { StoryEventResult } from '../storyEventHandlers';
import { confirmExpensiveStep } from './map/confirmExpensiveStep';
import { MapStatus } from './map/MapStatus';
import { MapSwitches } from './map/MapSwitches';

const { MARKETING_POINT } = eCURRENCY_INITIAL_TYPE;
/** Frames to wait before the next event or step, so that the characters on the map can appear first. */
const EVENT_FRAMES = 5;

/** Map of a story level. The player pays for each step and meets an event after it. */
export class MainlineMapView extends view(MainlineMapViewUI, eOpenRefId.main) {
  private run: LevelRun | null = null;
  private isBusy = false;
  /** Whether the animation after an event is playing, in which the characters react to the result. */
  private isReactionPlaying = false;
  private switches!: MapSwitches;
  private mapStatus!: MapStatus;

  protected override listens(): EventHandlers {
    const { MAINLINE_AUTO_FIGHT, MAINLINE_AUTO_FIGHT_UPDATE_STATE, FIGHT_ATTR_CHANGE } = NotifyName;
    return {
      [CmdCode.MainGetCurrentStage]: this.updateUI,
      [CmdCode.FuncOpenBc]: () => this.switches.refresh(),
      [CmdCode.MainChangeAutoForward]: () => {
        this.switches.refresh();
        this.walkOn();
      },
      ...onAny([CmdCode.TalentPowerBc, FIGHT_ATTR_CHANGE], () => this.mapStatus.powerChanged()),
      // Monthly cards lower the price of steps.
      [CmdCode.MonthlyCardBc]: this.redraw,
      [CmdCode.MonthlyCardInfo]: () => this.mapStatus.showCards(),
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
    this.mapStatus = new MapStatus(ui);
    ui.btnForward.clickHandler = () => this.goByHand(() => this.handleGO());
    ui.btnForwardGuide.on('click', this, () => this.handleGO());
    ui.btnGo.clickHandler = () => this.goByHand(() => void this.startEvent());
    ui.btnHelp.on('click', this, () => UIHelper.showSysDescView(eSystemType.mainline));
    this.isGuideReady = true;
  }

  /** Shows the player's current level and continues it, unless a step or an event is already in progress. */
  protected override updateUI(): void {
    const { ui } = this;
    const { re } = MainlineProxy;
    const stage = re.getCurrentChapterRef();
    if (this.isForwarding) return;
    if (stage?.type !== MainlineLevelType.Normal || re.isAllFinished()) {
      this.destroy();
      return;
    }
    this.run = re.run;
    if (this.run.isPassed) {
      this.run.seen();
      return;
    }
    ui.lbLevel.text = StringUtil.format(Language.storyOf, numberToChinese(stage.chapterRefId), stage.name);
    ui.viewMap.init();
    ui.viewMarketing.visible = false;
    if (MainLineAutoFightMgr.it.canAutoFight && !GlobalData.player.autoForward) this.switches.speedUp();
    this.updateAutoFight();
    this.redraw();
    clock.frameOnce(EVENT_FRAMES, this, this.resumeLevel);
    MusicManager.ins().playMusicById(eBackgroundMusic.MainlineMap);
    this.comparePower();
  }

  private redraw(): void {
    this.mapStatus.show(this.run!.stage);
  }

  /** Shows how much the power of the player's line-up has changed since the last call. */
  private comparePower(): void {
    const { re } = MainlineProxy;
    const power = FightUtil.getTotalTalentPower();
    if (re.getLastPower() > 0) FightUtil.alertRaisePower(re.getLastPower(), power);
    re.setLastPower(power);
  }

  private updateAutoFight(): void {
    const { imgAutoFightTips, lblAutoFightTips } = this.ui;
    const { re } = MainlineProxy;
    imgAutoFightTips.visible = MainLineAutoFightMgr.it.canAutoFight;
    lblAutoFightTips.text = StringUtil.format(Language.c46, re.getCurrentChapterId(), re.getCurrentLevelId());
    this.switches.refresh();
  }

  /** Whether a step or an event is in progress. Disables the buttons that would start another one. */
  private get isForwarding(): boolean {
    return this.isBusy;
  }
  private set isForwarding(on: boolean) {
    this.isBusy = on;
    if (this.ui.destroyed) return;
    this.ui.btnForward.disabled = on;
    this.ui.btnGo.disabled = on;
  }

  // Walking

  /** Resumes an event that was waiting when the player left, or continues walking if auto-walk is on. */
  private resumeLevel(): void {
    if (MainlineProxy.re.getCurrentEvent()) this.prepareEvent();
    else this.walkOn();
  }

  private walkOn(): void {
    const auto = MainLineAutoFightMgr.it;
    if (GlobalData.player.autoForward && (!auto.autoFight || auto.canAutoFight)) this.handleGO();
  }

  /** Called when the player taps a button. Calls `go`, unless the tap resumes auto-play, which then walks on. */
  private goByHand(go: () => void): void {
    const isWalking = MainLineAutoFightMgr.it.goOn() && GlobalData.player.autoForward;
    if (!isWalking) go();
  }

  private handleGO(): void {
    if (this.ui.destroyed || this.isForwarding) return;
    const { re } = MainlineProxy;
    const auto = MainLineAutoFightMgr.it;
    // Check for an unfinished event first: unlike the next step, the event costs no money.
    if (re.isLastStep() || re.getCurrentEvent()) this.prepareEvent();
    else if (!auto.isMoneyEnough) {
      if (auto.canAutoFight) auto.autoState = MainlineAutoFightState.MoneyNotEnough;
      else suggestStrongerPartners(auto.findStepRef(re.getCurrentLevelStep()));
    } else if (GlobalData.player.autoForward) this.walk();
    else {
      const next = StageRefMgr.it.getStepRefById(re.getCurrentRefId(), re.getCurrentLevelStep() + 1);
      confirmExpensiveStep(priceBand(FightUtil.getTotalTalentPower(), next?.powerRequire ?? []), () => this.walk());
    }
  }

  private walk(): void {
    if (this.ui.destroyed || this.isForwarding) return;
    this.isForwarding = true;
    this.ui.viewMap.forward(() => {
      MainlineProxy.re.requestForward().then(
        () => this.arrive(),
        () => this.undoStep(),
      );
    });
  }

  /** Called when the server has refused a step. Moves the player's figure back. */
  private undoStep(): void {
    if (this.ui.destroyed) return;
    this.isForwarding = false;
    this.ui.viewMap.update();
    this.redraw();
    MainLineAutoFightMgr.it.tryAgain();
  }

  private arrive(): void {
    if (this.ui.destroyed) return;
    this.mapStatus.showSpared();
    this.redraw();
    if (MainlineProxy.re.getCurrentEvent()) this.prepareEvent();
    else this.goOn();
  }

  // Playing the event at a step

  private prepareEvent(): void {
    const event = MainlineProxy.re.getCurrentEvent();
    this.isForwarding = event !== null;
    if (!event) {
      UIHelper.showTips(Language.p68);
      return;
    }
    this.ui.viewMap.beforeEvent(() => {
      this.isForwarding = false;
      // A battle waits for a tap, so that the player can compare both teams. With auto-walk, it starts at once.
      if (event.eventType !== MainlineEventType.BOSS || GlobalData.player.autoForward) void this.startEvent();
    });
  }

  private async startEvent(): Promise<void> {
    if (this.isForwarding) return;
    const { ui } = this;
    const eventId = MainlineProxy.re.getCurrentEvent()?.eventId ?? 0;
    this.isForwarding = true;
    const outcome = await this.run!.meet(playerDecisions);
    if (outcome?.found?.length) this.showFoundItems(outcome.found);
    if (!outcome) this.isForwarding = false;
    else if (ui.destroyed) this.goOn();
    else {
      ui.boxBoss.visible = false;
      this.showOutcome(eventId, outcome, () => {
        if (ui.destroyed) this.goOn();
        else this.playReaction();
      });
    }
  }

  private playReaction(): void {
    this.isReactionPlaying = true;
    this.ui.viewMap.afterEvent(() => {
      this.isReactionPlaying = false;
      this.goOn();
    });
  }

  /** Shows the result of an errand or a decision. Other events have no result dialog. */
  private showOutcome(eventId: number, { errand, decision }: StoryEventResult, closed: () => void): void {
    if (errand) {
      const { result, itemList } = errand;
      this.ui.viewProcess.process(() => {
        // Don't show the result if the player has logged out: `isNew` is true while no player is loaded.
        if (!GlobalData.isNew) ViewMgr.it.push('MainlineDispatchResultView', [eventId, result, itemList, closed]);
      });
    } else if (decision) {
      ViewMgr.it.push('MainlineDecisionResultView', [eventId, decision.select, decision.result, closed]);
    } else closed();
  }

  /**
   * Continues the level after an event. Also called if the map was closed during the event, because the event may have
   * completed the level.
   */
  private goOn(): void {
    this.isForwarding = false;
    if (MainlineProxy.re.isLastStep() || this.run!.isPassed) this.run!.seen();
    else if (!this.ui.destroyed) {
      this.redraw();
      this.walkOn();
    }
  }

  /** Shows the items from a box. Their icons fly to the counters that show how many the player has. */
  private showFoundItems(items: readonly ItemVO[]): void {
    UIHelper.showTipsItemRewards(items);
    if (MainLineAutoFightMgr.it.canAutoFight) MainLineAutoFightMgr.it.updateAwardList(items);
    if (this.ui.destroyed) return;
    const { viewMap, viewMarketing } = this.ui;
    const points = ItemUtils.getResItemNum(MARKETING_POINT);
    viewMarketing.visible =
      items.some(({ itemRefId }) => itemRefId === MARKETING_POINT) &&
      points >= getConstantRefNumber('MarketingPointShowTipsValue');
    for (const item of items) flyItemToCounter(viewMap.boxMe, item);
    this.mapStatus.showAdded(items);
  }

  protected override onClose(): void {
    this.ui.viewMap.dispose();
    MusicManager.ins().playMusicById(eBackgroundMusic.Mainline);
  }

  /** If the view closes during the animation after a level's last event, `goOn` still has to end the level. */
  protected override finalClose(): void {
    if (this.isReactionPlaying) this.goOn();
    // Show dialogs that were delayed during the level, such as the introduction of a new partner. After a passed level,
    // `LevelRun` does this.
    if (!this.run?.isPassed) ResultsLagMgr.settle();
  }
}

/** Called when the player can't afford a step. Shows the lower price that a stronger line-up would pay. */
function suggestStrongerPartners(step: StoryStep | null): void {
  const strong = step?.powerRequire.at(-1) ?? 0;
  if (!step || FightUtil.getTotalTalentPower() >= strong) return;
  const price = MathUtil.brief(stepPrice(step, strong, mainlineHooks.priceChange()));
  UIHelper.showTips(StringUtil.format(Language.roadOfTheStrong, strong, price));
}
