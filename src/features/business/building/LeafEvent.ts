import { ItemUtils } from '#data/item/ItemUtils';
import { eBUILDING_RANDOM_EVENT_TYP } from '#framework/enums/buildings';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Body } from '#protocol/message';
import type { CmdBuildingRandomEventVO, CmdItemVO } from '#protocol/net';
import { type BuildingRandomEventRef, BuildingRandomEventRefMgr } from './BuildingRefs';

/** A matter that waits for the owner of the shops, bound to none of them. */
export class LeafEventVO {
  readonly expiredTime: number;
  readonly buildEventRef: BuildingRandomEventRef | null;

  constructor({ eventRefId, expiredTime }: Body<CmdBuildingRandomEventVO>) {
    this.expiredTime = longToNumber(expiredTime ?? -1);
    this.buildEventRef = BuildingRandomEventRefMgr.it.getBuildingRandomEventRefById(eventRefId ?? 0);
  }
}

/** Sends how the owner settled something. */
type Settle = (building: 0, event: number, choice?: number) => Promise<unknown>;

export abstract class LeafEvent {
  constructor(
    readonly vo: LeafEventVO,
    private readonly settle: Settle,
  ) {}

  /** What somebody says who comes with it. */
  abstract readonly desc: string;

  /** Lets the owner settle it. */
  abstract openEvent(): Promise<unknown> | undefined;

  /** `choice` is the option that she took, from 1, or the partner whom she sent. */
  complete = (choice?: number): Promise<unknown> => this.settle(0, this.vo.buildEventRef!.id, choice);

  /** Tells how it ended. */
  openReward(reward: readonly Body<CmdItemVO>[], success: boolean, choice: number): void {
    ViewMgr.it.push('ShopManagementSubDialog', [this, success, choice, reward]);
  }
}

/** Asks for a decision. */
export class ChooseEvent extends LeafEvent {
  readonly desc = Language.eventChoice;
  openEvent(): undefined {
    ViewMgr.it.push('ShopManagementDialog', [this]);
  }
}

/** Needs a partner's help. */
export class SendEvent extends LeafEvent {
  readonly desc = Language.eventErrand;
  openEvent(): undefined {
    ViewMgr.it.push('ShopTalentDialog', [this]);
  }
}

/** Somebody brings a present. */
export class ThankEvent extends LeafEvent {
  readonly desc = Language.eventThanks;
  openEvent = (): Promise<unknown> => this.complete();

  override openReward(reward: readonly Body<CmdItemVO>[]): void {
    ViewMgr.it.push('TalentThankDialog', [this, ItemUtils.server2itemList(reward), false]);
  }
}

const KINDS: Readonly<Record<number, new (vo: LeafEventVO, settle: Settle) => LeafEvent>> = {
  [eBUILDING_RANDOM_EVENT_TYP.choice]: ChooseEvent,
  [eBUILDING_RANDOM_EVENT_TYP.talent]: SendEvent,
  [eBUILDING_RANDOM_EVENT_TYP.thank]: ThankEvent,
};

/** Nothing for events of other kinds, which stand at a shop. */
export function leafEventOf(entry: Body<CmdBuildingRandomEventVO>, settle: Settle): LeafEvent | null {
  const vo = new LeafEventVO(entry);
  const Kind = KINDS[vo.buildEventRef?.type ?? 0];
  return Kind ? new Kind(vo, settle) : null;
}
