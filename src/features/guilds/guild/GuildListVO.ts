import type { PointerEvent } from '#engine/Stage';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import type { CmdGuildListInfo } from '#protocol/net';
import { guildEmblemPath } from './GuildMainShowVO';
import { GuildProxy } from './GuildProxy';
import { GuildLevelRefMgr } from './GuildRefs';

/** Data of a guild for lists and dialogs, including whether the player can apply to it. */
export class GuildListItemShowVO {
  constructor(
    readonly info: CmdGuildListInfo,
    /** Position in the list of guilds, from 1; 0 for guilds that aren't shown in a list. */
    readonly rank = 0,
  ) {}

  getID = (): number => longToNumber(this.info.guildId);
  getBadgeSkin = (): string => guildEmblemPath(this.info.badgeRefId);
  getMemberLimitCount = (): number => GuildLevelRefMgr.it.getGuildLevelRefById(this.info.level)?.memberLimit ?? 0;
  getMembers = (): string => `${this.info.memberCount}/${this.getMemberLimitCount()}`;
  isCanApply = (): boolean => this.info.memberCount < this.getMemberLimitCount();
  isNotNeedCheck = (): boolean => this.info.autoApply;
  /** Milliseconds until a player who has left this guild may apply again; 0 if the player may apply now. */
  getNextCanApplyTime = (): number => Math.max(0, longToNumber(this.info.nextCanApplyTime) - TimerUtils.serverTime);
  isApplyGuildCD = (): boolean => this.getNextCanApplyTime() > 0;

  /** Whether the player's application is waiting for an answer. */
  isApplied(applied: readonly (number | bigint)[] = GuildProxy.re.guildListInfoData?.appliedGuildIds ?? []): boolean {
    return applied.some((id) => longToNumber(id) === this.getID());
  }

  /** Applies to the guild. If the player has already applied (`isApplied`), withdraws the application instead. */
  apply({ currentTarget }: PointerEvent, isApplied = false): void {
    if (!this.isCanApply()) return;
    if (this.isApplyGuildCD()) {
      UIHelper.showTips(Language.p474, null, TimerUtils.leftTime(this.getNextCanApplyTime()));
      return;
    }
    const { re } = GuildProxy;
    const id = this.getID();
    void submit<unknown>(currentTarget, () =>
      isApplied ? re.sendGuildCancelApplyReqMsg(id) : re.sendGuildApplyReqMsg(id),
    );
  }
}

const totalExp = ({ guildExp }: CmdGuildListInfo): number => longToNumber(guildExp);

/** All guilds, highest level first. `free` hides guilds that take applications now, but have to approve them. */
export function listedGuilds(free = false): GuildListItemShowVO[] {
  const all = GuildProxy.re.guildListInfoData?.guildInfos ?? [];
  return all
    .map((info) => new GuildListItemShowVO(info))
    .filter((guild) => !free || guild.isNotNeedCheck() || guild.isApplyGuildCD() || !guild.isCanApply())
    .sort(
      ({ info: a }, { info: b }) =>
        b.level - a.level || totalExp(b) - totalExp(a) || longToNumber(a.guildId) - longToNumber(b.guildId),
    )
    .map(({ info }, i) => new GuildListItemShowVO(info, i + 1));
}
