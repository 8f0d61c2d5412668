import type { ActionGoal, ActionName } from '#data/ref/countedActions';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdItemVO, type CmdTaskInfoVO, CmdTaskType } from '#protocol/net';
import type { Player } from '../../Player';
import { type Goods, itemVO } from '../goods';
import {
  newTaskProgress,
  type OpenedBoxes,
  TaskBoard,
  type TaskBox,
  TaskBoxes,
  type TaskProgress,
  type TaskRow,
  toTaskRow,
} from '../tasks';
import { cachePerFile, type RowReader } from './files';
import { type ActionArgs, deliverUnclaimed } from './memory';
import type { ActivityPart, Round, RoundPart } from './parts';

interface Task extends TaskRow {
  /** First day of the round on which the task is available. */
  readonly day?: number;
}

interface Plan {
  readonly rows: (rows: RowReader) => readonly Task[];
  /** Returns the reward boxes that players open by collecting points from tasks. */
  readonly boxes?: (rows: RowReader) => readonly TaskBox[];
  /** Task types that are reset each day or week. */
  readonly renews?: Readonly<Partial<Record<CmdTaskType, 'day' | 'week'>>>;
  /**
   * Returns the id of an item that the player no longer needs. Task rewards that contain only this item don't light the
   * activity's badge.
   */
  readonly useless?: (round: Round) => number | undefined;
  /** Players can claim the rewards only in the play phase. After it, the rewards don't light the activity's badge. */
  readonly endsWithPlay?: boolean;
  /**
   * Sends changed tasks to the client. If omitted, they are sent in the message `DynamicTaskInfoVobc`, which many
   * activities use.
   */
  readonly tell?: (round: Round, tasks: MessageBody<CmdTaskInfoVO>[]) => void;
}

interface Memory extends TaskProgress {
  readonly boxes: OpenedBoxes;
  /** Day or week of the last reset, by task type. */
  renewed?: Readonly<Partial<Record<CmdTaskType, number>>>;
}

interface Table {
  readonly rows: readonly Task[];
  readonly boxes: readonly TaskBox[];
  readonly types: readonly CmdTaskType[];
  /** All actions that the activity's tasks count, such as recruiting a partner. */
  readonly counted: ReadonlySet<ActionName>;
}

const sharing: ((player: Player) => readonly Tasks[])[] = [];

/** Finds the tasks of an activity by round id, if the activity uses the common task messages. */
export const findActivityTasks = (player: Player, activityId: string): Tasks | undefined =>
  sharing.flatMap((runs) => runs(player)).find(({ round }) => round.activityId === activityId);

/** Defines an activity's tasks: `tasks({ rows: (rows) => rows(farmActivityTaskRef).map(roundTask) })` */
export function tasks(plan: Plan): ActivityPart<Memory, Tasks> {
  const tableOf = cachePerFile((tables): Table => {
    const rows = plan.rows(tables);
    return {
      rows,
      boxes: plan.boxes?.(tables) ?? [],
      types: [...new Set(rows.map(({ type }) => type))],
      counted: new Set(rows.map(({ what }) => what)),
    };
  });
  return {
    fresh: () => ({ ...newTaskProgress(), boxes: {} }),
    isMoved: (file, what) => tableOf(file).counted.has(what),
    of: (round, memory) => new Tasks(round, memory, plan, tableOf(round.file)),
    joins: (_, runs) => void (plan.tell ?? sharing.push(runs)),
  };
}

interface Quest {
  readonly refId: number;
  readonly days?: number;
  readonly finishCondition: ActionGoal;
  readonly reward: string;
}

const taskConverter =
  (type: CmdTaskType) =>
  ({ refId: id, days: day, ...row }: Quest): Task => ({ ...toTaskRow(type, { ...row, id }), day });

/** Converts a table row to a task that opens on day `days` of the round: `rows(farmActivityTaskRef).map(roundTask)` */
export const roundTask = taskConverter(CmdTaskType.sevenDayType);
/** Converts a table row to a task of the type `dailyType`: `rows(limitLotteryTaskRef).map(dailyTask)` */
export const dailyTask = taskConverter(CmdTaskType.dailyType);

/** Tasks of one player in an activity round, with progress, rewards and reward boxes. */
export class Tasks implements RoundPart {
  readonly boxes = new TaskBoxes(() => this.memory.boxes, this.table.boxes);
  private whole: TaskBoard | undefined;

  constructor(
    readonly round: Round,
    private readonly memory: Memory,
    private readonly plan: Plan,
    private readonly table: Table,
  ) {}

  list = (types: readonly number[] = this.table.types): MessageBody<CmdTaskInfoVO>[] =>
    this.board.list(this.round.player, types);
  infoOf = (id: number): MessageBody<CmdTaskInfoVO> | undefined =>
    this.list().find(({ taskRefId }) => taskRefId === id);

  /** Ids of the tasks of a type whose rewards can be claimed. */
  ready = (type: CmdTaskType): number[] => this.board.ready(this.round.player, type);
  claim = (id: number): MessageBody<CmdItemVO>[] => this.board.claim(this.round.player, id).map(itemVO);

  deed(...deed: ActionArgs): boolean {
    return this.board.move(this.round.player, ...deed);
  }

  calls(): boolean {
    if (this.plan.endsWithPlay && !this.round.isOngoing) return false;
    const won = this.owed();
    const useless = won.length > 0 ? this.plan.useless?.(this.round) : undefined;
    return won.some(({ id }) => id !== useless);
  }

  owed = (): Goods[] => this.boxes.owed(this.round.player, this.table.types, this.board);

  /** Progress and rewards of the tasks. Created on first use, because many requests don't need the tasks. */
  get board(): TaskBoard {
    if (this.whole) return this.whole;
    const { memory, round } = this;
    const rows = this.table.rows.map((row) => ({ ...row, when: () => (row.day ?? 0) <= round.day }));
    const board = new TaskBoard(
      () => memory,
      rows,
      (_, moved) => this.tell(moved),
    );
    this.renew(board);
    this.whole = board;
    return board;
  }

  private tell(taskInfo: MessageBody<CmdTaskInfoVO>[]): void {
    const { activityId, player } = this.round;
    if (this.plan.tell) this.plan.tell(this.round, taskInfo);
    else player.tell(CmdCode.DynamicTaskInfoVobc, { activityId, taskInfo });
  }

  private renew(board: TaskBoard): void {
    const { memory, plan, round } = this;
    const { clock } = round.player.world;
    // After the play phase, use its last day instead of today: otherwise daily tasks would be reset before players can
    // claim the rewards.
    const at = Math.min(clock.now(), round.endTime - 1);
    const now = { day: clock.dayOf(at), week: clock.weekOf(at) };
    for (const [key, beat] of Object.entries(plan.renews ?? {})) {
      const type = Number(key) as CmdTaskType;
      const last = memory.renewed?.[type];
      if (last === now[beat]) continue;
      const reached = last === undefined ? [] : board.reached(round.player, type);
      board.reset(round.player, type);
      memory.renewed = { ...memory.renewed, [type]: now[beat] };
      deliverUnclaimed(
        round,
        reached.flatMap(({ rewards }) => rewards),
      );
    }
  }
}
