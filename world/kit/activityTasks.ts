import { CmdCode } from '#protocol/codes';
import type { Player } from '../Player';
import type { Run } from './activities';
import { type Box, Boxes, noProgress, type Progress, type TakenBoxes, TaskBoard, type TaskRow } from './tasks';

/** What a player did of an activity's tasks; the rest of her state may stand beside it. */
export interface TaskState extends Progress {
  readonly boxes: TakenBoxes;
}
export const newTasks = (): TaskState => ({ ...noProgress(), boxes: {} });

interface Plan {
  readonly tasks: readonly TaskRow[];
  readonly boxes?: readonly Box[];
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
      const { tasks, boxes = [] } = plan;
      const tell: ConstructorParameters<typeof TaskBoard>[2] = (_, taskInfo) =>
        player.tell(CmdCode.DynamicTaskInfoVobc, { activityId, taskInfo });
      return {
        run,
        board: new TaskBoard(() => state, tasks, tell),
        boxes: new Boxes(() => state.boxes, boxes),
      };
    }),
  );
}

export const tasksOf = (player: Player): RunTasks[] => all.flatMap((runs) => runs(player));
