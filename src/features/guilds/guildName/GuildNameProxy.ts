import { GlobalData } from '#data/player/GlobalData';
import { activityTable } from '#features/activities/activity/activityTable';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { GuildTasksProxy } from '#features/guilds/guildMass/GuildTasksProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { type CmdDyGuildNameInfo, CmdEnumActivityType, type CmdTaskInfoVO } from '#protocol/net';
import { RPGuildNamePath } from './badges';
import { GuildNameTaskVO, type GuildSameNameTaskRef } from './GuildNameTaskVO';
import { guildSameNameTaskRef } from './tables';

/** The days in which a guild takes an affix, and its members go by it. */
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
    return activityTable(activity, guildSameNameTaskRef);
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

  /** What stands before the names of her guild; empty while the president hasn't chosen. */
  get prefixName(): string {
    return this.state.guild?.affix ?? '';
  }
  get inActivityTime(): boolean {
    return this.isRunning;
  }
  get isShowIcon(): boolean {
    return FuncOpenProxy.re.isOpen(eOpenRefId.guildName) && this.inActivityTime && !this.hasAllGet;
  }

  // Requests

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

  /** Whether the guild could take it. */
  sendDyGuildNameCheckAffix = (affix: string) =>
    this.during((activityId) => request(CmdCode.DyGuildCheckAffix, { activityId, affix }));

  sendDyGuildNameChangeAffix = (affix: string) =>
    this.during((activityId) =>
      request(CmdCode.DyGuildNameChangeAffix, { activityId, affix }, ({ guildInfo }) => this.keepGuild(guildInfo)),
    );

  /** Whether she could go by it. Like the next one, it is asked without the affix. */
  sendDyGuildNameCheckPlayerName = (playerName: string) =>
    this.during((activityId) => request(CmdCode.DyGuildCheckPlayerName, { activityId, playerName }));

  sendDyGuildNameChangePlayerName = (playerName: string) =>
    this.during((activityId) =>
      request(CmdCode.DyGuildNameChangePlayerName, { activityId, playerName }, ({ newPlayerName }) => {
        GlobalData.player.nickname = newPlayerName;
      }),
    );
}
