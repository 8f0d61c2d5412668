import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { NetLog } from '#framework/log/loggers';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdMyRankDataInfo, CmdRankDataInfo } from '#protocol/net';
import { activityTable } from '../activity/activityTable';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { type Band, type Exchange, exchangeKey, isIn, type Ware } from './LimitTimeConsumeRules';
import {
  limitRankActivityPointsRef,
  limitRankActivityRankRef,
  limitRankActivityShopRef,
  limitRankActivityTypeRef,
} from './tables';

/** What the server told of one player in one contest. */
interface Known {
  readonly bought: Map<number, number>;
  readonly exchanged: Map<string, number>;
  rank: readonly CmdRankDataInfo[];
  myRank: CmdMyRankDataInfo | null;
}

/** A contest of who uses most of what its shop sells. */
export class LimitTimeConsumeVO {
  readonly activityId = this.activity.activityId;
  readonly type = activityTable(this.activity, limitRankActivityTypeRef).at(-1)!;
  readonly wares: readonly Ware[] = activityTable(this.activity, limitRankActivityShopRef);
  readonly exchanges: readonly Exchange[] = activityTable(this.activity, limitRankActivityPointsRef);
  readonly bands: readonly Band[] = activityTable(this.activity, limitRankActivityRankRef);

  constructor(
    readonly activity: DynamicActivityVO,
    readonly known: Known = { bought: new Map(), exchanged: new Map(), rank: [], myRank: null },
  ) {}

  get isOver(): boolean {
    return TimerUtils.serverTime >= this.activity.endTime;
  }

  stockOf = ({ refId, amount }: Ware): number => Math.max(0, amount - (this.known.bought.get(refId) ?? 0));
  exchangesLeft = (row: Exchange): number => Math.max(0, row.count - (this.known.exchanged.get(exchangeKey(row)) ?? 0));

  /** What she bought and didn't use yet. */
  get useList(): ItemVO[] {
    return this.wares
      .map(({ refId }) => new ItemVO(refId, ItemUtils.getResItemNum(refId)))
      .filter(({ count }) => count > 0);
  }

  /** 0 for none. */
  get place(): number {
    return Math.max(0, this.known.myRank?.myRank ?? 0);
  }

  get alreadyReceived(): boolean {
    const text = this.known.myRank?.extInfo;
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
