import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { serverName } from '#features/contests/rank/serverName';
import { singleton } from '#framework/singleton';
import { AccountManager } from '#platform/login/AccountManager';
import type { CmdKFStallInfo, CmdKFStallWeekTips, CmdRankDataInfo } from '#protocol/net';
import { KFStallVO } from './KFStallVO';
import { StallProxy } from './StallProxy';
import {
  type KfStallRef,
  KfStallRefMgr,
  type KfStallRewardRef,
  KfStallRewardRefMgr,
  StallTeamRefMgr,
} from './StallRefs';

interface Stranger {
  readonly serverId: number;
  readonly playerName: string;
}

/** Server name as a prefix of player names: "[梅街 128 服]". */
export const serverTag = (serverId: number): string =>
  `[${AccountManager.it.getServerById(serverId)?.name ?? `S${serverId}`}]`;
export const nameWithServerTag = ({ serverId, playerName }: Stranger): string => `${serverTag(serverId)}${playerName}`;

/** Stores the state of the night market's stalls, and the rankings of both the night market and the streets. */
export class KFStallMgr {
  static get it(): KFStallMgr {
    return singleton(this);
  }

  private stalls: ReadonlyMap<number, KFStallVO> | null = null;
  private readonly ranks = new Map<number, readonly CmdRankDataInfo[]>();
  serverIds: readonly number[] = [];
  /** Last week's best players and guilds on the night market. Null until loaded. */
  weekTips: CmdKFStallWeekTips | null = null;
  /** Ids of the players who have attacked the player's stalls. */
  enemyIds: readonly number[] = [];

  getKFStallRef = (stallId: number): KfStallRef | null => KfStallRefMgr.it.getKfStallRefById(stallId);
  getKfStallReward = (stallId: number): KfStallRewardRef[] => KfStallRewardRefMgr.it.ofStall(stallId);

  /**
   * Stalls of the night market by id. Created from the design tables, so they exist before the server sends their
   * state.
   */
  get kfStallVoDic(): ReadonlyMap<number, KFStallVO> {
    this.stalls ??= new Map(KfStallRefMgr.it.getAllRefs().map((row) => [row.stallRefId, new KFStallVO(row)]));
    return this.stalls;
  }
  getStallVOByRefId = (stallId: number): KFStallVO | undefined => this.kfStallVoDic.get(stallId);

  updateStallVO(infos: readonly CmdKFStallInfo[] = []): void {
    for (const info of infos) this.getStallVOByRefId(info.refId)?.setData(info);
  }

  get serverNames(): string[] {
    return this.serverIds.map(serverName);
  }

  /** Whether the player has an unlocked team without a stall. All teams count as free until their data is loaded. */
  get hasFreeTeam(): boolean {
    const { holding, canTeam } = StallProxy.re;
    return holding.length < StallTeamRefMgr.it.getAllRefs().filter(canTeam).length;
  }

  updateRank = (type: number, { rankInfos }: { readonly rankInfos: readonly CmdRankDataInfo[] }): void =>
    void this.ranks.set(type, rankInfos);
  getRank = (type: number): CommonRankVO[] =>
    (this.ranks.get(type) ?? []).map((row, i) => new CommonRankVO(row, type, i + 1));

  /** Clears the cached state. Keeps the stall objects, because open views refer to them. */
  clear(): void {
    for (const stall of this.stalls?.values() ?? []) stall.setData({});
    this.serverIds = [];
    this.enemyIds = [];
    this.weekTips = null;
    this.ranks.clear();
  }
}
