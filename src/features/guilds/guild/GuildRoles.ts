import { Language, type TextKey } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { UIHelper } from '#kit/UIHelper';
import type { CmdGuildPlayerVO } from '#protocol/net';
import { CmdMemberType } from '#protocol/net';
import { GuildConst } from './GuildConst';
import { GuildProxy } from './GuildProxy';
import { isOfficer, jobAuthority } from './GuildRules';

const JOBS: Readonly<Record<CmdMemberType, TextKey>> = {
  [CmdMemberType.PRESIDENT]: 'p52',
  [CmdMemberType.VICE_PRESIDENT]: 'p62',
  [CmdMemberType.ELITE]: 'p53',
  [CmdMemberType.MEMBER]: 'p59',
};

export const guildJobName = (type: CmdMemberType): string => Language[JOBS[type]];

/** Guild member as shown in views. The job doesn't update: create a new object each time a view is redrawn. */
export class Member {
  constructor(
    readonly type: CmdMemberType,
    readonly info: CmdGuildPlayerVO | null = null,
    readonly contribution = 0,
  ) {}

  getJob = (): string => guildJobName(this.type);
  getPowerLevel = (): number => jobAuthority(this.type);
  getPlayerId = (): number => this.info?.playerId ?? 0;
  getOffLineTime = (): number => longToNumber(this.info?.offlineTime);
  getFightPower = (): number => longToNumber(this.info?.power);
  isHaveSpecialBehavior = (): boolean => isOfficer(this.type);
  isChairman = (): boolean => this.type === CmdMemberType.PRESIDENT;

  /** Asks for confirmation, then leaves the guild. A president's exit dissolves it. */
  exitGuild(): void {
    const tip = this.isChairman() ? GuildConst.CHAIRMAN_EXIT_GUILD_TIP : GuildConst.OTHER_EXIT_GUILD_TIP;
    UIHelper.showCommonConfirmViewWithTimer(
      tip,
      () => void GuildProxy.re.sendGuildExitReqMsg(),
      GuildConst.GUILD_HOLD_ON_TIME,
    );
  }
}
