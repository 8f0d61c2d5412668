import { GlobalData } from '#data/player/GlobalData';
import { serverName } from '#features/contests/rank/serverName';
import { guildEmblemPath } from '#features/guilds/guild/GuildMainShowVO';
import { Language } from '#framework/Language';
import { singleton } from '#framework/singleton';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import type {
  CmdInvestGuildRankRspMsg,
  CmdInvestGuildRankVO,
  CmdInvestPlayerVO,
  CmdInvestRankRspMsg,
  CmdInvestRankVO,
} from '#protocol/net';
import { InvestRefMgr } from './InvestRefMgr';

export enum EInvestRankType {
  InvestGuild = 0,
  InvestPersonal = 1,
  InvestLastGuild = 2,
  InvestLastPersonal = 3,
}
const { InvestGuild, InvestPersonal, InvestLastGuild, InvestLastPersonal } = EInvestRankType;

export const isGuildRanking = (type: EInvestRankType): boolean => type === InvestGuild || type === InvestLastGuild;

/** Entry of a ranking in the guild war: a player or a guild. */
export class InvestRankVO {
  rank = 0;
  isSelf = false;
  rankInfo: CmdInvestRankVO | null = null;
  guildRankInfo: CmdInvestGuildRankVO | null = null;

  constructor(readonly type: EInvestRankType) {}

  get score(): number {
    return longToNumber((this.rankInfo ?? this.guildRankInfo)?.score);
  }
  get resStr(): string {
    return `${this.guildRankInfo ? Language.c75 : Language.c76}:${MathUtil.brief(this.score)}`;
  }
  /** The ranked player, or the president of the ranked guild. */
  get master(): CmdInvestPlayerVO | null {
    return this.rankInfo?.playerInfo ?? this.guildRankInfo?.guildInfo?.leaderInfo ?? null;
  }
  get name(): string {
    const { guildInfo } = this.guildRankInfo ?? {};
    if (guildInfo) return guildInfo.guildName;
    return `【S${this.master?.serverId ?? 0}】${this.master?.playerName ?? ''}`;
  }
  get groupStr(): string {
    if (this.guildRankInfo) return this.serverName;
    return this.master?.guildName ? `【${this.master.guildName}】` : '';
  }
  get serverName(): string {
    return serverName((this.guildRankInfo?.guildInfo ?? this.master)?.serverId ?? 0);
  }
  get iconSkin(): string {
    const { guildInfo } = this.guildRankInfo ?? {};
    return guildInfo ? guildEmblemPath(guildInfo.badgeRefId) : PathUtil.getHeadImgUrl(this.master?.avatar ?? 0);
  }
  get iconSkin1(): string {
    return this.guildRankInfo ? '' : PathUtil.getHeadFrameUrl(this.master?.avatarFrame ?? 0);
  }
  get vipLevel(): number {
    return this.guildRankInfo ? 0 : (this.master?.vipLevel ?? 0);
  }

  getRankIsReward(): boolean {
    const { getGuildRankRefs, getRankRefs } = InvestRefMgr.it;
    const last = (isGuildRanking(this.type) ? getGuildRankRefs() : getRankRefs()).at(-1)?.max ?? 0;
    return this.rank > 0 && this.rank <= last;
  }
}

/**
 * Ranking entries by rank. Key 0 contains the player's own entry or, in a ranking of guilds, the entry of the player's
 * guild.
 */
type RankEntries = ReadonlyMap<number, InvestRankVO>;

/** Rankings of players and guilds in the guild war, for this week and last week. */
export class InvestRankMgr {
  static get it(): InvestRankMgr {
    return singleton(this);
  }

  private readonly rankings = new Map<EInvestRankType, RankEntries>();

  parseInvestPersonalRank({ playerInfo, myInfo }: CmdInvestRankRspMsg, last = false): void {
    this.storeRanking(last ? InvestLastPersonal : InvestPersonal, playerInfo, myInfo, (place, rankInfo) =>
      Object.assign(place, { rankInfo, isSelf: rankInfo.playerInfo?.playerId === GlobalData.player.playerId }),
    );
  }

  parseInvestGuildRank({ guildInfo, myInfo }: CmdInvestGuildRankRspMsg, last = false): void {
    this.storeRanking(last ? InvestLastGuild : InvestGuild, guildInfo, myInfo, (place, guildRankInfo) => {
      const isSelf = longToNumber(guildRankInfo.guildInfo?.guildId) === GlobalData.player.guildId;
      return Object.assign(place, { guildRankInfo, isSelf });
    });
  }

  private storeRanking<T extends CmdInvestRankVO | CmdInvestGuildRankVO>(
    type: EInvestRankType,
    entries: readonly T[],
    own: T | null,
    fill: (place: InvestRankVO, entry: T) => InvestRankVO,
  ): void {
    const placeOf = (entry: T) => Object.assign(fill(new InvestRankVO(type), entry), { rank: entry.rank });
    const ranked = entries.filter(({ score }) => longToNumber(score) > 0).sort((a, b) => a.rank - b.rank);
    const places = new Map(ranked.map((entry) => [entry.rank, placeOf(entry)]));
    if (own) places.set(0, Object.assign(placeOf(own), { isSelf: true }));
    this.rankings.set(type, places);
  }

  getRankDic = (type: EInvestRankType): RankEntries | undefined => this.rankings.get(type);
  getRankVO = (type: EInvestRankType, rank: number): InvestRankVO | undefined => this.getRankDic(type)?.get(rank);

  get myInfo(): InvestRankVO | undefined {
    return this.getRankVO(InvestPersonal, 0);
  }
  get guildInfo(): InvestRankVO | undefined {
    return this.getRankVO(InvestGuild, 0);
  }
  get myLastInfo(): InvestRankVO | undefined {
    return this.getRankVO(InvestLastPersonal, 0);
  }
  get guildLastInfo(): InvestRankVO | undefined {
    return this.getRankVO(InvestLastGuild, 0);
  }

  clear(): void {
    this.rankings.clear();
  }
}
