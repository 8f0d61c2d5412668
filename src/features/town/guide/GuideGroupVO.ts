import { TaskProxy } from '#features/town/task/TaskProxy';
import { TaskState } from '#protocol/net';
import { EGuideTrigger } from './enums';
import { GuideNewProxy } from './GuideNewProxy';
import { GuideNewRefMgr } from './GuideRefs';
import { GuideVO } from './GuideVO';

const REPEATABLE = [EGuideTrigger.Obtain, EGuideTrigger.MainTaskEvent];

/** Steps that belong together: the guide plays them from the first to the last. */
export class GuideGroupVO {
  steps: readonly GuideVO[] = [];

  private constructor(readonly groupId: number) {}

  /** As she left it: done up to a step, or from the beginning. */
  static create(groupId: number, doneUpTo = 0): GuideGroupVO {
    return new GuideGroupVO(groupId).reset(doneUpTo);
  }

  reset(doneUpTo = 0): this {
    this.clear();
    this.steps = GuideNewRefMgr.it.getGroupRefs(this.groupId).map((row) => GuideVO.create(row));
    this.done(this.steps.find(({ refId }) => refId === doneUpTo));
    return this;
  }

  /** The first step last: it may start the group at once, and then any of the others may be due. */
  init(): void {
    for (const step of this.steps.toReversed()) step.init();
  }

  clear(): void {
    for (const step of this.steps) step.clear();
  }

  /** With all that comes before it. */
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

  /** It led her to do a main task, and she has its reward already: she was quicker, or did it without the guide. */
  isPast(): boolean {
    const task = this.leadsToTask ? TaskProxy.re.getFirstMainTask() : undefined;
    return task !== undefined && task.taskRefId !== this.getStartGuide().getTriggerId();
  }

  /** Its first step only leads to where she is already: she took another way. */
  isThere(step: GuideVO): boolean {
    const isFirst = this.leadsToTask && step === this.getStartGuide();
    return isFirst && (this.getNextGuide(step.refId)?.getTrigger()?.checkNodeEnable() ?? false);
  }

  private get leadsToTask(): boolean {
    const start = this.getStartGuide();
    return start.getTriggerType() === EGuideTrigger.MainTask && start.getTriggerState() === TaskState.Accepted;
  }

  /** It only follows other steps, and she has come further: she left while she did what its last step asks for. */
  isOvertaken(): boolean {
    const isNext = this.getStartGuide().getTriggerType() === EGuideTrigger.CompleteGuideId;
    return isNext && GuideNewProxy.re.isAppointGuideId(this.getEndGuide().refId);
  }

  isRepeat(): boolean {
    return REPEATABLE.includes(this.getStartGuide().getTriggerType());
  }

  /** A step that nothing can start ends by itself, and holds nobody up. */
  canTrigger(): boolean {
    const top = this.getTopGuide();
    return this.isRepeat() || (top !== null && (top.getTrigger()?.canTrigger() ?? true));
  }

  /** The step that is due. */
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

  /** Whether one of the controls belongs to a step that is still to come. */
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
