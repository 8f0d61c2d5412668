import { ItemVO } from '#data/item/ItemVO';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { MainlineAutoFightState } from '#framework/enums/mainline';
import { AppFacade } from '#framework/facade/AppFacade';
import { proxyOf } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { GameLog } from '#framework/log/loggers';
import { hear, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { CmdCode } from '#protocol/codes';
import { type CmdMainGetCurrentStageRspMsg, CmdOptEnum } from '#protocol/net';
import { DialogueRefMgr } from '../plot/DialogueRefMgr';
import type { PlotArgs } from '../plot/PlotArgs';
import { Campaign } from './Campaign';
import { askForDearStep, beginLevel, endLevel, passLevel } from './levels';
import { MainLineAutoFightMgr } from './MainLineAutoFightMgr';
import { MainLineUtil } from './MainLineUtil';
import { MainlineEventInfo } from './MainlineEventInfo';
import { StageEventRefMgr, StageRefMgr, StepRefMgr } from './MainlineRefs';

/** Under which the server keeps her choice that the story plays by itself. */
const AUTO_PLAY = 'MainlineAutoFight';

/** The story: what the player does in it, and what the server says to that. */
export class MainlineProxy extends Campaign {
  static override readonly NAME: string = 'MainlineProxy';

  static get re(): MainlineProxy {
    return proxyOf(this);
  }

  override onRegister(): void {
    hear(CmdCode.MainStageCompleteBc, this, ({ stageRefId }) => {
      this.state.completed = stageRefId;
    });
    AppFacade.it.listen(this, {
      // Once everybody knows.
      [CmdCode.MainStageCompleteBc]: this.settlePassed,
      // An answer may have been lost with the line.
      [NotifyName.SOCKET_RECONNECT_SUC]: () => void this.requestSceneInfo(),
      [NotifyName.MAINLINE_DIALOG_START_LEVEL]: this.onMainLineDialogStartLevel,
      [NotifyName.MAINLINE_DIALOG_PASS_LEVEL]: this.onMainLineDialogPassLevel,
      [CmdCode.PlayerAppendInfo]: this.updateAutoFight,
      [CmdCode.PlayerAppendInfoSave]: this.updateAutoFight,
    });
  }

  override clear(): void {
    super.clear();
    MainLineAutoFightMgr.it.clear();
  }

  /** Where she stands. When this answers, steps and scenes of the chapter are there. */
  async requestSceneInfo(): Promise<void> {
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
      GameLog.error(`there is no level ${stageId}`);
      return;
    }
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

  // A level

  requestMainBeginStage = (stageRefId: number) => request(CmdCode.MainBeginStage, { stageRefId });
  requestMainDialogStage = () => request(CmdCode.MainDialogStage, { stageRefId: this.getCurrentRefId() });
  requestMainClothingBattle = (clothingRefId: number[]) => request(CmdCode.MainClothingBattle, { clothingRefId });

  /** One step, for its price. What a box held comes with the answer. */
  requestForward = () =>
    request(CmdCode.MainForward, null, ({ step, eventType, eventId, reward, treasureReward }) => {
      this.state.curStep = step;
      this.state.curEvent = MainlineEventInfo.create(eventType, eventId, { reward, treasureReward });
      MainLineAutoFightMgr.it.updateStepCost();
    });

  requestOptSelect = (select: CmdOptEnum) => request(CmdCode.MainOptSelect, { select });
  requestMainTalentSelect = (talentRefId: number[]) => request(CmdCode.MainTalentSelect, { talentRefId });

  /** What a decision led to. Once its event is over, the caller says which it was. */
  outcomeOf(select: CmdOptEnum, result: readonly number[], eventId = this.state.curEvent?.eventId ?? 0): ItemVO[] {
    const row = StageEventRefMgr.it.getStageEventRefById(eventId);
    const outcomes = (select === CmdOptEnum.A ? row?.optAResult : row?.optBResult) ?? [];
    return result.map((index) => new ItemVO(outcomes[index][0], outcomes[index][1]));
  }

  /** What waited at this step is over. */
  leaveEvent(): void {
    this.state.curEvent = null;
  }

  // The boxes of passed levels

  requestMainReward = (chapter: number, level: number) =>
    request(CmdCode.MainTakePassReward, { stageRefId: this.getRefId(chapter, level) }, ({ stageRefId }) =>
      this.dropBoxes([stageRefId]),
    );
  requestMainTakePassRewardOneKey = () =>
    request(CmdCode.MainTakePassRewardOneKey, null, ({ stageRefIds }) => this.dropBoxes(stageRefIds));

  private dropBoxes(stages: readonly number[]): void {
    this.state.unTakeLevelRewardIds = this.state.unTakeLevelRewardIds.filter((id) => !stages.includes(id));
  }

  // By itself

  requestAutoForward = (status: boolean) =>
    request(CmdCode.MainChangeAutoForward, { status }, (answer) => {
      GlobalData.player.autoForward = answer.status;
    });

  async changeAutoFight(): Promise<void> {
    const isOn = !MainLineAutoFightMgr.it.autoFight;
    await CommonProxy.re.sendPlayerAppendInfoSave(AUTO_PLAY, String(isOn));
    if (isOn) MainLineAutoFightMgr.it.autoState = MainlineAutoFightState.OnGoing;
  }

  /** After a login the choice is known, but nothing plays until she goes on. */
  private updateAutoFight(): void {
    MainLineAutoFightMgr.it.autoFight = CommonProxy.re.getValue(AUTO_PLAY) === 'true';
  }

  // What is to be seen of a level: `levels.ts`

  /** Its opening scene is over. Who comes back into the level won't see it again. */
  private onMainLineDialogStartLevel({ groupId }: PlotArgs): void {
    this.state.lastDialogId = groupId;
    MainLineUtil.showMapView();
  }

  private onMainLineDialogPassLevel({ groupId, stageRefId }: PlotArgs): void {
    this.state.lastDialogId = groupId;
    passLevel(stageRefId);
  }

  readonly checkShowForwardCostTips = askForDearStep;
  readonly checkShowBeginDialog = beginLevel;
  readonly checkShowEndDialog = endLevel;
  readonly handlePassLevel = passLevel;
}
