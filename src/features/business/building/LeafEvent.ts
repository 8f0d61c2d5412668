import { ItemUtils } from '#data/item/ItemUtils';
import { eBUILDING_RANDOM_EVENT_TYP } from '#framework/enums/buildings';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingRandomEventVO, CmdItemVO } from '#protocol/net';
import { type BuildingRandomEventRef, BuildingRandomEventRefMgr } from './BuildingRefs';

/** Data of an owner event (`LeafEvent`): a random event for the player as shop owner, not at a particular shop. */
export class LeafEventVO {
  readonly expiredTime: number;
  readonly buildEventRef: BuildingRandomEventRef | null;

  constructor({ eventRefId, expiredTime }: MessageBody<CmdBuildingRandomEventVO>) {
    this.expiredTime = longToNumber(expiredTime ?? -1);
    this.buildEventRef = BuildingRandomEventRefMgr.it.getBuildingRandomEventRefById(eventRefId ?? 0);
  }
}

/** Sends the player's decision to the server. Shop id 0 marks events that belong to no particular shop. */
type Settle = (building: 0, event: number, choice?: number) => Promise<unknown>;

export abstract class LeafEvent {
  constructor(
    readonly vo: LeafEventVO,
    private readonly settle: Settle,
  ) {}

  /** Text with which the visitor introduces the event. */
  abstract readonly desc: string;

  /** Opens a dialog in which the player decides about the event. Completes events that need no decision. */
  abstract openEvent(): Promise<unknown> | undefined;

  /** Completes the event. `choice` is the chosen option (1 or 2), or the id of the partner sent on an errand. */
  complete = (choice?: number): Promise<unknown> => this.settle(0, this.vo.buildEventRef!.id, choice);

  /** Opens the dialog with the outcome and the rewards. */
  openReward(reward: readonly MessageBody<CmdItemVO>[], success: boolean, choice: number): void {
    ViewMgr.it.push('ShopManagementSubDialog', [this, success, choice, reward]);
  }
}

/** Random event in which the shop owner chooses between two options. */
export class ChooseEvent extends LeafEvent {
  readonly desc = Language.eventChoice;
  openEvent(): undefined {
    ViewMgr.it.push('ShopManagementDialog', [this]);
  }
}

/** Owner event "errand": the player sends a partner, who may succeed or fail. */
export class SendEvent extends LeafEvent {
  readonly desc = Language.eventErrand;
  openEvent(): undefined {
    ViewMgr.it.push('ShopTalentDialog', [this]);
  }
}

/** Random event in which a visitor brings the shop owner a present. */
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

/** Creates an owner event: a random event for the player as shop owner. Returns null for events at a shop. */
export function createLeafEvent(entry: MessageBody<CmdBuildingRandomEventVO>, settle: Settle): LeafEvent | null {
  const vo = new LeafEventVO(entry);
  const Kind = KINDS[vo.buildEventRef?.type ?? 0];
  return Kind ? new Kind(vo, settle) : null;
}
