import { ItemUtils } from '#data/item/ItemUtils';
import { IdentityUtil } from '#features/account/identity/IdentityUtil';
import { loadDialogRes } from '#features/story/plot/loadDialogRes';
import { PlotUtil } from '#features/story/plot/PlotUtil';
import { MainlineEventType, MainlineLevelType } from '#framework/enums/mainline';
import { eBackgroundMusic } from '#framework/enums/views';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { NetRefusal } from '#framework/net/NetRefusal';
import { ResultsLagMgr } from '#framework/util/ResultsLagMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showReward } from '#kit/reward/showReward';
import { preloadCityMap } from './city';
import { playerDecisions, type StoryDecisions } from './hands';
import { MainLineAutoFightMgr } from './MainLineAutoFightMgr';
import { MainlineEventInfo } from './MainlineEventInfo';
import { MainlineProxy } from './MainlineProxy';
import { StageRefMgr, type StoryLevel } from './MainlineRefs';
import { endsChapter } from './MainlineRules';
import { type StoryEventResult, storyEventHandlers } from './storyEventHandlers';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.MAINLINE_ON_PASS_LEVEL]: readonly [newChapter: boolean, stageRefId: number];
  }
}

const { MAINLINE_DIALOG_START_LEVEL, MAINLINE_DIALOG_PASS_LEVEL } = NotifyName;

/** Plays a story level until the player has seen its end, even if the server is already at the next level. */
export class LevelRun {
  /**
   * Whether the server has reported the level as passed. The report can arrive before or after the player has seen the
   * level's end.
   */
  isPassed = false;
  private isSeen = false;
  private isEnding = false;
  /** Whether the level is passed and the player has seen its end, including the closing scene. */
  isOver = false;
  private pendingEvent: Promise<StoryEventResult | null> | null = null;

  constructor(readonly stage: StoryLevel) {}

  /** Plays the opening scene, unless the player has seen it before, and then enters the level. */
  begin(): void {
    const { enterScriptId } = this.stage;
    if (enterScriptId > 0 && MainlineProxy.re.lastDialogId !== enterScriptId) {
      this.playScene(enterScriptId, MAINLINE_DIALOG_START_LEVEL);
      if (this.stage.type === MainlineLevelType.Normal) void preloadCityMap(enterScriptId);
    } else this.enter();
  }

  enter(): void {
    void MainlineProxy.re.requestMainBeginStage(this.stage.stageRefId);
    if (this.stage.type === MainlineLevelType.Normal) {
      // Preload the next level only after the map has opened, or a slow connection would delay the map.
      ViewMgr.it.push('MainlineMapView', undefined, () => this.loadNextLevelRes());
    } else {
      void this.playAtOnce(playerDecisions);
      this.loadNextLevelRes();
    }
    AppFacade.it.eventAll(NotifyName.MAINLINE_START_LEVEL);
  }

  /** Preloads the opening scene of the next level. */
  private loadNextLevelRes(): void {
    const next = StageRefMgr.it.getStageRefById(this.stage.nextStageRefId);
    if (next?.enterScriptId) loadDialogRes(next.enterScriptId);
  }

  /** Plays a level without a map: a contest or just a scene. */
  async playAtOnce(hand: StoryDecisions): Promise<void> {
    if (this.stage.type === MainlineLevelType.Dialog) {
      await MainlineProxy.re.requestMainDialogStage().catch((reason) => {
        MainLineAutoFightMgr.it.tryAgain();
        throw reason;
      });
    } else if (!(await this.meet(hand))) return;
    this.seen();
  }

  /**
   * Plays the event at the player's current step. Resolves with null if the player doesn't finish the event, for
   * example after a defeat. Further calls during the event return the same promise.
   */
  meet(hand: StoryDecisions): Promise<StoryEventResult | null> {
    this.pendingEvent ??= this.playEvent(hand).finally(() => {
      this.pendingEvent = null;
    });
    return this.pendingEvent;
  }

  private async playEvent(hand: StoryDecisions): Promise<StoryEventResult | null> {
    const isContest = this.stage.type === MainlineLevelType.Clothes;
    const { re } = MainlineProxy;
    const event = isContest ? MainlineEventInfo.create(MainlineEventType.CLOTHES, 0) : re.getCurrentEvent();
    const encounter = event && storyEventHandlers[event.eventType];
    try {
      const outcome = encounter ? await encounter(event, hand) : {};
      if (outcome) re.leaveEvent();
      return outcome;
    } catch (error) {
      if (!(error instanceof NetRefusal)) throw error;
      MainLineAutoFightMgr.it.tryAgain();
      return null;
    }
  }

  /** Resolves when no event is being played. */
  async idle(): Promise<void> {
    while (this.pendingEvent) await Promise.allSettled([this.pendingEvent]);
  }

  /** Called when the server reports the level as passed. */
  passed(): void {
    this.isPassed = true;
    this.endIfComplete();
  }

  /** Called when the player has seen the whole level except for the closing scene. */
  seen(): void {
    this.isSeen = true;
    this.endIfComplete();
  }

  private endIfComplete(): void {
    if (!this.isPassed || !this.isSeen || this.isEnding || !MainlineProxy.re.isPlaying(this)) return;
    this.isEnding = true;
    const { passScriptId } = this.stage;
    if (passScriptId > 0 && !MainLineAutoFightMgr.it.isAway) this.playScene(passScriptId, MAINLINE_DIALOG_PASS_LEVEL);
    else this.close();
  }

  private playScene(scene: number, told: typeof MAINLINE_DIALOG_START_LEVEL | typeof MAINLINE_DIALOG_PASS_LEVEL): void {
    PlotUtil.openPlotDialogView(scene, eBackgroundMusic.Mainline, null, 1, this.stage.stageRefId, false, told, true);
  }

  /** Shows the reward, then notifies listeners that the level is passed and whether a chapter has ended. */
  close(): void {
    const { stageRefId, nextStageRefId, passReward } = this.stage;
    const next = StageRefMgr.it.getStageRefById(nextStageRefId);
    const isNewChapter = endsChapter(this.stage, next);
    this.isOver = true;
    MainlineProxy.re.addBox(stageRefId);
    void MainlineProxy.re.requestSceneInfo();
    ViewMgr.it.popByName('MainlineMapView');
    const items = ItemUtils.design2itemList(passReward);
    const auto = MainLineAutoFightMgr.it;
    if (auto.isAway) auto.updateAwardList(items);
    // Introduce partners won in this level before showing the reward.
    ResultsLagMgr.settle();
    showReward(items, {
      queued: true,
      origin: { name: auto.canAutoFight ? MainlineProxy.NAME : '' },
      closed() {
        IdentityUtil.showWaitingLevelUp();
        AppFacade.it.eventAll(NotifyName.MAINLINE_ON_PASS_LEVEL, [isNewChapter, stageRefId]);
      },
    });
  }
}
