import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { PoolRefMgr } from '#data/ref/tables/CommonRefs';
import { proxyOf } from '#framework/facade/BaseProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { hear, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdWishTreeInfoRspMsg, CmdWishTreeRspMsg, WishTreeCostType } from '#protocol/net';

interface Known {
  /** From this server time on a draw is free. */
  readonly freeTime: number;
  /** Draws that count towards what is sure, by class. */
  readonly times: ReadonlyMap<number, number>;
}

/** The class of a pool that can't stay away for ever. */
const PROMISED = 4;

/** The pools of the wish tree. */
export class WishTreeProxy extends StateProxy<{ readonly pools: Map<number, Known>; iosRating: boolean }> {
  static override readonly NAME: string = 'WishTreeProxy';

  static get re(): WishTreeProxy {
    return proxyOf(this);
  }

  protected fresh() {
    return { pools: new Map<number, Known>(), iosRating: false };
  }

  override onRegister(): void {
    hear(CmdCode.IosRatingBc, this, () => {
      this.iosRating = true;
    });
  }

  /** She may be asked what she thinks of the game. */
  get iosRating(): boolean {
    return this.state.iosRating;
  }
  set iosRating(on: boolean) {
    this.state.iosRating = on;
  }

  sendWishTreeInfoReq = (refId: number) =>
    request(CmdCode.WishTreeInfo, { refId }, (answer) => {
      this.keep(answer);
    });

  /** Gives what was drawn. */
  sendWishTreeReq = async (refId: number, costType: WishTreeCostType): Promise<readonly ItemVO[]> => {
    const { reward } = await request(CmdCode.WishTree, { refId, costType }, (answer) => {
      this.keep(answer);
    });
    return ItemUtils.server2itemList(reward);
  };

  sendCmdIosRatingReqMsg = () => request(CmdCode.IosRating, null);

  private keep({ refId, freeTime, times }: CmdWishTreeInfoRspMsg | CmdWishTreeRspMsg): void {
    this.state.pools.set(refId, {
      freeTime: longToNumber(freeTime),
      times: new Map(times.map((one) => [one.refId, one.times])),
    });
  }

  /** Not before the server said so. */
  getFreeTime = (pool: number): number | null => this.state.pools.get(pool)?.freeTime ?? null;
  isFree(pool: number): boolean {
    const freeTime = this.getFreeTime(pool);
    return freeTime !== null && freeTime <= TimerUtils.serverTime;
  }

  /** With how many more draws something promised comes; 0 where nothing is. */
  getDrawsToSure(pool: number): number {
    const row = PoolRefMgr.it.getPoolRefByStar(pool, PROMISED);
    if (!row?.specialTimes) return 0;
    return row.specialTimes + 1 - (this.state.pools.get(pool)?.times.get(row.classRefId) ?? 0);
  }
}
