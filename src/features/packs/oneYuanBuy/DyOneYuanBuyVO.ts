import { ItemUtils } from '#data/item/ItemUtils';
import type { RowOf } from '#data/ref/table';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { isSoldOnPlatform } from '#features/packs/ad/filmPacks';
import type { CmdOneYuanBuyInfo } from '#protocol/net';
import { isFree, type OneYuanPack, OneYuanState } from './OneYuanRules';
import type { oneYuanBuyConfigRef } from './tables';

/** Activity that sells cheap packs, and which of these packs the player has received. */
export class DyOneYuanBuyVO {
  declare readonly activity: DynamicActivityVO;
  declare readonly packs: readonly OneYuanPack[];
  declare readonly configs: readonly RowOf<typeof oneYuanBuyConfigRef>[];
  oneYuanBuyInfos: readonly CmdOneYuanBuyInfo[] = [];

  get activityId(): string {
    return this.activity.activityId;
  }

  get refs(): OneYuanPack[] {
    return this.packs.filter(isSoldOnPlatform);
  }

  get config(): RowOf<typeof oneYuanBuyConfigRef> | undefined {
    return this.configs[0];
  }

  get paid(): OneYuanPack[] {
    return this.refs.filter((pack) => !isFree(pack));
  }

  /** Ids of the items that are given as a bonus for buying all packs at once. */
  get give(): number[] {
    return ItemUtils.design2itemList(this.config?.reward).map(({ itemRefId }) => itemRefId);
  }

  /**
   * Whether the player has received the pack. Also true until the server has sent the state, so that nothing is offered
   * too early.
   */
  isTakeReward = (refId: number): boolean =>
    (this.oneYuanBuyInfos.find((info) => info.refId === refId)?.status ?? OneYuanState.taken) === OneYuanState.taken;

  setRewardTaken(refIds: readonly number[]): void {
    for (const info of this.oneYuanBuyInfos) if (refIds.includes(info.refId)) info.status = OneYuanState.taken;
  }

  isAllowBuyAll = (): boolean => this.paid.every(({ refId }) => !this.isTakeReward(refId));
  isBuyAll = (): boolean => this.paid.every(({ refId }) => this.isTakeReward(refId));
  hasRedPoint = (): boolean => this.refs.some((pack) => isFree(pack) && !this.isTakeReward(pack.refId));
}
