import { GlobalData } from '#data/player/GlobalData';
import { longToNumber } from '#framework/util/longToNumber';
import { type CmdTaskInfoVO, TaskState } from '#protocol/net';
import { eGuildTaskStatus, type GuildTaskRow } from './GuildTaskRules';

/** Guild task with its progress. Doesn't update itself: create a new object for each redraw. */
export class GuildTaskVO<R extends GuildTaskRow = GuildTaskRow> {
  constructor(
    private readonly row: R,
    private readonly info: CmdTaskInfoVO,
    /** Whether no reward is left for the player, because other members have claimed them all. */
    private readonly isAllTaken: boolean,
  ) {}

  getRef = (): R => this.row;
  getTaskState = (): TaskState => this.info.state;
  getTaskProgress = (): number => longToNumber(this.info.progress);

  /**
   * Returns the task's `TaskState`, or a value of `eGuildTaskStatus` if the player has no guild or no reward is left.
   */
  getStatus(): number {
    if (GlobalData.player.guildId <= 0) return eGuildTaskStatus.noGuild;
    const state = this.getTaskState();
    return state !== TaskState.Finished && this.isAllTaken ? eGuildTaskStatus.allTaken : state;
  }
}
