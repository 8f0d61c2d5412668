import type { PoolRef } from '#data/ref/tables/CommonRefs';
import { request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdWishTreeInfoRspMsg, CmdWishTreeRspMsg, WishTreeCostType } from '#protocol/net';

type PoolState = Pick<CmdWishTreeInfoRspMsg | CmdWishTreeRspMsg, 'refId' | 'freeTime' | 'times' | 'totalCount'>;

/** Lottery pools for clothes, partners or pet eggs, with the player's free draws and draw counts from the server. */
export class DrawPools {
  private readonly pools = new Map<number, PoolState>();

  ask = (refId: number) => request(CmdCode.WishTreeInfo, { refId }, this.keep);
  draw = (refId: number, costType: WishTreeCostType) => request(CmdCode.WishTree, { refId, costType }, this.keep);

  private readonly keep = ({ refId, freeTime, times, totalCount }: PoolState): void => {
    this.pools.set(refId, { refId, freeTime, times, totalCount });
  };

  /** Server time of the pool's next free draw; null until the server has sent the pool's data. */
  freeTime(pool: number): number | null {
    const told = this.pools.get(pool);
    return told ? longToNumber(told.freeTime) : null;
  }

  isFree(pool: number): boolean {
    const freeTime = this.freeTime(pool);
    return freeTime !== null && freeTime <= TimerUtils.serverTime;
  }

  total = (pool: number): number => this.pools.get(pool)?.totalCount ?? 0;

  /** Number of draws since the player last won a prize of this rarity. Only counted for guaranteed prizes. */
  countOf = (pool: number, classRefId: number): number =>
    this.pools.get(pool)?.times.find(({ refId }) => refId === classRefId)?.times ?? 0;

  /** Number of draws within which the player is sure to win a prize of this rarity; 0 without a guarantee. */
  drawsToSure = (pool: number, row: PoolRef | null): number =>
    row?.specialTimes ? row.specialTimes + 1 - this.countOf(pool, row.classRefId) : 0;
}
