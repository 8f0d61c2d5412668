import { proxyOf } from '#framework/facade/BaseProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CommonMyRankVO, CommonRankVO } from './CommonRankVO';

interface Boards {
  /** Of the board that was answered last, whichever that was. */
  ranks: readonly CommonRankVO[];
  /** The player's own places, by board. */
  readonly own: Map<number, CommonMyRankVO>;
}

/** Who leads, and where the player stands. */
export class RankProxy extends StateProxy<Boards> {
  static override readonly NAME: string = 'RankProxy';

  static get re(): RankProxy {
    return proxyOf(this);
  }

  protected fresh(): Boards {
    return { ranks: [], own: new Map() };
  }

  getRanks(): readonly CommonRankVO[] {
    return this.state.ranks;
  }

  myRankVO(type: number): CommonMyRankVO | null {
    return this.state.own.get(type) ?? null;
  }

  /** The server says nothing of places: who comes first leads. */
  sendRankInfo = (kind: number) =>
    request(CmdCode.RankInfo, { type: kind }, ({ type, rankInfos, myRank }) => {
      this.state.ranks = rankInfos.map((info, index) => new CommonRankVO(info, type, index + 1));
      if (myRank) this.state.own.set(type, new CommonMyRankVO(myRank, type));
    });

  sendGetPlayerClothing = (playerId: number) => request(CmdCode.GetPlayerClothing, { playerId });
}
