import { GlobalData } from '#data/player/GlobalData';
import { longToNumber } from '#framework/util/longToNumber';
import { type CmdTaskInfoVO, TaskState } from '#protocol/net';
import { eGuildTask, type GuildTaskRow } from './GuildTaskRules';

/** Snapshot of a shared guild task and its status for the player. Create a new one for each redraw. */
export class GuildTaskVO<R extends GuildTaskRow = GuildTaskRow> {
  constructor(
    private readonly row: R,
    private readonly info: CmdTaskInfoVO,
    /** Whether other members have claimed all rewards that the player could get. */
    private readonly isAllTaken: boolean,
  ) {}

  getRef = (): R => this.row;
  getTaskState = (): TaskState => this.info.state;
  getTaskProgress = (): number => longToNumber(this.info.progress);

  /** A value of `eGuildTask` if one applies, otherwise the task's state. */
  getStatus(): number {
    if (GlobalData.player.guildId <= 0) return eGuildTask.noGuild;
    const state = this.getTaskState();
    return state !== TaskState.Finished && this.isAllTaken ? eGuildTask.allTaken : state;
  }
}
