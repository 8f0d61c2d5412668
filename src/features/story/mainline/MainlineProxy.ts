import { ItemVO } from '#data/item/ItemVO';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { ActivityProxy } from '#features/payments/monthCard/ActivityProxy';
import { cardStoryBonus } from '#features/payments/monthCard/MonthCardRules';
import { DialogueRefMgr } from '#features/story/plot/DialogueRefMgr';
import { eMonthCardType } from '#framework/enums/activities';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { MainlineAutoFightState } from '#framework/enums/mainline';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { GameLog } from '#framework/log/loggers';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { type CmdMainGetCurrentStageRspMsg, CmdOptEnum } from '#protocol/net';
import { LevelRun } from './LevelRun';
import { MainLineAutoFightMgr } from './MainLineAutoFightMgr';
import { MainlineEventInfo } from './MainlineEventInfo';
import { StageEventRefMgr, StageRefMgr, StepRefMgr } from './MainlineRefs';
import { isStoryOver } from './MainlineRules';
import { StoryProgress } from './StoryProgress';

const { DOLLAR } = eCURRENCY_INITIAL_TYPE;
/** Key under which the server stores whether auto-play is on. */
const AUTO_PLAY = 'MainlineAutoFight';

/** State of the story, and its requests to the server. */
export class MainlineProxy extends StoryProgress {
  static override readonly NAME: string = 'MainlineProxy';
  declare static readonly re: MainlineProxy;

  override onRegister(): void {
    handleBroadcast(CmdCode.MainStageCompleteBc, this);
    AppFacade.it.listen(this, {
      [CmdCode.MainStageCompleteBc]: ({ stageRefId }) => {
        const { run } = this.state;
        if (run?.stage.stageRefId === stageRefId) run.passed();
      },
      // Request the player's position again after a reconnect: a response may have been lost.
      [NotifyName.SOCKET_RECONNECT_SUC]: () => void this.requestSceneInfo(),
      // Remember the opening scene, so that it isn't played again when the player returns to the level.
      [NotifyName.MAINLINE_DIALOG_START_LEVEL]: ({ groupId }) => {
        this.state.lastDialogId = groupId;
        this.state.run?.enter();
      },
      [NotifyName.MAINLINE_DIALOG_PASS_LEVEL]: ({ groupId }) => {
        this.state.lastDialogId = groupId;
        this.state.run?.close();
      },
      [CmdCode.PlayerAppendInfo]: this.updateAutoFight,
      [CmdCode.PlayerAppendInfoSave]: this.updateAutoFight,
    });
  }

  override clear(): void {
    super.clear();
    MainLineAutoFightMgr.it.clear();
  }

  /** Requests the player's position in the story. Resolves when the chapter's steps and scenes are loaded. */
  async requestSceneInfo(): Promise<void> {
    const { run } = this.state;
    // At login, no level is in progress. Skip the `await` then, because login requests must be sent in a fixed order.
    if (run) await run.idle();
    const answer = await SocketMgr.it.send(CmdCode.MainGetCurrentStage);
    this.keepPosition(answer);
    await StepRefMgr.it.loadStepRef(answer.chapterId);
    MainLineAutoFightMgr.it.updateAutoFightRef();
    await DialogueRefMgr.it.loadDialogueMainRef(answer.chapterId);
    AppFacade.it.tell(CmdCode.MainGetCurrentStage, answer);
  }

  private keepPosition(answer: CmdMainGetCurrentStageRspMsg): void {
    const { stageId, step, dialogGroupRefId, eventType, eventId, unRewardStages, npcList } = answer;
    const stage = StageRefMgr.it.getStageRefById(stageId);
    if (!stage) {
      GameLog.error(`the response to MainGetCurrentStage contains an unknown level: ${stageId}`);
      return;
    }
    const { run } = this.state;
    if (run && !run.isOver && (stageId > run.stage.stageRefId || isStoryOver(stage, step))) {
      // The client missed the report that the level is passed, for example during a reconnect. Show the level's end
      // first: `LevelRun` then requests the position again.
      run.passed();
      if (!ViewMgr.it.getMediator('MainlineMapView')) run.seen();
      return;
    }
    if (run?.isOver || run?.stage !== stage) this.state.run = null;
    Object.assign(this.state, {
      curChapterId: stage.chapterRefId,
      curLevelId: stage.levelId,
      curStep: step,
      lastDialogId: dialogGroupRefId,
      curEvent: MainlineEventInfo.create(eventType, eventId),
      unTakeLevelRewardIds: unRewardStages,
      curMapNpcConfigId: npcList,
    });
  }

  // Levels

  /** Level in progress. Stays the same until the player has seen its end, see `LevelRun`. */
  get run(): LevelRun {
    this.state.run ??= new LevelRun(this.getCurrentChapterRef()!);
    return this.state.run;
  }
  isPlaying = (run: LevelRun): boolean => this.state.run === run;

  requestMainBeginStage = (stageRefId: number) => request(CmdCode.MainBeginStage, { stageRefId });
  requestMainDialogStage = () => request(CmdCode.MainDialogStage, { stageRefId: this.getCurrentRefId() });
  requestMainClothingBattle = (clothingRefId: number[]) => request(CmdCode.MainClothingBattle, { clothingRefId });

  /** Moves the player one step forward, and pays for the step. If there is a box, the response contains its items. */
  requestForward = () =>
    request(CmdCode.MainForward, null, ({ step, eventType, eventId, reward, treasureReward }) => {
      this.state.curStep = step;
      this.state.curEvent = MainlineEventInfo.create(eventType, eventId, { reward, treasureReward });
      MainLineAutoFightMgr.it.updateStepCost();
    });

  requestOptSelect = (select: CmdOptEnum) => request(CmdCode.MainOptSelect, { select });
  requestMainTalentSelect = (talentRefId: number[]) => request(CmdCode.MainTalentSelect, { talentRefId });

  /**
   * Items won by choosing an option, including the gold monthly card's bonus. `result` contains their indexes in the
   * event's `optAResult` or `optBResult`.
   */
  outcomeOf(select: CmdOptEnum, result: readonly number[], eventId = this.state.curEvent?.eventId ?? 0): ItemVO[] {
    const row = StageEventRefMgr.it.getStageEventRefById(eventId);
    const outcomes = (select === CmdOptEnum.A ? row?.optAResult : row?.optBResult) ?? [];
    const change = ActivityProxy.re.storyChange(eMonthCardType.gold);
    return result.map((index) => {
      const [item, count] = outcomes[index];
      return new ItemVO(item, item === DOLLAR ? count + cardStoryBonus(change, count) : count);
    });
  }

  /** Called when the event at the player's current step is finished. */
  leaveEvent(): void {
    this.state.curEvent = null;
  }

  // Reward boxes of passed levels

  addBox(stage: number): void {
    this.state.unTakeLevelRewardIds = [...new Set([...this.state.unTakeLevelRewardIds, stage])];
  }

  requestMainReward = (chapter: number, level: number) =>
    request(CmdCode.MainTakePassReward, { stageRefId: this.getRefId(chapter, level) }, ({ stageRefId }) =>
      this.dropBoxes([stageRefId]),
    );
  requestMainTakePassRewardOneKey = () =>
    request(CmdCode.MainTakePassRewardOneKey, null, ({ stageRefIds }) => this.dropBoxes(stageRefIds));

  private dropBoxes(stages: readonly number[]): void {
    this.state.unTakeLevelRewardIds = this.state.unTakeLevelRewardIds.filter((id) => !stages.includes(id));
  }

  // Auto-walk and auto-play

  requestAutoForward = (status: boolean) =>
    request(CmdCode.MainChangeAutoForward, { status }, (answer) => {
      GlobalData.player.autoForward = answer.status;
    });

  async changeAutoFight(): Promise<void> {
    const isOn = !MainLineAutoFightMgr.it.autoFight;
    await CommonProxy.re.sendPlayerAppendInfoSave(AUTO_PLAY, String(isOn));
    if (isOn) MainLineAutoFightMgr.it.autoState = MainlineAutoFightState.OnGoing;
  }

  /**
   * Applies the auto-play setting that the server has stored. After login, auto-play waits until the player continues
   * the story.
   */
  private updateAutoFight(): void {
    MainLineAutoFightMgr.it.autoFight = CommonProxy.re.getValue(AUTO_PLAY) === 'true';
  }
}
