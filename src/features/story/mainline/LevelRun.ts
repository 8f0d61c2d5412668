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
import { fetchCity } from './city';
import { encounters, type Outcome } from './encounters';
import { type Hand, shown } from './hands';
import { MainLineAutoFightMgr } from './MainLineAutoFightMgr';
import { MainlineEventInfo } from './MainlineEventInfo';
import { MainlineProxy } from './MainlineProxy';
import { type Stage, StageRefMgr } from './MainlineRefs';
import { endsChapter } from './MainlineRules';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.MAINLINE_ON_PASS_LEVEL]: readonly [newChapter: boolean, stageRefId: number];
  }
}

const { MAINLINE_DIALOG_START_LEVEL, MAINLINE_DIALOG_PASS_LEVEL } = NotifyName;

/**
 * A level of the story while it is played, from its opening scene to its reward. It is hers until she has seen the end,
 * even if the server has long moved her on: the line may break in the middle of a battle that she has won.
 */
export class LevelRun {
  /** The server's word; it may come before or after she has seen all. */
  isPassed = false;
  private isSeen = false;
  private isEnding = false;
  /** Nothing of it is left: she moves on to where the server says that she stands. */
  isOver = false;
  private dealing: Promise<Outcome | null> | null = null;

  constructor(readonly stage: Stage) {}

  /** The opening scene, unless she comes back into the level, and then the level itself. */
  begin(): void {
    const { enterScriptId } = this.stage;
    if (enterScriptId > 0 && MainlineProxy.re.lastDialogId !== enterScriptId) {
      this.playScene(enterScriptId, MAINLINE_DIALOG_START_LEVEL);
      if (this.stage.type === MainlineLevelType.Normal) void fetchCity(enterScriptId);
    } else this.enter();
  }

  enter(): void {
    void MainlineProxy.re.requestMainBeginStage(this.stage.stageRefId);
    if (this.stage.type === MainlineLevelType.Normal) {
      // On a slow line they would keep the city waiting.
      ViewMgr.it.push('MainlineMapView', undefined, () => this.loadNextLevelRes());
    } else {
      void this.playAtOnce(shown);
      this.loadNextLevelRes();
    }
    AppFacade.it.eventAll(NotifyName.MAINLINE_START_LEVEL);
  }

  /** While she walks this one, the pictures that the next one opens with come. */
  private loadNextLevelRes(): void {
    const next = StageRefMgr.it.getStageRefById(this.stage.nextStageRefId);
    if (next?.enterScriptId) loadDialogRes(next.enterScriptId);
  }

  /** Levels without a map: a contest, or nothing but a scene. */
  async playAtOnce(hand: Hand): Promise<void> {
    if (this.stage.type === MainlineLevelType.Dialog) {
      await MainlineProxy.re.requestMainDialogStage().catch((reason) => {
        MainLineAutoFightMgr.it.tryAgain();
        throw reason;
      });
    } else if (!(await this.meet(hand))) return;
    this.seen();
  }

  /** Deals with what waits at her step; null while it still does. Whoever asks meanwhile hears of the same end. */
  meet(hand: Hand): Promise<Outcome | null> {
    this.dealing ??= this.deal(hand).finally(() => {
      this.dealing = null;
    });
    return this.dealing;
  }

  private async deal(hand: Hand): Promise<Outcome | null> {
    const isContest = this.stage.type === MainlineLevelType.Clothes;
    const { re } = MainlineProxy;
    const event = isContest ? MainlineEventInfo.create(MainlineEventType.CLOTHES, 0) : re.getCurrentEvent();
    const encounter = event && encounters[event.eventType];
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

  /** Once she is through with what she is in the middle of. */
  async idle(): Promise<void> {
    while (this.dealing) await Promise.allSettled([this.dealing]);
  }

  // Its end

  /** The server calls it passed. */
  passed(): void {
    this.isPassed = true;
    this.settle();
  }

  /** She has seen all but the last scene. */
  seen(): void {
    this.isSeen = true;
    this.settle();
  }

  private settle(): void {
    if (!this.isPassed || !this.isSeen || this.isEnding || !MainlineProxy.re.isPlaying(this)) return;
    this.isEnding = true;
    const { passScriptId } = this.stage;
    if (passScriptId > 0 && !MainLineAutoFightMgr.it.isAway) this.playScene(passScriptId, MAINLINE_DIALOG_PASS_LEVEL);
    else this.close();
  }

  private playScene(scene: number, told: typeof MAINLINE_DIALOG_START_LEVEL | typeof MAINLINE_DIALOG_PASS_LEVEL): void {
    PlotUtil.openPlotDialogView(scene, eBackgroundMusic.Mainline, null, 1, this.stage.stageRefId, false, told, true);
  }

  /** Hands the reward out, and tells whether a chapter ended with it. */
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
    // Whom she won on the way introduces herself first.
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
