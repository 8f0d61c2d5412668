import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { RowOf } from '#data/ref/table';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { NetLog } from '#framework/log/loggers';
import type { CmdMyRankDataInfo, CmdRankDataInfo } from '#protocol/net';
import { Counts } from '../activity/Counts';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { type Band, type Exchange, exchangeKey, isIn, type Ware } from './LimitTimeConsumeRules';
import type { limitRankActivityTypeRef } from './tables';

/** A contest of who uses most of what its shop sells, and what the server told of her in it. */
export class LimitTimeConsumeVO {
  declare readonly activity: DynamicActivityVO;
  declare readonly types: readonly RowOf<typeof limitRankActivityTypeRef>[];
  declare readonly wares: readonly Ware[];
  declare readonly exchanges: readonly Exchange[];
  declare readonly bands: readonly Band[];
  readonly shopInfo = new Counts('shopRefId', 'buyCount');
  readonly exchangeInfo = new Counts('refId', 'exchangeCount');
  rank: readonly CmdRankDataInfo[] = [];
  myRank: CmdMyRankDataInfo | null = null;

  get activityId(): string {
    return this.activity.activityId;
  }

  get type(): RowOf<typeof limitRankActivityTypeRef> {
    return this.types.at(-1)!;
  }

  get isOver(): boolean {
    return this.activity.isOver;
  }

  stockOf = ({ refId, amount }: Ware): number => Math.max(0, amount - this.shopInfo.of(refId));
  exchangesLeft = (row: Exchange): number => Math.max(0, row.count - this.exchangeInfo.of(exchangeKey(row)));

  /** What she bought and didn't use yet. */
  get useList(): ItemVO[] {
    return this.wares
      .map(({ refId }) => new ItemVO(refId, ItemUtils.getResItemNum(refId)))
      .filter(({ count }) => count > 0);
  }

  /** 0 for none. */
  get place(): number {
    return Math.max(0, this.myRank?.myRank ?? 0);
  }

  get alreadyReceived(): boolean {
    const text = this.myRank?.extInfo;
    if (!text) return false;
    try {
      return JSON.parse(text).alreadyReceived === true;
    } catch {
      NetLog.error('extInfo', text);
      return false;
    }
  }

  get canClaim(): boolean {
    return this.isOver && !this.alreadyReceived && this.bands.some((band) => isIn(band, this.place));
  }

  /** Something can be had for the money that her shops earn. */
  get sellsForMoney(): boolean {
    const isForMoney = ({ price }: Ware): boolean =>
      ItemUtils.design2itemList(price)[0]?.itemRefId === eCURRENCY_INITIAL_TYPE.DOLLAR;
    return !this.isOver && this.wares.some((ware) => isForMoney(ware) && this.stockOf(ware) > 0);
  }
}
