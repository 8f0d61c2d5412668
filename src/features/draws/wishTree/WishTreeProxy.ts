import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { PoolRefMgr } from '#data/ref/tables/CommonRefs';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import type { WishTreeCostType } from '#protocol/net';
import { DrawPools } from './DrawPools';
import type { ClothesDraw } from './drawn';

/** Rarity, in stars, of the prizes that the wish tree guarantees after some draws. */
const GUARANTEED_STARS = 4;

interface State {
  readonly pools: DrawPools;
  iosRating: boolean;
  lastDraw: ClothesDraw | null;
}

/** Wish tree: a lottery for clothes, with several pools. */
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

  /** Whether to ask the player for a rating of the game when the prize dialog closes. */
  get iosRating(): boolean {
    return this.state.iosRating;
  }
  set iosRating(on: boolean) {
    this.state.iosRating = on;
  }

  /** Last draw in any clothes lottery. Needed to list all prizes if the player skips their presentation. */
  get lastDraw(): ClothesDraw | null {
    return this.state.lastDraw;
  }
  set lastDraw(drawn: ClothesDraw | null) {
    this.state.lastDraw = drawn;
  }

  sendWishTreeInfoReq = (pool: number) => this.state.pools.ask(pool);

  /** Draws from a pool and returns the prizes. */
  sendWishTreeReq = async (pool: number, costType: WishTreeCostType): Promise<readonly ItemVO[]> =>
    ItemUtils.server2itemList((await this.state.pools.draw(pool, costType)).reward);

  sendCmdIosRatingReqMsg = () => request(CmdCode.IosRating, null);

  /** Server time of the pool's next free draw; null until the server has sent the pool's data. */
  getFreeTime = (pool: number): number | null => this.state.pools.freeTime(pool);
  isFree = (pool: number): boolean => this.state.pools.isFree(pool);

  /**
   * Number of further draws after which the player has certainly won a rare prize; 0 if the pool has no such guarantee.
   */
  getDrawsToSure = (pool: number): number =>
    this.state.pools.drawsToSure(pool, PoolRefMgr.it.getPoolRefByStar(pool, GUARANTEED_STARS));
}
