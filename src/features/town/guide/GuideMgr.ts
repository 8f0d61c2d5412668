import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { GameLog } from '#framework/log/loggers';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { runIdleCallbacksSoon } from '#framework/view/whenIdle';
import type { GuideGroupVO } from './GuideGroupVO';
import { GuideNewProxy } from './GuideNewProxy';
import { GuideNewAuxiliaryRefMgr, GuideNewRefMgr } from './GuideRefs';
import type { GuideVO } from './GuideVO';
import type { GuideMainScript } from './view/GuideMainScript';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.GuideFinish]: GuideGroupVO;
  }
}

const SKIP = -1;

/** Plays the guide (the tutorial for new players), one group of steps at a time. */
export class GuideMgr {
  /** Creates the overlay that shows the steps of the guide above all views. */
  static openOverlay: () => GuideMainScript;

  static get it(): GuideMgr {
    return singleton(this);
  }

  /** Whether the rule for interrupted groups (`applyResetRule`) has already been applied since login. */
  isRunAuxiliary = false;
  private group: GuideGroupVO | null = null;
  private overlay: GuideMainScript | null = null;

  getCurGroup(): GuideGroupVO | null {
    return this.group;
  }
  isActive(): boolean {
    return this.group !== null;
  }
  /** Current step: an auxiliary step if there is one, otherwise the next step of the group. */
  get step(): GuideVO | null {
    return this.group && (GuideNewAuxiliaryRefMgr.it.getTopGuide() ?? this.group.getTopGuide());
  }

  private setGroup(group: GuideGroupVO | null): void {
    if (group !== this.group) this.removeGuideUI();
    this.group = group;
    if (!group) Global.logGuideId = 0;
  }

  /** Starts a group unless it is done, has already begun, or was started too often. */
  triggerAndStart(group: GuideGroupVO): void {
    if (group.isDone()) return;
    const most = group.getStartGuide().getExEInfo().triggerCount;
    const count = GuideNewProxy.re.getTrigger(group.groupId)?.count ?? 0;
    if (most !== undefined && count >= most) return;
    if (!GuideNewProxy.re.pushActivite(group)) return;
    void group.addTriggerAndSave();
    this.start();
  }

  /** Selects the group to play now. If this interrupts another group, that group continues later. */
  start(): void {
    const group = GuideNewProxy.re.getTopGroup();
    this.setGroup(group?.canTrigger() ? group : null);
    if (this.group) this.applyResetRule(this.group);
    if (this.group?.isOvertaken()) this.group.allDone();
    // The group may already be done, because all of its steps were skipped.
    if (this.group?.isDone()) this.finish(this.group);
    else this.run();
  }

  /**
   * Applies `resetRefId` when the player returns to an interrupted group: plays auxiliary steps first, or skips steps.
   * Runs only once after each login. Skips the first login on a device, no matter which account it is.
   */
  private applyResetRule(group: GuideGroupVO): void {
    const rule = group.getTopGuide()?.getRef().resetRefId;
    if (!rule || this.isRunAuxiliary || UserLocalStore.getGetInfoGuideNum() <= 1) return;
    this.isRunAuxiliary = true;
    const [first = 0] = parseNumbers(rule);
    if (first > 0) GuideNewAuxiliaryRefMgr.it.initGuideVO(first);
    for (let top = group.getTopGuide(); top && parseNumbers(top.getRef().resetRefId).includes(SKIP); ) {
      top.done();
      top = group.getTopGuide();
    }
  }

  /** Shows the current step. If the step doesn't darken the screen, opens the dialogs that are waiting. */
  run(): void {
    const { step } = this;
    if (!step?.needMask) runIdleCallbacksSoon();
    if (!step) return;
    Global.logGuideId = step.refId;
    if (step.getTrigger()) {
      this.overlay ??= GuideMgr.openOverlay();
      this.overlay.play(step);
    } else {
      GameLog.error(`Skipping step ${step.refId} of the guide, because no action can complete it.`);
      this.next(step);
    }
  }

  /** Completes a step. Its group makes progress even if another group is being played. */
  next(step: GuideVO): void {
    if (step.isDone) return;
    if (GuideNewAuxiliaryRefMgr.it.has(step)) {
      step.done();
      this.removeGuideUI();
      this.run();
      return;
    }
    const group = GuideNewRefMgr.it.getGroup(step.getGroupId());
    if (!group?.steps.includes(step)) return;
    void group.sendPlayerGuide(step.refId);
    group.done(step);
    if (group.isDone()) {
      this.finish(group);
      return;
    }
    if (step.getRef().must === 1) void group.pushFinishAndSave(step.refId);
    if (group !== this.group) return;
    this.removeGuideUI();
    this.run();
  }

  /** Skips the rest of the current group. */
  end(): void {
    const { group } = this;
    if (!group) return;
    GuideNewAuxiliaryRefMgr.it.clear();
    group.allDone();
    this.finish(group);
  }

  private finish(group: GuideGroupVO): void {
    void group.pushFinishAndSave(group.getEndGuide().refId);
    if (group === this.group) this.setGroup(null);
    EventCenter.eventAll(NotifyName.GuideFinish, group);
    this.start();
  }

  runByUIIds(ids: number | readonly number[]): void {
    if (this.group?.checkUIIds(ids)) this.run();
  }

  /** Ends a group early: saves the group's progress up to the step `guideId`, then selects the next group. */
  async forceFinishGuide(groupId: number, guideId: number): Promise<void> {
    const group = GuideNewRefMgr.it.getGroup(groupId);
    if (!group) return;
    this.setGroup(null);
    GuideNewProxy.re.removeActivite(groupId);
    await group.pushFinishAndSave(guideId);
    this.start();
  }

  /** Restarts a group with the step after `guideId`. */
  forceStartGuide(groupId: number, guideId: number): void {
    const group = GuideNewRefMgr.it.getGroup(groupId);
    if (!group) return;
    group.reset(guideId);
    group.init();
    this.triggerAndStart(group);
  }

  removeGuideUI(): void {
    this.overlay?.play(null);
  }

  /** Removes the groups and the overlay at logout. */
  clear(): void {
    this.setGroup(null);
    GuideNewRefMgr.it.clear();
    GuideNewAuxiliaryRefMgr.it.clear();
    this.overlay?.owner.destroy();
    this.overlay = null;
  }
}

const parseNumbers = (rule: string): number[] => (rule ? rule.split(',').map(Number) : []);
