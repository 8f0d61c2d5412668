import { ItemUtils } from '#data/item/ItemUtils';
import type { RowOf } from '#data/ref/table';
import type { CmdOneYuanBuyInfo } from '#protocol/net';
import { activityTable } from '../activity/activityTable';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { isSoldHere } from '../ad/filmPacks';
import { isFree, type OneYuanPack, OneYuanState } from './OneYuanRules';
import { oneYuanBuyConfigRef, oneYuanBuyRef } from './tables';

/** One run of the activity, and which of its packs she has. */
export class DyOneYuanBuyVO {
  readonly activityId: string;
  readonly refs: readonly OneYuanPack[];
  readonly config: RowOf<typeof oneYuanBuyConfigRef> | undefined;

  constructor(
    activity: DynamicActivityVO,
    public infoList: readonly CmdOneYuanBuyInfo[] = [],
  ) {
    this.activityId = activity.activityId;
    this.refs = activityTable(activity, oneYuanBuyRef).filter(isSoldHere);
    [this.config] = activityTable(activity, oneYuanBuyConfigRef);
  }

  get paid(): OneYuanPack[] {
    return this.refs.filter((pack) => !isFree(pack));
  }

  /** What comes on top of everything. */
  get give(): number[] {
    return ItemUtils.design2itemList(this.config?.reward).map(({ itemRefId }) => itemRefId);
  }

  /** Until the server has told, nothing is offered. */
  isTakeReward = (refId: number): boolean =>
    (this.infoList.find((info) => info.refId === refId)?.status ?? OneYuanState.taken) === OneYuanState.taken;

  setRewardTaken(refIds: readonly number[]): void {
    for (const info of this.infoList) if (refIds.includes(info.refId)) info.status = OneYuanState.taken;
  }

  isAllowBuyAll = (): boolean => this.paid.every(({ refId }) => !this.isTakeReward(refId));
  isBuyAll = (): boolean => this.paid.every(({ refId }) => this.isTakeReward(refId));
  hasRedPoint = (): boolean => this.refs.some((pack) => isFree(pack) && !this.isTakeReward(pack.refId));
}
