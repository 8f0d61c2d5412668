import { TaskProxy } from '#features/town/task/TaskProxy';
import { TaskState } from '#protocol/net';
import { EGuideTrigger } from './enums';
import { GuideNewProxy } from './GuideNewProxy';
import { GuideNewRefMgr } from './GuideRefs';
import { GuideVO } from './GuideVO';

const REPEATABLE = [EGuideTrigger.Obtain, EGuideTrigger.MainTaskEvent];

/** Group of steps in the guide (the tutorial for new players), which are played one after the other. */
export class GuideGroupVO {
  steps: readonly GuideVO[] = [];

  private constructor(readonly groupId: number) {}

  /** Creates a group. Its steps up to the step with the id `doneUpTo` are marked as done. */
  static create(groupId: number, doneUpTo = 0): GuideGroupVO {
    return new GuideGroupVO(groupId).reset(doneUpTo);
  }

  reset(doneUpTo = 0): this {
    this.clear();
    this.steps = GuideNewRefMgr.it.getGroupRefs(this.groupId).map((row) => GuideVO.create(row));
    this.done(this.steps.find(({ refId }) => refId === doneUpTo));
    return this;
  }

  /** Initialises the last step first, because initialising the first step may start the whole group. */
  init(): void {
    for (const step of this.steps.toReversed()) step.init();
  }

  clear(): void {
    for (const step of this.steps) step.clear();
  }

  /** Marks a step and all earlier steps of the group as done. Does nothing if `step` is undefined. */
  done(step: GuideVO | undefined): void {
    const last = step ? this.steps.indexOf(step) : -1;
    for (const each of this.steps.slice(0, last + 1)) each.done();
  }

  allDone(): void {
    for (const step of this.steps) step.done();
  }

  isDone(): boolean {
    return this.steps.every(({ isDone }) => isDone);
  }

  /** Whether the group is outdated, because it leads the player to a main task that isn't the current task any more. */
  isPast(): boolean {
    const task = this.leadsToTask ? TaskProxy.re.getFirstMainTask() : undefined;
    return task !== undefined && task.taskRefId !== this.getStartGuide().getTriggerId();
  }

  /**
   * Whether `step` is needless, because the player can already tap the control of the next step. Always false except
   * for the first step of a group that leads the player to a main task.
   */
  isThere(step: GuideVO): boolean {
    const isFirst = this.leadsToTask && step === this.getStartGuide();
    return isFirst && (this.getNextGuide(step.refId)?.getTrigger()?.checkNodeEnable() ?? false);
  }

  private get leadsToTask(): boolean {
    const start = this.getStartGuide();
    return start.getTriggerType() === EGuideTrigger.MainTask && start.getTriggerState() === TaskState.Accepted;
  }

  /**
   * Whether the player has completed the last step of this group, or a later step of the guide. Always false for groups
   * that don't start after another step.
   */
  isOvertaken(): boolean {
    const isNext = this.getStartGuide().getTriggerType() === EGuideTrigger.CompleteGuideId;
    return isNext && GuideNewProxy.re.isAppointGuideId(this.getEndGuide().refId);
  }

  isRepeat(): boolean {
    return REPEATABLE.includes(this.getStartGuide().getTriggerType());
  }

  /** Whether the next step can be played. Also true for steps without a trigger, so that the guide can skip them. */
  canTrigger(): boolean {
    const top = this.getTopGuide();
    return this.isRepeat() || (top !== null && (top.getTrigger()?.canTrigger() ?? true));
  }

  /** Next step that the player must complete, or `null` if the group is done. */
  getTopGuide(): GuideVO | null {
    return this.steps.find(({ isDone }) => !isDone) ?? null;
  }
  getStartGuide(): GuideVO {
    return this.steps[0]!;
  }
  getEndGuide(): GuideVO {
    return this.steps.at(-1)!;
  }
  getNextGuide(refId: number): GuideVO | null {
    const index = this.steps.findIndex((step) => step.refId === refId);
    return index < 0 ? null : (this.steps[index + 1] ?? null);
  }

  /**
   * Whether an unfinished step of the group points to one of the controls with these guide ids. Always true without
   * `ids`.
   */
  checkUIIds(ids?: number | readonly number[]): boolean {
    if (ids === undefined) return true;
    const wanted = [ids].flat();
    return this.steps.some(
      (step) => !step.isDone && wanted.includes(step.getUIId()) && step.getTrigger()?.canTrigger(),
    );
  }

  pushFinishAndSave(guideId: number): Promise<void> {
    return GuideNewProxy.re.pushFinishAndSave(this.groupId, guideId);
  }
  sendPlayerGuide(guideId: number): Promise<unknown> {
    return GuideNewProxy.re.sendPlayerGuide(guideId, this.groupId);
  }
  addTriggerAndSave(): Promise<void> {
    const { re } = GuideNewProxy;
    return re.pushTriggerAndSave(this.groupId, (re.getTrigger(this.groupId)?.count ?? 0) + 1);
  }
}
