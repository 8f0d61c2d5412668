import { GlobalData } from '#data/player/GlobalData';
import { wornPersonalityId } from '#data/player/PlayerData';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { AccountManager } from '#platform/login/AccountManager';
import { type CmdMyRankDataInfo, CmdPlayerPersonalityType, type CmdRankDataInfo } from '#protocol/net';
import { serverName } from './serverName';

type Extra = Readonly<Record<string, unknown>>;

/** Parses the additional data of a ranking row. Returns undefined if the text isn't a JSON object. */
function parseExtra(text: string): Extra | undefined {
  try {
    const extra: unknown = JSON.parse(text);
    return typeof extra === 'object' && extra !== null ? (extra as Extra) : undefined;
  } catch {
    return undefined;
  }
}

/** Row of a ranking: a player or a guild. */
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

  /** Id of the title that the player wears next to the name; 0 for none. */
  getDesignation(): number {
    return wornPersonalityId(this.data.playerPersonality, CmdPlayerPersonalityType.designation);
  }

  /** Popularity level in the theatre; 0 for players who haven't unlocked it. */
  getPopularityLevel(): number {
    return this.data.popularityLevel;
  }

  /** Additional data of this row, which depends on the ranking: a parsed JSON object, or plain text. */
  getExtraInfo(): Extra | string {
    const { extInfo } = this.data;
    return extInfo ? (parseExtra(extInfo) ?? extInfo) : {};
  }

  getServerName(): string {
    return serverName(this.getServerId());
  }

  getValue(): number {
    return longToNumber(this.data.playerScore);
  }

  /** Returns the rank, or -1 if unranked. */
  getRank(): number {
    return this.rank || -1;
  }
}

/** The player's own rank and score in a ranking. */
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

  /** Extra data that some rankings send with the player's rank. Undefined if it isn't a JSON object. */
  getExtraInfo(): Extra | undefined {
    return parseExtra(this.data.extInfo);
  }

  getServerId(): number {
    return AccountManager.it.getLoginServer()?.id ?? 0;
  }

  getServerName(): string {
    return serverName(this.getServerId());
  }

  /** Whether the player can still thank the leader of this ranking today, which gives a reward. */
  get dailyReward(): boolean {
    return this.data.dailyReward;
  }

  setDailyReward(isWaiting: boolean): void {
    this.data.dailyReward = isWaiting;
  }

  /** Returns the player's rank, or -1 if unranked. */
  getRank(): number {
    return this.data.myRank || -1;
  }

  getRankDesc(): string {
    return this.getRank() > 0 ? `${this.getRank()}` : Language.p174;
  }
}
