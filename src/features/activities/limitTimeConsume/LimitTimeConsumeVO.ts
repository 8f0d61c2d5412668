import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { fullRow, type RowOf } from '#data/ref/table';
import { CountsById } from '#features/activities/activity/CountsById';
import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { NetLog } from '#framework/log/loggers';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdMyRankDataInfo, CmdRankDataInfo } from '#protocol/net';
import { ConsumeContest, type ContestRanking } from './ConsumeContest';
import { type ContestExchange, type ContestWare, toRewardBand } from './LimitTimeConsumeRules';
import { type limitRankActivityRankRef, limitRankActivityTypeRef } from './tables';

/** Contest between the players of one server, who buy and use items such as lamps to gain score. */
export class LimitTimeConsumeVO extends ConsumeContest {
  declare readonly types: readonly RowOf<typeof limitRankActivityTypeRef>[];
  declare readonly bands: readonly RowOf<typeof limitRankActivityRankRef>[];
  readonly shopInfo = new CountsById('shopRefId', 'buyCount');
  readonly exchangeInfo = new CountsById('refId', 'exchangeCount');
  protected readonly bought = this.shopInfo;
  protected readonly exchanged = this.exchangeInfo;
  rank: readonly CmdRankDataInfo[] = [];
  myRank: CmdMyRankDataInfo | null = null;

  /** Table row of the contest's type. If the table can't be read: a row with type 0, which no game feature shows. */
  get type(): RowOf<typeof limitRankActivityTypeRef> {
    return this.types.at(-1) ?? fullRow(limitRankActivityTypeRef, {});
  }

  get title(): string {
    return this.activity.activityName;
  }

  get purse(): ItemVO {
    const { exchangeItem } = this.type;
    return new ItemVO(exchangeItem, ItemUtils.getResItemNum(exchangeItem));
  }

  scoreOf = ({ useReward }: ContestWare): number => ItemUtils.design2itemList(useReward)[0]?.count ?? 0;
  priceOf = ({ cost }: ContestExchange): ItemVO => ItemUtils.design2itemList(`${cost}`)[0]!;

  /** The player's rank; 0 if unranked. */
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

  get boards(): readonly ContestRanking[] {
    return [
      {
        of: 'people',
        rows: this.rank.map((info, index) => new CommonRankVO(info, 0, index + 1)),
        place: this.place,
        score: longToNumber(this.myRank?.myScore),
        bands: this.bands.map(toRewardBand),
        isPaid: this.alreadyReceived,
      },
    ];
  }
}
