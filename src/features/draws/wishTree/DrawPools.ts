import type { PoolRef } from '#data/ref/tables/CommonRefs';
import { request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdWishTreeInfoRspMsg, CmdWishTreeRspMsg, WishTreeCostType } from '#protocol/net';

type Told = Pick<CmdWishTreeInfoRspMsg | CmdWishTreeRspMsg, 'refId' | 'freeTime' | 'times' | 'totalCount'>;

/** Pools that she draws from: outfits, partners, eggs. Of one that the server said nothing about, nothing is known. */
export class DrawPools {
  private readonly pools = new Map<number, Told>();

  ask = (refId: number) => request(CmdCode.WishTreeInfo, { refId }, this.keep);
  draw = (refId: number, costType: WishTreeCostType) => request(CmdCode.WishTree, { refId, costType }, this.keep);

  private readonly keep = ({ refId, freeTime, times, totalCount }: Told): void => {
    this.pools.set(refId, { refId, freeTime, times, totalCount });
  };

  /** From this server time on a draw is free. */
  freeTime(pool: number): number | null {
    const told = this.pools.get(pool);
    return told ? longToNumber(told.freeTime) : null;
  }

  isFree(pool: number): boolean {
    const freeTime = this.freeTime(pool);
    return freeTime !== null && freeTime <= TimerUtils.serverTime;
  }

  total = (pool: number): number => this.pools.get(pool)?.totalCount ?? 0;

  /** Draws that count towards a class which can't stay away for ever. */
  countOf = (pool: number, classRefId: number): number =>
    this.pools.get(pool)?.times.find(({ refId }) => refId === classRefId)?.times ?? 0;

  /** With how many more draws something of a class comes for sure; 0 where nothing is promised. */
  drawsToSure = (pool: number, row: PoolRef | null): number =>
    row?.specialTimes ? row.specialTimes + 1 - this.countOf(pool, row.classRefId) : 0;
}
