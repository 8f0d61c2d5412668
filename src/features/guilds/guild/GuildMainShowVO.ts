import { ItemProxy } from '#data/item/ItemProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import type { CmdGuildInfo } from '#protocol/net';
import { GuildConst } from './GuildConst';
import { GuildProxy } from './GuildProxy';
import { GuildBadgeRefMgr, GuildLevelRefMgr } from './GuildRefs';
import { Member } from './GuildRoles';

/** Returns the image path of a guild's emblem; empty if no emblem has the id `badge`. */
export const guildEmblemPath = (badge: number): string => {
  const row = GuildBadgeRefMgr.it.getGuildBadgeRefById(badge);
  return row ? PathUtil.getGuildBadge(row.resources) : '';
};

/** Snapshot of the player's guild and the player's rights in it. Create a new one for each redraw. */
export class GuildMainShowVO {
  private readonly base = this.info.baseInfo!;

  constructor(
    private readonly info: CmdGuildInfo,
    readonly behavior: Member,
  ) {}

  /** Creates a snapshot of the player's guild from the current data; null if the data hasn't arrived yet. */
  static now(): GuildMainShowVO | null {
    const { guildInfoData: info, powerType } = GuildProxy.re;
    return info?.baseInfo && powerType ? new GuildMainShowVO(info, new Member(powerType)) : null;
  }

  getID = (): number => longToNumber(this.base.guildId);
  getName = (): string => this.base.name;
  getLevel = (): number => this.base.level;
  getBadgeSkin = (): string => guildEmblemPath(this.base.badgeRefId);
  getDeclaration = (): string => this.base.declaration;
  getAnnouncement = (): string => this.info.bulletin;

  getCurExp = (): number => longToNumber(this.base.guildExp);
  /** Total guild experience at which the next level begins; 0 at the highest level. */
  getExpLimit = (): number => GuildLevelRefMgr.it.getGuildLevelRefById(this.getLevel() + 1)?.guildExp ?? 0;

  getHighestLevel = (): number => GuildLevelRefMgr.it.getAllRefs().at(-1)?.refId ?? 0;

  getMemberCount = (): number => this.base.memberCount;
  getMemberLimitCount = (): number => GuildLevelRefMgr.it.getGuildLevelRefById(this.getLevel())?.memberLimit ?? 0;
  isMemberFull = (): boolean => this.getMemberCount() >= this.getMemberLimitCount();

  getRecruitCount = (): number => this.info.recruitCount;
  getRecruitLimitCount = (): number => GuildConst.GUILD_RECRUIT_MAX_COUNT;
  hasRecruitCount = (): boolean => this.getRecruitCount() < this.getRecruitLimitCount();

  getJob = (): string => this.behavior.getJob();
  getContribution = (): number => ItemProxy.re.getCount(eCURRENCY_INITIAL_TYPE.GUILD_CONTRIBUTION);
  getGuildSupplies = (): number => longToNumber(this.info.guildSupplies);

  /** Whether the player is an officer. Officers may change the guild's badge, name and texts, and recruit members. */
  isOfficer = (): boolean => this.behavior.isHaveSpecialBehavior();
  isGuidChairman = (): boolean => this.behavior.isChairman();
  exitGuild = (): void => this.behavior.exitGuild();
}
