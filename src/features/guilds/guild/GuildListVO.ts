import type { PointerEvent } from '#engine/Stage';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import type { CmdGuildListInfo } from '#protocol/net';
import { badgePath } from './GuildMainShowVO';
import { GuildProxy } from './GuildProxy';
import { GuildLevelRefMgr } from './GuildRefs';

/** A guild that could be joined, as it is shown. */
export class GuildListItemShowVO {
  constructor(
    readonly info: CmdGuildListInfo,
    /** Among those that are listed with it. */
    readonly rank = 0,
  ) {}

  getID = (): number => longToNumber(this.info.guildId);
  getBadgeSkin = (): string => badgePath(this.info.badgeRefId);
  getMemberLimitCount = (): number => GuildLevelRefMgr.it.getGuildLevelRefById(this.info.level)?.memberLimit ?? 0;
  getMembers = (): string => `${this.info.memberCount}/${this.getMemberLimitCount()}`;
  isCanApply = (): boolean => this.info.memberCount < this.getMemberLimitCount();
  isNotNeedCheck = (): boolean => this.info.autoApply;
  /** For how long it takes her no more. */
  getNextCanApplyTime = (): number => Math.max(0, longToNumber(this.info.nextCanApplyTime) - TimerUtils.serverTime);
  isApplyGuildCD = (): boolean => this.getNextCanApplyTime() > 0;

  /** She waits for its answer. */
  isApplied(applied: readonly (number | bigint)[] = GuildProxy.re.guildListInfoData?.appliedGuildIds ?? []): boolean {
    return applied.some((id) => longToNumber(id) === this.getID());
  }

  /** Asks to be let in; where she has done so already, she takes it back. */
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

const worth = ({ guildExp }: CmdGuildListInfo): number => longToNumber(guildExp);

/** All guilds, the greatest first. With `free`, those that decide by themselves, and those that can't be asked now. */
export function listedGuilds(free = false): GuildListItemShowVO[] {
  const all = GuildProxy.re.guildListInfoData?.guildInfos ?? [];
  return all
    .map((info) => new GuildListItemShowVO(info))
    .filter((guild) => !free || guild.isNotNeedCheck() || guild.isApplyGuildCD() || !guild.isCanApply())
    .sort(
      ({ info: a }, { info: b }) =>
        b.level - a.level || worth(b) - worth(a) || longToNumber(a.guildId) - longToNumber(b.guildId),
    )
    .map(({ info }, i) => new GuildListItemShowVO(info, i + 1));
}
