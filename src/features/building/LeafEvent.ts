import { dataHooks } from '#data/hooks';
import { ItemUtils } from '#data/item/ItemUtils';
import { eBUILDING_RANDOM_EVENT_TYP } from '#framework/enums/buildings';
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

export class LeafEvent {
  constructor(readonly vo: LeafEventVO) {}

  /** Tells how it ended. `option` counts from 1. */
  openReward(reward: readonly Body<CmdItemVO>[], success: boolean, option: number): void {
    ViewMgr.it.push('ShopManagementSubDialog', [this, success, option, reward]);
  }
}

/** Asks for a decision. */
export class ChooseEvent extends LeafEvent {}
/** Needs a partner's help. */
export class SendEvent extends LeafEvent {}

/** Somebody brings a present. */
export class ThankEvent extends LeafEvent {
  override openReward(reward: readonly Body<CmdItemVO>[]): void {
    dataHooks.showReward(ItemUtils.server2itemList(reward));
  }
}

const KINDS: Readonly<Record<number, typeof LeafEvent>> = {
  [eBUILDING_RANDOM_EVENT_TYP.choice]: ChooseEvent,
  [eBUILDING_RANDOM_EVENT_TYP.talent]: SendEvent,
  [eBUILDING_RANDOM_EVENT_TYP.thank]: ThankEvent,
};

/** Nothing for events of other kinds, which stand at a shop. */
export function leafEventOf(entry: Body<CmdBuildingRandomEventVO>): LeafEvent | null {
  const vo = new LeafEventVO(entry);
  const Kind = KINDS[vo.buildEventRef?.type ?? 0];
  return Kind ? new Kind(vo) : null;
}
