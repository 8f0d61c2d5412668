import { GlobalData } from '#data/player/GlobalData';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { GuildTasksProxy } from '#features/guilds/guildMass/GuildTasksProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { type CmdDyGuildNameInfo, CmdEnumActivityType, type CmdTaskInfoVO } from '#protocol/net';
import { RPGuildNamePath } from './badges';
import { GuildNameTaskVO, type GuildSameNameTaskRef } from './GuildNameTaskVO';
import { guildSameNameTaskRef } from './tables';

/** Activity in which members add the guild's affix, a common word chosen by the president, to their names. */
export class GuildNameProxy extends GuildTasksProxy<GuildSameNameTaskRef, GuildNameTaskVO, CmdDyGuildNameInfo> {
  static override readonly NAME: string = 'GuildNameProxy';
  declare static readonly re: GuildNameProxy;

  protected activityType(): CmdEnumActivityType {
    return CmdEnumActivityType.DyGuildName;
  }
  protected get badgePath(): string {
    return RPGuildNamePath.basePath();
  }

  override onRegister(): void {
    super.onRegister();
    handleBroadcast(CmdCode.DyGuildNameBc, this, ({ taskInfos }) => this.keepTasks(taskInfos));
    handleBroadcast(CmdCode.DyGuildNameRewardBc, this, ({ info }) => this.keepGuild(info));
  }

  protected rowsOf(activity: DynamicActivityVO): readonly GuildSameNameTaskRef[] {
    return readActivityRows(activity, guildSameNameTaskRef);
  }
  protected entryOf(row: GuildSameNameTaskRef, info: CmdTaskInfoVO): GuildNameTaskVO {
    return new GuildNameTaskVO(row, info, this.state.guild);
  }
  protected ask(): Promise<unknown> {
    return this.sendDyGuildNameInfo();
  }
  protected override onActivity(): void {
    if (this.vo?.isOpen) void this.ask();
  }

  private keepGuild(info: CmdDyGuildNameInfo | null): void {
    if (info) this.state.guild = info;
  }

  /** Common word (the guild's affix) with which members' names begin. Empty until the president has chosen it. */
  get prefixName(): string {
    return this.state.guild?.affix ?? '';
  }
  get inActivityTime(): boolean {
    return this.isRunning;
  }
  get isShowIcon(): boolean {
    return FuncOpenProxy.re.isOpen(eOpenRefId.guildName) && this.inActivityTime && !this.hasAllGet;
  }

  sendDyGuildNameInfo = () =>
    this.during((activityId) =>
      request(CmdCode.DyGuildNameInfo, { activityId }, ({ taskInfos, guildInfo }) => {
        this.keepTasks(taskInfos);
        this.state.guild = guildInfo;
      }),
    );

  sendDyGuildNameReward = (refId: number) =>
    this.during((activityId) =>
      request(CmdCode.DyGuildNameReward, { activityId, refId }, ({ taskInfo }) => this.keepTasks([taskInfo])),
    );

  /** Asks the server whether the guild may use this affix. */
  sendDyGuildNameCheckAffix = (affix: string) =>
    this.during((activityId) => request(CmdCode.DyGuildCheckAffix, { activityId, affix }));

  sendDyGuildNameChangeAffix = (affix: string) =>
    this.during((activityId) =>
      request(CmdCode.DyGuildNameChangeAffix, { activityId, affix }, ({ guildInfo }) => this.keepGuild(guildInfo)),
    );

  /** Asks the server whether the player may use this name. `playerName` doesn't include the guild's affix. */
  sendDyGuildNameCheckPlayerName = (playerName: string) =>
    this.during((activityId) => request(CmdCode.DyGuildCheckPlayerName, { activityId, playerName }));

  sendDyGuildNameChangePlayerName = (playerName: string) =>
    this.during((activityId) =>
      request(CmdCode.DyGuildNameChangePlayerName, { activityId, playerName }, ({ newPlayerName }) => {
        GlobalData.player.nickname = newPlayerName;
      }),
    );
}
