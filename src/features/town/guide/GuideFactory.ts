import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { StageRefMgr } from '#features/story/mainline/MainlineRefs';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { EGuideTrigger, type supportedGuideTriggers } from './enums';
import { GuideMgr } from './GuideMgr';
import { GuideNewProxy } from './GuideNewProxy';
import { GuideTrigger, type TriggerKind } from './GuideTrigger';
import type { GuideVO } from './GuideVO';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Id of a story level that the player has passed. Nothing sends this yet. */
    [NotifyName.MAINLINE_ON_PASS_LEVEL_GUIDE]: number;
    [NotifyName.GuideFirstGotoChapter]: number;
  }
}

/** Starts a group of guide steps when the main task `triggerId` is current and has the state `triggerState`. */
const GuideMainTaskTrigger: TriggerKind = {
  listens(step, start) {
    const check = (): void => {
      const task = TaskProxy.re.getFirstMainTask();
      const isDue = task?.type === CmdTaskType.mainType && task.taskRefId === step.getTriggerId();
      if (isDue && task.state === step.getTriggerState()) start();
    };
    return onAny([CmdCode.TaskInfoVobc, NotifyName.GUIDE_TASK_INIT], check);
  },
};

/** Never starts a group: steps of this trigger type are played after the previous step of their group. */
const GuideCustomTrigger: TriggerKind = {};

const GuideNewFnOpenTrigger: TriggerKind = {
  listens: (step, start) => ({ [NotifyName.FUC_OPEN_NEW]: (ids) => ids.includes(step.getTriggerId()) && start() }),
  /** Resumes an interrupted group at login, because the game feature that started the group won't unlock again. */
  initCheck(step, start) {
    if (GuideNewProxy.re.getTrigger(step.getGroupId())) start();
  },
};

/** Starts a group of guide steps when the story level `triggerId` is the last one that the player has passed. */
const GuideMainChangeTrigger: TriggerKind = {
  listens: (step, start) => ({
    [NotifyName.MAINLINE_ON_PASS_LEVEL_GUIDE]: (stage) => stage === step.getTriggerId() && start(),
    [CmdCode.MainGetCurrentStage]: () => {
      const passed = StageRefMgr.it.getStageRefByNextId(MainlineProxy.re.getCurrentRefId());
      if (passed?.stageRefId === step.getTriggerId()) start();
    },
  }),
};

const GuideGameInitTrigger: TriggerKind = { initCheck: (_step, start) => start() };

const isPreviousStepDone = (step: GuideVO): boolean =>
  step.getTriggerId() > 0 && GuideNewProxy.re.isAppointGuideId(step.getTriggerId()) && !GuideNewProxy.re.isAllFinish();

const GuideCompleteGuideIdTrigger: TriggerKind = {
  canTrigger: isPreviousStepDone,
  initCheck: (step, start) => void (isPreviousStepDone(step) && start()),
  listens: (step, start) => ({
    [NotifyName.GuideFinish]: () => isPreviousStepDone(step) && start(),
    [NotifyName.GuideNext]: () => !GuideMgr.it.isActive() && isPreviousStepDone(step) && start(),
  }),
};

/** Starts a group of guide steps when the player first enters a certain story level on this device. */
const GuideFirstGotoTrigger: TriggerKind = {
  listens: (step, start) => ({
    [NotifyName.GuideFirstGotoChapter]: (stage) => {
      if (stage !== step.getExEInfo().refId || UserLocalStore.getFirstGoto(stage)) return;
      UserLocalStore.setFirstGoto(stage);
      start();
    },
  }),
};

const kinds: Readonly<Record<(typeof supportedGuideTriggers)[number], TriggerKind>> = {
  [EGuideTrigger.MainTask]: GuideMainTaskTrigger,
  [EGuideTrigger.Custom]: GuideCustomTrigger,
  [EGuideTrigger.NewFnOpen]: GuideNewFnOpenTrigger,
  [EGuideTrigger.StroyWin]: GuideMainChangeTrigger,
  [EGuideTrigger.GameInit]: GuideGameInitTrigger,
  [EGuideTrigger.CompleteGuideId]: GuideCompleteGuideIdTrigger,
  [EGuideTrigger.FirstGotoGuide]: GuideFirstGotoTrigger,
};

export const GuideFactory = {
  /** Returns `null` for trigger types that the guide doesn't support. */
  createTrigger(step: GuideVO): GuideTrigger | null {
    const kind = (kinds as Partial<Record<EGuideTrigger, TriggerKind>>)[step.getTriggerType()];
    return kind ? new GuideTrigger(step, kind) : null;
  },
};
