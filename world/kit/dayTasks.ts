import type { Body } from '#protocol/message';
import { type CmdTaskInfoVO, CmdTaskType } from '#protocol/net';
import type { Player } from '../Player';
import type { World } from '../world';
import { dayIn, isOngoing, type Run } from './activities';
import { type Progress, TaskBoard, type TaskRow, taskOf } from './tasks';

const { sevenDayType } = CmdTaskType;

interface DayRow {
  readonly sevenDayGoalTaskRefId: number;
  readonly days: number;
  readonly finishCondition: any;
  readonly reward: string;
}

/** Tasks of an activity that brings some each day. Its state holds `noProgress()`; `changed` tells of those that moved. */
export class DayTasks<T extends Progress> {
  /** By the file that brings them. */
  private readonly plans = new WeakMap<object, readonly (TaskRow & { readonly day: number })[]>();

  constructor(
    private readonly runs: (player: Player) => Run<T>[],
    private readonly rowsOf: (run: Run<T>) => readonly DayRow[],
    private readonly changed: (player: Player, tasks: Body<CmdTaskInfoVO>[]) => void,
  ) {}

  start(world: World): void {
    world.events.on('happened', (player, what, count, subject) => {
      for (const run of this.runs(player)) {
        if (isOngoing(player, run)) this.board(player, run).move(player, what, count, subject);
      }
    });
  }

  /** Those of the days so far. */
  list = (player: Player, run: Run<T>): Body<CmdTaskInfoVO>[] => this.board(player, run).list(player, [sevenDayType]);

  /** Some reward waits. */
  isReady = (player: Player): boolean =>
    this.runs(player).some((run) => this.board(player, run).ready(player, sevenDayType).length > 0);

  board(player: Player, run: Run<T>): TaskBoard {
    const today = dayIn(player, run);
    const rows = this.planOf(run).map((row) => ({ ...row, when: () => row.day <= today }));
    return new TaskBoard(() => run.state, rows, this.changed);
  }

  private planOf(run: Run<T>) {
    const plan =
      this.plans.get(run.file) ??
      this.rowsOf(run).map(({ sevenDayGoalTaskRefId: id, days: day, ...row }) => ({
        ...taskOf(sevenDayType, { ...row, id }),
        day,
      }));
    this.plans.set(run.file, plan);
    return plan;
  }
}
