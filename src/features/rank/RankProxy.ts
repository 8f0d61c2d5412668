import { proxyOf } from '#framework/facade/BaseProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import type { CmdMyRankDataInfo, CmdRankDataInfo } from '#protocol/net';
import { CommonMyRankVO, CommonRankVO } from './CommonRankVO';

interface Boards {
  /** Of the board that was answered last, whichever that was. */
  ranks: readonly CommonRankVO[];
  /** What is known of each board. */
  readonly lists: Map<number, readonly CommonRankVO[]>;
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
    return { ranks: [], lists: new Map(), own: new Map() };
  }

  getRanks(): readonly CommonRankVO[] {
    return this.state.ranks;
  }

  rankList = (type: number): readonly CommonRankVO[] => this.state.lists.get(type) ?? [];

  myRankVO(type: number): CommonMyRankVO | null {
    return this.state.own.get(type) ?? null;
  }

  /** Boards with requests of their own keep her place here, too. */
  updateMyRankVo = (type: number, own: CmdMyRankDataInfo): void =>
    void this.state.own.set(type, new CommonMyRankVO(own, type));

  sendRankInfo = (kind: number) =>
    request(CmdCode.RankInfo, { type: kind }, ({ type, rankInfos, myRank }) => {
      this.state.ranks = this.keep(type, rankInfos);
      if (myRank) this.updateMyRankVo(type, myRank);
    });

  /** The first places of several boards at once. */
  sendRankListInfo = (types: readonly number[], pageSize = 1) =>
    request(CmdCode.RankListInfo, { reqInfo: types.map((type) => ({ type, index: 1, pageSize })) }, ({ rspInfo }) => {
      for (const { type, rankInfos } of rspInfo) this.keep(type, rankInfos);
    });

  /** The server says nothing of places: who comes first leads. */
  private keep(type: number, infos: readonly CmdRankDataInfo[]): readonly CommonRankVO[] {
    const rows = infos.map((info, index) => new CommonRankVO(info, type, index + 1));
    this.state.lists.set(type, rows);
    return rows;
  }

  sendGetPlayerClothing = (playerId: number) => request(CmdCode.GetPlayerClothing, { playerId });
}
