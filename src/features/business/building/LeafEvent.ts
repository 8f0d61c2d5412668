import { ItemUtils } from '#data/item/ItemUtils';
import { eBUILDING_RANDOM_EVENT_TYP } from '#framework/enums/buildings';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingRandomEventVO, CmdItemVO } from '#protocol/net';
import { type BuildingRandomEventRef, BuildingRandomEventRefMgr } from './BuildingRefs';

/** Random event for the owner of the shops that belongs to no single shop. */
export class LeafEventVO {
  readonly expiredTime: number;
  readonly buildEventRef: BuildingRandomEventRef | null;

  constructor({ eventRefId, expiredTime }: MessageBody<CmdBuildingRandomEventVO>) {
    this.expiredTime = longToNumber(expiredTime ?? -1);
    this.buildEventRef = BuildingRandomEventRefMgr.it.getBuildingRandomEventRefById(eventRefId ?? 0);
  }
}

/** Sends the player's decision to the server. Building 0 marks events that belong to no single shop. */
type Settle = (building: 0, event: number, choice?: number) => Promise<unknown>;

export abstract class LeafEvent {
  constructor(
    readonly vo: LeafEventVO,
    private readonly settle: Settle,
  ) {}

  /** Words of the visitor who brings the event. */
  abstract readonly desc: string;

  /** Opens the dialog for the player's decision, or completes the event if there is none to make. */
  abstract openEvent(): Promise<unknown> | undefined;

  /** `choice` is the chosen option, counted from 1, or the id of the partner who was sent. */
  complete = (choice?: number): Promise<unknown> => this.settle(0, this.vo.buildEventRef!.id, choice);

  /** Shows the outcome and the rewards. */
  openReward(reward: readonly MessageBody<CmdItemVO>[], success: boolean, choice: number): void {
    ViewMgr.it.push('ShopManagementSubDialog', [this, success, choice, reward]);
  }
}

/** Event with two options. */
export class ChooseEvent extends LeafEvent {
  readonly desc = Language.eventChoice;
  openEvent(): undefined {
    ViewMgr.it.push('ShopManagementDialog', [this]);
  }
}

/** Errand that the player sends a partner on. */
export class SendEvent extends LeafEvent {
  readonly desc = Language.eventErrand;
  openEvent(): undefined {
    ViewMgr.it.push('ShopTalentDialog', [this]);
  }
}

/** Visit that brings a present. */
export class ThankEvent extends LeafEvent {
  readonly desc = Language.eventThanks;
  openEvent = (): Promise<unknown> => this.complete();

  override openReward(reward: readonly MessageBody<CmdItemVO>[]): void {
    ViewMgr.it.push('TalentThankDialog', [this, ItemUtils.server2itemList(reward), false]);
  }
}

const KINDS: Readonly<Record<number, new (vo: LeafEventVO, settle: Settle) => LeafEvent>> = {
  [eBUILDING_RANDOM_EVENT_TYP.choice]: ChooseEvent,
  [eBUILDING_RANDOM_EVENT_TYP.talent]: SendEvent,
  [eBUILDING_RANDOM_EVENT_TYP.thank]: ThankEvent,
};

/** Returns null for events of other kinds: those belong to a shop. */
export function createLeafEvent(entry: MessageBody<CmdBuildingRandomEventVO>, settle: Settle): LeafEvent | null {
  const vo = new LeafEventVO(entry);
  const Kind = KINDS[vo.buildEventRef?.type ?? 0];
  return Kind ? new Kind(vo, settle) : null;
}
