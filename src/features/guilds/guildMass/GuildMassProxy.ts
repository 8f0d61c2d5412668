import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdTaskGuildRewardVO, type CmdTaskInfoVO } from '#protocol/net';
import { guildMassCtrl } from './badges';
import { type GuildMassTaskRef, GuildMassTaskVO } from './GuildMassTaskVO';
import { GuildTasksProxy } from './GuildTasksProxy';
import { guildMassTaskRef } from './tables';

/** State of the activity in which guilds complete tasks together, with different rewards for presidents and members. */
export class GuildMassProxy extends GuildTasksProxy<GuildMassTaskRef, GuildMassTaskVO, CmdTaskGuildRewardVO> {
  static override readonly NAME: string = 'GuildMassProxy';
  declare static readonly re: GuildMassProxy;

  protected activityType(): CmdEnumActivityType {
    return CmdEnumActivityType.DyGuildMassTask;
  }
  protected get badgePath(): string {
    return guildMassCtrl.path;
  }

  override onRegister(): void {
    super.onRegister();
    handleBroadcast(CmdCode.DyGuildMassTaskBc, this, ({ taskInfos }) => this.keepTasks(taskInfos));
    handleBroadcast(CmdCode.DyTaskGuildRewardBc, this, ({ info }) => {
      this.state.guild = info;
    });
  }

  protected rowsOf(activity: DynamicActivityVO): readonly GuildMassTaskRef[] {
    return readActivityRows(activity, guildMassTaskRef);
  }
  protected entryOf(row: GuildMassTaskRef, info: CmdTaskInfoVO): GuildMassTaskVO {
    return new GuildMassTaskVO(row, info, this.state.guild);
  }
  protected ask(): Promise<unknown> {
    return this.sendDyGuildMassTaskInfo();
  }

  sendDyGuildMassTaskInfo = () =>
    this.during((activityId) =>
      request(CmdCode.DyGuildMassTaskInfo, { activityId }, ({ taskInfos, info }) => {
        this.keepTasks(taskInfos);
        this.state.guild = info;
      }),
    );

  sendDyGuildMassTaskReward = (refId: number) =>
    this.during((activityId) =>
      request(CmdCode.DyGuildMassTaskReward, { activityId, refId }, ({ taskInfo }) => this.keepTasks([taskInfo])),
    );

  inActivityTime = (): boolean => this.isRunning;
}
