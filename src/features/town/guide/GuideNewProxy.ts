import { CommonProxy } from '#data/player/CommonProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { EGuideSkip, EGuideTrigger } from './enums';
import type { GuideGroupVO } from './GuideGroupVO';
import { GuideMgr } from './GuideMgr';
import { GuideNewRefMgr } from './GuideRefs';
import { GUIDE_PROGRESS_KEY, type GuideStepParams } from './tables';

const START_COUNTS_KEY = 'CGuideKeyTrigger';

interface Finished {
  readonly groupId: number;
  /** Id of the last step that the player has completed in this group. Not the guide id of a control. */
  guideId: number;
}

interface StartCount {
  readonly groupId: number;
  count: number;
}

interface State {
  finished: Finished[];
  triggered: StartCount[];
  /** Groups that have started and aren't complete yet. New groups are added at the end. */
  active: GuideGroupVO[];
}

/** The player's progress in the guide, which is saved on the server. */
export class GuideNewProxy extends StateProxy<State> {
  static override readonly NAME: string = 'GuideNewProxy';
  declare static readonly re: GuideNewProxy;

  protected fresh(): State {
    return { finished: [], triggered: [], active: [] };
  }

  override onRegister(): void {
    EventCenter.ED.on(String(CmdCode.PlayerAppendInfo), this, this.load);
    EventCenter.ED.on(NotifyName.OpenView, this, this.keepClosed);
  }

  override clear(): void {
    super.clear();
    GuideMgr.it.isRunAuxiliary = false;
  }

  private load(): void {
    this.state.finished = CommonProxy.re.getJson(GUIDE_PROGRESS_KEY, []);
    this.state.triggered = CommonProxy.re.getJson(START_COUNTS_KEY, []);
  }

  /** Closes a view again if the current step requires it to stay closed. */
  private keepClosed(view: string): void {
    if (GuideMgr.it.getCurGroup()?.getTopGuide()?.getExEInfo().closeMediatorName === view) ViewMgr.it.popByName(view);
  }

  get finishGroups(): readonly Finished[] {
    return this.state.finished;
  }
  get triggerGroups(): readonly StartCount[] {
    return this.state.triggered;
  }

  isFinish(groupId: number): boolean {
    return this.findFinish(groupId) !== undefined;
  }
  findFinish(groupId: number): Finished | undefined {
    return this.state.finished.find((record) => record.groupId === groupId);
  }
  getTrigger(groupId: number): StartCount | undefined {
    return this.state.triggered.find((record) => record.groupId === groupId);
  }

  /** Whether the player has completed the last step of every group. */
  isAllFinish(): boolean {
    return GuideNewRefMgr.it.getOrderGroups().every(({ groupId }) => this.isGroupComplete(groupId));
  }
  private isGroupComplete(groupId: number): boolean {
    return this.findFinish(groupId)?.guideId === GuideNewRefMgr.it.getGroupEnd(groupId)?.refId;
  }

  /** Whether the player has completed the step with this id, or any later step of the guide. */
  isAppointGuideId(guideId: number): boolean {
    return this.state.finished.some((record) => record.guideId >= guideId);
  }

  /**
   * Returns the group to play now. Groups whose next step darkens the screen come first, groups about main task events
   * last. Among equal groups, returns the one that started last.
   */
  getTopGroup(): GuideGroupVO | null {
    if (this.isAllFinish()) return null;
    const rank = (group: GuideGroupVO): number => {
      if (group.getStartGuide().getTriggerType() === EGuideTrigger.MainTaskEvent) return 0;
      return group.getTopGuide()?.needMask ? 2 : 1;
    };
    this.state.active.sort((a, b) => rank(a) - rank(b));
    return this.state.active.at(-1) ?? null;
  }

  /** Parameters of the guide's current step. The main city, for example, checks `isMainTaskDialog`. */
  topInfo(): GuideStepParams {
    return this.getTopGroup()?.getTopGuide()?.getExEInfo() ?? {};
  }

  /** Stores the last completed step of a group. Deactivates the group after its final step. */
  pushFinish(groupId: number, guideId: number): void {
    const known = this.findFinish(groupId);
    if (known) known.guideId = guideId;
    else this.state.finished.push({ groupId, guideId });
    if (this.isGroupComplete(groupId)) this.removeActivite(groupId);
  }

  pushTrigger(groupId: number, count: number): void {
    const known = this.getTrigger(groupId);
    if (known) known.count = count;
    else this.state.triggered.push({ groupId, count });
  }

  pushFinishAndSave(groupId: number, guideId: number): Promise<void> {
    this.pushFinish(groupId, guideId);
    return save(GUIDE_PROGRESS_KEY, this.state.finished);
  }

  pushTriggerAndSave(groupId: number, count: number): Promise<void> {
    this.pushTrigger(groupId, count);
    return save(START_COUNTS_KEY, this.state.triggered);
  }

  /** Marks a group as active, so that it can be played. Returns false if the group was already active. */
  pushActivite(group: GuideGroupVO): boolean {
    const { active } = this.state;
    if (active.includes(group)) return false;
    active.push(group);
    return true;
  }

  removeActivite(groupId: number): void {
    const index = this.state.active.findIndex((group) => group.groupId === groupId);
    if (index >= 0) this.state.active.splice(index, 1);
  }

  async sendPlayerGuide(guideId: number, groupId: number): Promise<unknown> {
    const row = GuideNewRefMgr.it.getRef(guideId);
    if (!row) return undefined;
    const { order, skipType, must } = row;
    const canPass = [EGuideSkip.MaskAndSkip, EGuideSkip.NoMaskAndSkip].includes(skipType);
    return SocketMgr.it.send(CmdCode.GuideRecord, { guideId, groupId, order, canPass, key: must > 0 }, true);
  }
}

/** Saves the data of all groups each time, because an earlier save may have failed. */
async function save(key: string, records: readonly object[]): Promise<void> {
  if (records.length > 0) await CommonProxy.re.sendPlayerAppendInfoSave(key, JSON.stringify(records), true);
}
