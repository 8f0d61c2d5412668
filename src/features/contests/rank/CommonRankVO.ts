import { GlobalData } from '#data/player/GlobalData';
import { personalityId } from '#data/player/PlayerData';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { AccountManager } from '#platform/login/AccountManager';
import { type CmdMyRankDataInfo, CmdPlayerPersonalityType, type CmdRankDataInfo } from '#protocol/net';
import { serverName } from './serverName';

type Extra = Readonly<Record<string, unknown>>;

/** What the server adds for a board, if that is a record. */
function parsed(text: string): Extra | undefined {
  try {
    const extra: unknown = JSON.parse(text);
    return typeof extra === 'object' && extra !== null ? (extra as Extra) : undefined;
  } catch {
    return undefined;
  }
}

/** Somebody's place on a board. */
export class CommonRankVO {
  constructor(
    readonly data: CmdRankDataInfo,
    readonly type: number,
    readonly rank: number,
  ) {}

  getPlayerId(): number {
    return this.data.playerId;
  }

  getServerId(): number {
    return this.data.serverId;
  }

  getNickname(): string {
    return this.data.playerName;
  }

  getIdentityRefId(): number {
    return this.data.identityRefId;
  }

  getPlayerPersonality() {
    return this.data.playerPersonality;
  }

  /** 0 for none. */
  getDesignation(): number {
    return personalityId(this.data.playerPersonality, CmdPlayerPersonalityType.designation);
  }

  /** Her level as a star of the theatre; 0 before she came there. */
  getPopularityLevel(): number {
    return this.data.popularityLevel;
  }

  /** What the server adds for this board: a record, or a plain text. */
  getExtraInfo(): Extra | string {
    const { extInfo } = this.data;
    return extInfo ? (parsed(extInfo) ?? extInfo) : {};
  }

  getServerName(): string {
    return serverName(this.getServerId());
  }

  getValue(): number {
    return longToNumber(this.data.playerScore);
  }

  /** -1 for nobody's place. */
  getRank(): number {
    return this.rank || -1;
  }
}

/** The player's own place on a board. */
export class CommonMyRankVO {
  constructor(
    readonly data: CmdMyRankDataInfo,
    readonly type: number,
  ) {}

  getNickname(): string {
    return GlobalData.player.nickname;
  }

  getIdentityRefId(): number {
    return GlobalData.player.identityRefId;
  }

  getPlayerPersonality() {
    return GlobalData.player.vo.playerPersonality;
  }

  getValue(): number {
    return longToNumber(this.data.myScore);
  }

  /** What the server adds for this board. */
  getExtraInfo(): Extra | undefined {
    return parsed(this.data.extInfo);
  }

  getServerId(): number {
    return AccountManager.it.getLoginServer()?.id ?? 0;
  }

  getServerName(): string {
    return serverName(this.getServerId());
  }

  /** She may still pay her respects to whoever leads, today. */
  get dailyReward(): boolean {
    return this.data.dailyReward;
  }

  setDailyReward(isWaiting: boolean): void {
    this.data.dailyReward = isWaiting;
  }

  /** -1 while she has none. */
  getRank(): number {
    return this.data.myRank || -1;
  }

  getRankDesc(): string {
    return this.getRank() > 0 ? `${this.getRank()}` : Language.p174;
  }
}
