import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { type CmdMyRankDataInfo, type CmdRankDataInfo, CmdRemoteSystemRankType } from '#protocol/net';
import { CommonMyRankVO, CommonRankVO } from './CommonRankVO';
import { RankUtils } from './RankUtils';

/** Loaded rankings by id: either those of the player's server, or the cross-server ones. */
interface Boards {
  readonly lists: Map<number, readonly CommonRankVO[]>;
  /** The player's own rank and score in each ranking. */
  readonly own: Map<number, CommonMyRankVO>;
  /** Ids of the rankings whose leader the player can still thank today. */
  readonly worships: Set<number>;
}

interface Known {
  /** Rows of the ranking that was loaded last. */
  ranks: readonly CommonRankVO[];
  readonly home: Boards;
  readonly across: Boards;
}

interface Answer {
  readonly rankInfos: readonly CmdRankDataInfo[];
  readonly myRank: CmdMyRankDataInfo | null;
}

/** Ids of all cross-server rankings. */
const REMOTE_BOARDS = Object.values(CmdRemoteSystemRankType).filter((kind) => typeof kind === 'number');
const PAGE_SIZE = 20;

const emptyBoards = (): Boards => ({ lists: new Map(), own: new Map(), worships: new Set() });

/** Converts a response to ranking rows. The server sends no ranks, so the rows are numbered in the order received. */
export const rankRows = (infos: readonly CmdRankDataInfo[], kind: number): CommonRankVO[] =>
  infos.map((info, index) => new CommonRankVO(info, kind, index + 1));

/** Rankings of the player's server and across servers, and the daily reward for thanking their leaders. */
export class RankProxy extends StateProxy<Known> {
  static override readonly NAME: string = 'RankProxy';
  declare static readonly re: RankProxy;

  protected fresh(): Known {
    return { ranks: [], home: emptyBoards(), across: emptyBoards() };
  }

  override async dealOClock(): Promise<void> {
    await Promise.all([this.sendRankDailyRewardInfo(), this.sendRemoteSystemRankDailyRewardInfo()]);
  }

  getRanks(): readonly CommonRankVO[] {
    return this.state.ranks;
  }

  private keep(known: Boards, kind: number, { rankInfos, myRank }: Answer): void {
    this.state.ranks = rankRows(rankInfos, kind);
    known.lists.set(kind, this.state.ranks);
    if (myRank) known.own.set(kind, new CommonMyRankVO(myRank, kind));
  }

  /** Whether the ranking was loaded. Until then, `rankList` returns an empty list. */
  isKnown = (kind: number): boolean => this.state.home.lists.has(kind);
  rankList = (kind: number): readonly CommonRankVO[] => this.state.home.lists.get(kind) ?? [];

  myRankVO(kind: number): CommonMyRankVO | null {
    return this.state.home.own.get(kind) ?? null;
  }

  /** Stores the player's rank and score. Called by features that load their ranking with another request. */
  updateMyRankVo = (kind: number, own: CmdMyRankDataInfo): void =>
    void this.state.home.own.set(kind, new CommonMyRankVO(own, kind));

  sendRankInfo = (kind: number) =>
    request(CmdCode.RankInfo, { type: kind }, (answer) => this.keep(this.state.home, answer.type, answer));

  /** Fetches the first `pageSize` rows of several rankings at once. */
  sendRankListInfo = (kinds: readonly number[], pageSize = 1) =>
    request(CmdCode.RankListInfo, { reqInfo: kinds.map((type) => ({ type, index: 1, pageSize })) }, ({ rspInfo }) => {
      for (const { type, rankInfos } of rspInfo) this.state.home.lists.set(type, rankRows(rankInfos, type));
    });

  // Cross-server rankings: `Kf` and `Remote` in a name mean "cross-server"

  getKfRankList = (kind: number): readonly CommonRankVO[] => this.state.across.lists.get(kind) ?? [];
  myKfRankVO = (kind: number): CommonMyRankVO | null => this.state.across.own.get(kind) ?? null;

  sendRemoteSystemRankInfo = (kind: number, index = 1, pageSize = PAGE_SIZE) =>
    request(CmdCode.RemoteSystemRankInfo, { type: kind, index, pageSize }, (answer) =>
      this.keep(this.state.across, kind, answer),
    );

  /** Whether the player can still thank the leader of ranking `kind` today, or any leader if `kind` is omitted. */
  hasDailyRewardRedPoint = (kind?: number): boolean => canThankLeader(this.state.home, kind);
  hasKfDailyRewardRedPoint = (kind?: number): boolean => canThankLeader(this.state.across, kind);

  sendRankDailyRewardInfo = () =>
    request(CmdCode.RankDailyRewardInfo, { type: RankUtils.getRankIdsByType() }, ({ type }) => {
      const { worships } = this.state.home;
      worships.clear();
      for (const kind of type) worships.add(kind);
    });

  /**
   * Requests the cross-server rankings whose leader the player can still thank today. They stay stored until the player
   * thanks the leader.
   */
  sendRemoteSystemRankDailyRewardInfo = (kinds: readonly CmdRemoteSystemRankType[] = REMOTE_BOARDS) =>
    request(CmdCode.RemoteSystemRankDailyRewardInfo, { type: [...kinds] }, ({ type }) => {
      for (const kind of type) this.state.across.worships.add(kind);
    });

  sendRankDailyReward = (kind: number) =>
    request(CmdCode.RankDailyReward, { type: kind }, () => markThanked(this.state.home, kind));

  sendRemoteSystemRankDailyReward = (kind: number) =>
    request(CmdCode.RemoteSystemRankDailyReward, { type: kind }, () => markThanked(this.state.across, kind));

  sendRankVehicleInfo = (playerId: number) => request(CmdCode.RankVehicleInfo, { playerId });
  sendGetPlayerClothing = (playerId: number) => request(CmdCode.GetPlayerClothing, { playerId });
}

const canThankLeader = ({ worships }: Boards, kind?: number): boolean =>
  kind === undefined ? worships.size > 0 : worships.has(kind);

function markThanked({ own, worships }: Boards, kind: number): void {
  worships.delete(kind);
  own.get(kind)?.setDailyReward(false);
}
