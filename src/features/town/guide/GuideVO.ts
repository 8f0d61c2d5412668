import { EGuideSkip, EGuideTips, type EGuideTrigger } from './enums';
import { GuideFactory } from './GuideFactory';
import type { GuideTrigger } from './GuideTrigger';
import type { GuideRow, GuideStepParams } from './tables';

const NOTHING: GuideStepParams = {};

/** Single step of the guide: its row in the design table, and whether it is done. */
export class GuideVO {
  private trigger: GuideTrigger | null = null;
  private finished = false;

  private constructor(private readonly row: GuideRow) {}

  static create(row: GuideRow): GuideVO {
    return new GuideVO(row);
  }
  static auxiliaryCreate(row: GuideRow): GuideVO {
    return new GuideVO(row);
  }

  /** Starts listening to the events that trigger the step. */
  init(): void {
    this.release();
    this.trigger = GuideFactory.createTrigger(this);
    this.trigger?.initCheck();
  }

  done(): void {
    this.release();
    this.finished = true;
  }

  clear(): void {
    this.release();
    this.finished = false;
  }

  private release(): void {
    this.trigger?.clear();
    this.trigger = null;
  }

  get refId(): number {
    return this.row.refId;
  }
  get isDone(): boolean {
    return this.finished;
  }
  getRef(): GuideRow {
    return this.row;
  }
  getUIId(): number {
    return this.row.uiId;
  }
  getExEInfo(): GuideStepParams {
    return this.row.exeInfo ?? NOTHING;
  }
  getTrigger(): GuideTrigger | null {
    return this.trigger;
  }
  getTriggerType(): EGuideTrigger {
    return this.row.triggerType;
  }
  getTriggerId(): number {
    return this.row.triggerId;
  }
  getTriggerState(): number {
    return this.row.triggerState;
  }
  getSkipType(): EGuideSkip {
    return this.row.skipType;
  }
  getTipType(): EGuideTips {
    return this.row.tipType;
  }
  getTipLayout(): number {
    return this.row.tipLayout;
  }
  getGroupId(): number {
    return this.row.group;
  }

  /** Whether everything except the control is darkened. */
  get needMask(): boolean {
    return [EGuideSkip.MaskAndSkip, EGuideSkip.MaskAndNoSkip].includes(this.row.skipType);
  }
  /** Whether the player may skip the rest of the group. */
  get needSkip(): boolean {
    return [EGuideSkip.MaskAndSkip, EGuideSkip.NoMaskAndSkip].includes(this.row.skipType);
  }
  /** Whether a tap beside the control highlights the control. */
  get needFocus(): boolean {
    return this.row.skipType === EGuideSkip.NoMaskAndNoSkip;
  }
  get needHand(): boolean {
    return [EGuideTips.Normal, EGuideTips.Dialog, EGuideTips.Finger].includes(this.row.tipType);
  }
}
