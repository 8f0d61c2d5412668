import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import type { CountsById } from '#features/activities/activity/CountsById';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import type { ServerStanding } from '#features/contests/kfContest/KfContestRules';
import type { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { findRankBand } from '#features/contests/rankContest/ContestRules';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { TimerUtils } from '#framework/util/TimerUtils';
import { type ContestExchange, type ContestWare, exchangeKey, isFreeForPayer } from './LimitTimeConsumeRules';

/** Ranking of players or of servers, with the rewards by rank. */
export interface ContestRanking {
  readonly of: 'people' | 'servers';
  /** Ranking entries, best rank first. */
  readonly rows: readonly (CommonRankVO | ServerStanding)[];
  /** Rank of the player or of the player's server; 0 if unranked. */
  readonly place: number;
  readonly score: number;
  readonly bands: readonly { readonly rank: string; readonly reward: string }[];
  readonly isPaid: boolean;
}

/** Contest in which players buy and use items, such as lamps, to gain score. Includes the player's progress. */
export abstract class ConsumeContest {
  declare readonly activity: DynamicActivityVO;
  declare readonly wares: readonly ContestWare[];
  declare readonly exchanges: readonly ContestExchange[];
  abstract readonly type: { readonly bg: string; readonly desc: string };
  abstract readonly title: string;
  abstract readonly boards: readonly ContestRanking[];
  protected abstract readonly bought: CountsById<'shopRefId', 'buyCount'>;
  protected abstract readonly exchanged: CountsById<'refId', 'exchangeCount'>;

  /** Currency that players exchange for rewards, with the amount that the player owns. */
  abstract get purse(): ItemVO;
  /** Score for using one item. */
  abstract scoreOf(ware: ContestWare): number;
  abstract priceOf(row: ContestExchange): ItemVO;

  get activityId(): string {
    return this.activity.activityId;
  }

  get isOver(): boolean {
    return this.activity.isOver;
  }

  stockOf = ({ refId, amount }: ContestWare): number => Math.max(0, amount - this.bought.of(refId));
  exchangesLeft = (row: ContestExchange): number => Math.max(0, row.count - this.exchanged.of(exchangeKey(row)));

  /** Items that the player owns and can use for score. */
  get useList(): ItemVO[] {
    return this.wares
      .map(({ refId }) => new ItemVO(refId, ItemUtils.getResItemNum(refId)))
      .filter(({ count }) => count > 0);
  }

  /** Whether a shop item shows a badge, because the item is free or costs only gold. */
  calls(ware: ContestWare): boolean {
    const [price] = ItemUtils.design2itemList(ware.price);
    const isCheap = price ? price.itemRefId === eCURRENCY_INITIAL_TYPE.DOLLAR : this.isGiven(ware);
    return !this.isOver && isCheap && this.stockOf(ware) > 0;
  }

  isGiven = (ware: ContestWare): boolean => isFreeForPayer(ware, GlobalData.player.cumulativeChargeDaily);

  get hasItemRed(): boolean {
    return this.wares.some((ware) => this.calls(ware));
  }

  canClaim({ bands, isPaid, place }: ContestRanking): boolean {
    const isPaying = this.isOver && this.activity.awardEndTime > TimerUtils.serverTime;
    return isPaying && !isPaid && findRankBand(bands, place) !== undefined;
  }

  get hasRankRed(): boolean {
    return this.boards.some((board) => this.canClaim(board));
  }
}

/** Lets single-server and cross-server contests share their views: holds their requests and view names. */
export interface ConsumeContestApi {
  get(activityId: string): ConsumeContest | undefined;
  /** Requests the player's progress in a contest from the server, such as purchases and exchanges. */
  ask(activityId: string): Promise<unknown>;
  askRanks(activityId: string): Promise<unknown>;
  buy(activityId: string, refId: number, count: number): Promise<unknown>;
  use(activityId: string, refId: number, count: number): Promise<unknown>;
  exchange(activityId: string, key: string, count: number): Promise<unknown>;
  /** Claims the reward for the player's or the server's rank. `board` is an index of `ConsumeContest.boards`. */
  claim(activityId: string, board: number): Promise<unknown>;
  /** The exchange and reward dialogs show a countdown to this time of the activity. */
  readonly until: 'awardEndTime' | 'closeTime';
  readonly views: {
    readonly rank: 'LimitTimeConsumeRankView' | 'KfLimitTimeConsumeRankView';
    readonly shop: 'LimitTimeConsumeShopDialog' | 'KfLimitTimeConsumeShopDialog';
    readonly exchange: 'LimitTimeConsumeExchangeDialog' | 'KfLimitTimeConsumeExchangeDialog';
    readonly reward: 'LimitTimeConsumeRankRewardDialog' | 'KfLimitTimeConsumeRankRewardDialog';
  };
}
