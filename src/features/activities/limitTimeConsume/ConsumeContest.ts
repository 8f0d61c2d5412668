import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import type { Counts } from '#features/activities/activity/Counts';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import type { ServerStanding } from '#features/contests/kfContest/KfContestRules';
import type { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { bandOf } from '#features/contests/rankContest/ContestRules';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { TimerUtils } from '#framework/util/TimerUtils';
import { type Exchange, exchangeKey, isGiven, type Ware } from './LimitTimeConsumeRules';

/** Who competes, and what the places win. */
export interface ConsumeBoard {
  readonly of: 'people' | 'servers';
  /** The best first. */
  readonly rows: readonly (CommonRankVO | ServerStanding)[];
  /** Hers, or that of her server; 0 for none. */
  readonly place: number;
  readonly score: number;
  readonly bands: readonly { readonly rank: string; readonly reward: string }[];
  readonly isPaid: boolean;
}

/** A contest of who uses most of what its shop sells, and what the server told of her in it. */
export abstract class ConsumeContest {
  declare readonly activity: DynamicActivityVO;
  declare readonly wares: readonly Ware[];
  declare readonly exchanges: readonly Exchange[];
  abstract readonly type: { readonly bg: string; readonly desc: string };
  abstract readonly title: string;
  abstract readonly boards: readonly ConsumeBoard[];
  protected abstract readonly bought: Counts<'shopRefId', 'buyCount'>;
  protected abstract readonly exchanged: Counts<'refId', 'exchangeCount'>;

  /** What exchanges take, as much as she has. */
  abstract get purse(): ItemVO;
  /** Of using one. */
  abstract scoreOf(ware: Ware): number;
  abstract priceOf(row: Exchange): ItemVO;

  get activityId(): string {
    return this.activity.activityId;
  }

  get isOver(): boolean {
    return this.activity.isOver;
  }

  stockOf = ({ refId, amount }: Ware): number => Math.max(0, amount - this.bought.of(refId));
  exchangesLeft = (row: Exchange): number => Math.max(0, row.count - this.exchanged.of(exchangeKey(row)));

  /** What she bought and didn't use yet. */
  get useList(): ItemVO[] {
    return this.wares
      .map(({ refId }) => new ItemVO(refId, ItemUtils.getResItemNum(refId)))
      .filter(({ count }) => count > 0);
  }

  /** It can be had for nothing, or for the money that her shops earn. */
  calls(ware: Ware): boolean {
    const [price] = ItemUtils.design2itemList(ware.price);
    const isCheap = price ? price.itemRefId === eCURRENCY_INITIAL_TYPE.DOLLAR : this.isGiven(ware);
    return !this.isOver && isCheap && this.stockOf(ware) > 0;
  }

  isGiven = (ware: Ware): boolean => isGiven(ware, GlobalData.player.cumulativeChargeDaily);

  get hasItemRed(): boolean {
    return this.wares.some((ware) => this.calls(ware));
  }

  canClaim({ bands, isPaid, place }: ConsumeBoard): boolean {
    const isPaying = this.isOver && this.activity.awardEndTime > TimerUtils.serverTime;
    return isPaying && !isPaid && bandOf(bands, place) !== undefined;
  }

  get hasRankRed(): boolean {
    return this.boards.some((board) => this.canClaim(board));
  }
}

/** How the views of a contest reach it: there are two kinds, and each has views of its own name. */
export interface ConsumeContests {
  get(activityId: string): ConsumeContest | undefined;
  /** What she did in it. */
  ask(activityId: string): Promise<unknown>;
  askRanks(activityId: string): Promise<unknown>;
  buy(activityId: string, refId: number, count: number): Promise<unknown>;
  use(activityId: string, refId: number, count: number): Promise<unknown>;
  exchange(activityId: string, key: string, count: number): Promise<unknown>;
  /** What her place on one of the boards wins. */
  claim(activityId: string, board: number): Promise<unknown>;
  /** How long exchanges and rewards are told to last. */
  readonly until: 'awardEndTime' | 'closeTime';
  readonly views: {
    readonly rank: 'LimitTimeConsumeRankView' | 'KfLimitTimeConsumeRankView';
    readonly shop: 'LimitTimeConsumeShopDialog' | 'KfLimitTimeConsumeShopDialog';
    readonly exchange: 'LimitTimeConsumeExchangeDialog' | 'KfLimitTimeConsumeExchangeDialog';
    readonly reward: 'LimitTimeConsumeRankRewardDialog' | 'KfLimitTimeConsumeRankRewardDialog';
  };
}
