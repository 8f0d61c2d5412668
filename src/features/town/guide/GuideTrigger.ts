import type { Node } from '#engine/Node';
import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { CGuideUid } from '#framework/enums/guide';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Global } from '#framework/util/Global';
import { type GuideAction, guideActionOf } from './actions';
import type { GuideGroupVO } from './GuideGroupVO';
import { GuideMgr } from './GuideMgr';
import { GuideNewRefMgr } from './GuideRefs';
import { GuideUIMgr } from './GuideUIMgr';
import { GuideUtils } from './GuideUtils';
import type { GuideVO } from './GuideVO';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when a step of the guide is completed, with this step. */
    [NotifyName.GuideNext]: GuideVO;
  }
}

/** Tabs of the main city by the guide ids of their buttons. */
const tabsByGuideId = (): Readonly<Record<number, MainCityTab>> => ({
  [CGuideUid.uid1]: MainCityTab.Home,
  [CGuideUid.uid102]: MainCityTab.mainShop,
  [CGuideUid.uid103]: MainCityTab.Building,
});

/** Defines which events start a group of guide steps. There is one definition for each trigger type. */
export interface TriggerKind {
  listens?(step: GuideVO, start: () => void): EventHandlers;
  /** Called when the group is built, for example at login. Calls `start` if the condition is already met. */
  initCheck?(step: GuideVO, start: () => void): void;
  /** Whether the step can be played now. Without this function, it always can. */
  canTrigger?(step: GuideVO): boolean;
}

/** Starts a group of guide steps when its condition is met, and counts the taps that complete a step. */
export class GuideTrigger {
  private step: GuideVO | null;
  private readonly action: GuideAction | undefined;
  private isRunning = false;
  /** How often the player has tapped the step's control. */
  clickCount = 0;

  constructor(
    step: GuideVO,
    private readonly kind: TriggerKind,
  ) {
    this.step = step;
    this.action = guideActionOf(step.getExEInfo());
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

  /** Whether the player has already reached the step's goal, so that the step can be completed without a tap. */
  get isReached(): boolean {
    if (!this.step) return false;
    const group = this.getGroupVO();
    const isLate = group?.getStartGuide() === this.step && group.isPast();
    // The step may point to the button of a tab that the player has already opened.
    const isThere = tabsByGuideId()[this.step.getUIId()] === Global.curMainCityTab;
    return isLate || isThere || (this.action?.isReached?.(this.step.getExEInfo()) ?? false);
  }

  /** Counts a tap on the step's control, unless the step ends with an event instead of taps. */
  tapped(): void {
    if (!this.action?.endsStep) this.guideNext();
  }

  /** Counts a tap or a similar event. Finishes the step after as many as its `exeCount`. */
  guideNext(): void {
    if (this.step && ++this.clickCount >= this.step.getRef().exeCount) this.finish();
  }

  finish(): void {
    if (!this.step) return;
    this.clickCount = 0;
    EventCenter.eventAll(NotifyName.GuideNext, this.step);
  }

  /** Runs the step's action once, as soon as the step can be played. */
  exeStartScript(): void {
    const { action, step } = this;
    if (this.isRunning || !action || !step) return;
    this.isRunning = true;
    AppFacade.it.listen(this, action.listens?.(step.getExEInfo(), () => this.finish()) ?? {});
    action.exeUI?.(step.getExEInfo(), () => this.finish());
  }
}
