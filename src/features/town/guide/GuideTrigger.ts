import type { Node } from '#engine/Node';
import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { CGuideUid } from '#framework/enums/guide';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Global } from '#framework/util/Global';
import { actionOf, type GuideAction } from './actions';
import type { GuideGroupVO } from './GuideGroupVO';
import { GuideMgr } from './GuideMgr';
import { GuideNewRefMgr } from './GuideRefs';
import { GuideUIMgr } from './GuideUIMgr';
import { GuideUtils } from './GuideUtils';
import type { GuideVO } from './GuideVO';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** The step that is done. */
    [NotifyName.GuideNext]: GuideVO;
  }
}

/** The pages of the main city, by the controls that lead there. */
const pages = (): Readonly<Record<number, MainCityTab>> => ({
  [CGuideUid.uid1]: MainCityTab.Home,
  [CGuideUid.uid102]: MainCityTab.mainShop,
  [CGuideUid.uid103]: MainCityTab.Building,
});

/** What starts a group, by the kind that its steps name. */
export interface TriggerKind {
  listens?(step: GuideVO, start: () => void): EventHandlers;
  /** When the groups are built, at each login. */
  initCheck?(step: GuideVO, start: () => void): void;
  /** Whether the step may be played. */
  canTrigger?(step: GuideVO): boolean;
}

/** Starts its step's group when the time has come. While the step is played, it counts what she does. */
export class GuideTrigger {
  private step: GuideVO | null;
  private readonly action: GuideAction | undefined;
  private isRunning = false;
  /** How often she has done what the step asks for. */
  clickCount = 0;

  constructor(
    step: GuideVO,
    private readonly kind: TriggerKind,
  ) {
    this.step = step;
    this.action = actionOf(step.getExEInfo());
    AppFacade.it.listen(this, kind.listens?.(step, this.start) ?? {});
  }

  private readonly start = (): void => {
    const group = this.getGroupVO();
    if (group) GuideMgr.it.triggerAndStart(group);
  };

  initCheck(): void {
    if (this.step) this.kind.initCheck?.(this.step, this.start);
  }

  canTrigger(): boolean {
    return this.step !== null && (this.kind.canTrigger?.(this.step) ?? true);
  }

  clear(): void {
    AppFacade.it.news.release(this);
    this.clickCount = 0;
    this.step = null;
  }

  getGuideVO(): GuideVO | null {
    return this.step;
  }
  getGroupVO(): GuideGroupVO | null {
    return this.step && GuideNewRefMgr.it.getGroup(this.step.getGroupId());
  }

  // The control that the step points at

  needUI(): boolean {
    return (this.step?.getUIId() ?? 0) !== 0;
  }
  getUI(): Node | null {
    return this.step && GuideUIMgr.find(this.step);
  }
  hasUI(): boolean {
    return this.getUI() !== null;
  }
  checkNodeEnable(): boolean {
    const control = this.getUI();
    return control !== null && GuideUtils.isTop(control);
  }

  // What she does

  /** What the step is for has come about already. */
  get isReached(): boolean {
    if (!this.step) return false;
    const group = this.getGroupVO();
    const isLate = group?.getStartGuide() === this.step && group.isPast();
    // She may have gone there another way.
    const isThere = pages()[this.step.getUIId()] === Global.curMainCityTab;
    return isLate || isThere || (this.action?.isReached?.(this.step.getExEInfo()) ?? false);
  }

  /** A tap on the control. It says nothing where the step waits for something else. */
  tapped(): void {
    if (!this.action?.endsStep) this.guideNext();
  }

  guideNext(): void {
    if (this.step && ++this.clickCount >= this.step.getRef().exeCount) this.finish();
  }

  finish(): void {
    if (!this.step) return;
    this.clickCount = 0;
    EventCenter.eventAll(NotifyName.GuideNext, this.step);
  }

  /** Once, as soon as the step can be played. */
  exeStartScript(): void {
    const { action, step } = this;
    if (this.isRunning || !action || !step) return;
    this.isRunning = true;
    AppFacade.it.listen(this, action.listens?.(step.getExEInfo(), () => this.finish()) ?? {});
    action.exeUI?.(step.getExEInfo(), () => this.finish());
  }
}
