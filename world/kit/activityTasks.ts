import { CmdCode } from '#protocol/codes';
import type { CmdTaskType } from '#protocol/net';
import type { Player } from '../Player';
import type { Run } from './activities';
import { type Box, Boxes, noProgress, type Progress, type TakenBoxes, TaskBoard, type TaskRow } from './tasks';

/** What a player did of an activity's tasks; the rest of her state may stand beside it. */
export interface TaskState extends Progress {
  readonly boxes: TakenBoxes;
  /** The day or week in which tasks began anew, by type. */
  renewed?: Readonly<Partial<Record<CmdTaskType, number>>>;
}
export const newTasks = (): TaskState => ({ ...noProgress(), boxes: {} });

interface Plan {
  readonly tasks: readonly TaskRow[];
  readonly boxes?: readonly Box[];
  /** Types of tasks that come back, and when. */
  readonly renews?: Readonly<Partial<Record<CmdTaskType, 'day' | 'week'>>>;
}

/** The tasks and boxes of one round, for the player whose round it is. */
interface RunTasks {
  readonly run: Run<TaskState>;
  readonly board: TaskBoard;
  readonly boxes: Boxes;
}

const all: ((player: Player) => RunTasks[])[] = [];

/**
 * Gives an activity tasks, and boxes that their points open: `bringsTasks(fair, (rows) => ({ tasks: … }))`, from the
 * tables that it brings. Its state holds `newTasks()`. Requests, progress and news are the same for all.
 */
export function bringsTasks<T extends TaskState>(
  { runs }: { runs(player: Player): Run<T>[] },
  planOf: (rows: Run<T>['rows']) => Plan,
): void {
  const plans = new WeakMap<object, Plan>();
  all.push((player) =>
    runs(player).map((run) => {
      const { activityId, state, file, rows } = run;
      const plan = plans.get(file) ?? planOf(rows);
      plans.set(file, plan);
      const { tasks, boxes = [], renews = {} } = plan;
      const tell: ConstructorParameters<typeof TaskBoard>[2] = (_, taskInfo) =>
        player.tell(CmdCode.DynamicTaskInfoVobc, { activityId, taskInfo });
      const board = new TaskBoard(() => state, tasks, tell);
      renew(player, board, state, renews);
      return {
        run,
        board,
        boxes: new Boxes(() => state.boxes, boxes),
      };
    }),
  );
}

/** Lazily, since nobody looks at tasks on a day on which nobody plays. */
function renew(player: Player, board: TaskBoard, state: TaskState, renews: NonNullable<Plan['renews']>): void {
  const { clock } = player.world;
  const now = { day: clock.dayOf(), week: clock.weekOf() };
  for (const [key, beat] of Object.entries(renews)) {
    const type = Number(key) as CmdTaskType;
    if (state.renewed?.[type] === now[beat]) continue;
    board.reset(player, type);
    state.renewed = { ...state.renewed, [type]: now[beat] };
  }
}

export const tasksOf = (player: Player): RunTasks[] => all.flatMap((runs) => runs(player));
