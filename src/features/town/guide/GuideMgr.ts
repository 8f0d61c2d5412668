import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { GameLog } from '#framework/log/loggers';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { lookForCalmSoon } from '#framework/view/whenIdle';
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

/** Plays the guide, one group at a time. */
export class GuideMgr {
  /** Lays the screen over everything on which steps are shown. */
  static openOverlay: () => GuideMainScript;

  static get it(): GuideMgr {
    return singleton(this);
  }

  /** In this visit she has been led back already to where she was. */
  isRunAuxiliary = false;
  private group: GuideGroupVO | null = null;
  private overlay: GuideMainScript | null = null;

  getCurGroup(): GuideGroupVO | null {
    return this.group;
  }
  isActive(): boolean {
    return this.group !== null;
  }
  /** The step that is due. */
  get step(): GuideVO | null {
    return this.group && (GuideNewAuxiliaryRefMgr.it.getTopGuide() ?? this.group.getTopGuide());
  }

  private setGroup(group: GuideGroupVO | null): void {
    if (group !== this.group) this.removeGuideUI();
    this.group = group;
    if (!group) Global.logGuideId = 0;
  }

  /** A group's time has come. */
  triggerAndStart(group: GuideGroupVO): void {
    if (group.isDone()) return;
    const most = group.getStartGuide().getExEInfo().triggerCount;
    const count = GuideNewProxy.re.getTrigger(group.groupId)?.count ?? 0;
    if (most !== undefined && count >= most) return;
    if (!GuideNewProxy.re.pushActivite(group)) return;
    void group.addTriggerAndSave();
    this.start();
  }

  /** Takes up the group that is due. One that played until now waits for its end. */
  start(): void {
    const group = GuideNewProxy.re.getTopGroup();
    this.setGroup(group?.canTrigger() ? group : null);
    if (this.group) this.leadBack(this.group);
    if (this.group?.isOvertaken()) this.group.allDone();
    // Nothing may be left of it.
    if (this.group?.isDone()) this.finish(this.group);
    else this.run();
  }

  /** Once in each later visit: a step may begin with others that lead to it, or be left out. */
  private leadBack(group: GuideGroupVO): void {
    const rule = group.getTopGuide()?.getRef().resetRefId;
    if (!rule || this.isRunAuxiliary || UserLocalStore.getGetInfoGuideNum() <= 1) return;
    this.isRunAuxiliary = true;
    const [first = 0] = numbersIn(rule);
    if (first > 0) GuideNewAuxiliaryRefMgr.it.initGuideVO(first);
    for (let top = group.getTopGuide(); top && numbersIn(top.getRef().resetRefId).includes(SKIP); ) {
      top.done();
      top = group.getTopGuide();
    }
  }

  /** Shows the step that is due. Where it leaves her free, others may have waited for that. */
  run(): void {
    const { step } = this;
    if (!step?.needMask) lookForCalmSoon();
    if (!step) return;
    Global.logGuideId = step.refId;
    if (step.getTrigger()) {
      this.overlay ??= GuideMgr.openOverlay();
      this.overlay.play(step);
    } else {
      GameLog.error(`Nothing can end step ${step.refId} of the guide: it is left out.`);
      this.next(step);
    }
  }

  /** A step is done. It moves its own group on, whichever is playing now. */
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

  /** She goes on without the guide. */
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

  /** As if she had come up to a step. */
  async forceFinishGuide(groupId: number, guideId: number): Promise<void> {
    const group = GuideNewRefMgr.it.getGroup(groupId);
    if (!group) return;
    this.setGroup(null);
    GuideNewProxy.re.removeActivite(groupId);
    await group.pushFinishAndSave(guideId);
    this.start();
  }

  /** Once more, from the step after this one. */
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

  /** At the logout. */
  clear(): void {
    this.setGroup(null);
    GuideNewRefMgr.it.clear();
    GuideNewAuxiliaryRefMgr.it.clear();
    this.overlay?.owner.destroy();
    this.overlay = null;
  }
}

const numbersIn = (rule: string): number[] => (rule ? rule.split(',').map(Number) : []);
