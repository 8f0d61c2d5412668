import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { PoolRefMgr } from '#data/ref/tables/CommonRefs';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import type { WishTreeCostType } from '#protocol/net';
import { DrawPools } from './DrawPools';
import type { Drawn } from './drawn';

/** The class of a pool that can't stay away for ever. */
const PROMISED = 4;

interface State {
  readonly pools: DrawPools;
  iosRating: boolean;
  lastDraw: Drawn | null;
}

/** The pools of the wish tree. */
export class WishTreeProxy extends StateProxy<State> {
  static override readonly NAME: string = 'WishTreeProxy';
  declare static readonly re: WishTreeProxy;

  protected fresh(): State {
    return { pools: new DrawPools(), iosRating: false, lastDraw: null };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.IosRatingBc, this, () => {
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

  /** Of clothes, in any game: what she may pass over is listed. */
  get lastDraw(): Drawn | null {
    return this.state.lastDraw;
  }
  set lastDraw(drawn: Drawn | null) {
    this.state.lastDraw = drawn;
  }

  sendWishTreeInfoReq = (pool: number) => this.state.pools.ask(pool);

  /** Gives what was drawn. */
  sendWishTreeReq = async (pool: number, costType: WishTreeCostType): Promise<readonly ItemVO[]> =>
    ItemUtils.server2itemList((await this.state.pools.draw(pool, costType)).reward);

  sendCmdIosRatingReqMsg = () => request(CmdCode.IosRating, null);

  /** Not before the server said so. */
  getFreeTime = (pool: number): number | null => this.state.pools.freeTime(pool);
  isFree = (pool: number): boolean => this.state.pools.isFree(pool);

  /** With how many more draws something promised comes; 0 where nothing is. */
  getDrawsToSure = (pool: number): number =>
    this.state.pools.drawsToSure(pool, PoolRefMgr.it.getPoolRefByStar(pool, PROMISED));
}
