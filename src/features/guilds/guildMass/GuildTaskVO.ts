import { GlobalData } from '#data/player/GlobalData';
import { longToNumber } from '#framework/util/longToNumber';
import { type CmdTaskInfoVO, TaskState } from '#protocol/net';
import { eGuildTask, type GuildTaskRow } from './GuildTaskRules';

/** A task that a guild's members share, as the player stands to it. Made anew for every list. */
export class GuildTaskVO<R extends GuildTaskRow = GuildTaskRow> {
  constructor(
    private readonly row: R,
    private readonly info: CmdTaskInfoVO,
    /** Others of her guild have taken all rewards that she could have. */
    private readonly isAllTaken: boolean,
  ) {}

  getRef = (): R => this.row;
  getTaskState = (): TaskState => this.info.state;
  getTaskProgress = (): number => longToNumber(this.info.progress);

  /** One of `eGuildTask`, or the task's own state. */
  getStatus(): number {
    if (GlobalData.player.guildId <= 0) return eGuildTask.noGuild;
    const state = this.getTaskState();
    return state !== TaskState.Finished && this.isAllTaken ? eGuildTask.allTaken : state;
  }
}
