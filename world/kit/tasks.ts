import type { ActionGoal, ActionName } from '#data/ref/countedActions';
import type { MessageBody } from '#protocol/message';
import { type CmdTaskActiveRewardInfoVO, type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import type { World } from '../world';
import { type Goods, grant, ownedCount, resolveGoods } from './goods';
import { exhaustedActions, pastActionCounts, pausedActions } from './recordAction';

export interface TaskRow {
  readonly id: number;
  readonly type: CmdTaskType;
  /** Action that the player must do for the task. */
  readonly what: ActionName;
  /** Id of the shop, item or partner that the action must concern; 0 if any will do. */
  readonly subject?: number;
  readonly goal: number;
  readonly rewards: readonly Goods[];
  /** Id of the task whose reward must be claimed before this one is shown. */
  readonly after?: number;
  /** Whether the task may be shown to the player. Without this function, all players can see the task. */
  readonly when?: (player: Player) => boolean;
  /**
   * Whether nothing more can be done for the task. The task then counts as completed, even if the player hasn't reached
   * the goal.
   */
  readonly isOver?: (player: Player) => boolean;
}

const isOver = (player: Player, { goal, isOver: isPast, subject = 0, what }: TaskRow): boolean =>
  !!isPast?.(player) ||
  (!!exhaustedActions.get(what)?.(player) && (pastActionCounts.get(what)?.(player, subject) ?? 0) >= goal);

interface DesignRow {
  readonly id: number;
  readonly finishCondition: ActionGoal;
  readonly reward: string;
}

export const toTaskRow = (type: CmdTaskType, { id, finishCondition, reward }: DesignRow): TaskRow => ({
  id,
  type,
  what: finishCondition.type,
  subject: finishCondition.condition,
  goal: finishCondition.target,
  rewards: resolveGoods(reward),
});

/** A player's progress in the tasks of a feature. */
export interface TaskProgress {
  readonly progress: Record<number, number>;
  readonly claimed: Record<number, true>;
  /** Id of the main task that was shown last. */
  due?: number | undefined;
}
export const newTaskProgress = (): TaskProgress => ({ progress: {}, claimed: {} });

/** Manages the tasks of a feature: counts actions, shows the tasks in order, and pays each reward once. */
export class TaskBoard {
  private readonly rows: ReadonlyMap<number, TaskRow>;
  private readonly mainTasks: readonly TaskRow[];

  constructor(
    private readonly state: (player: Player) => TaskProgress,
    rows: readonly TaskRow[],
    private readonly changed: (player: Player, tasks: MessageBody<CmdTaskInfoVO>[]) => void,
  ) {
    this.rows = new Map(rows.map((row) => [row.id, row]));
    this.mainTasks = rows.filter(({ type }) => type === CmdTaskType.mainType);
  }

  start(world: World): void {
    world.events.on('happened', (player, what, count, subject) => this.move(player, what, count, subject));
  }

  /** Sets the initial progress of tasks that an update has added, from the player's earlier actions. */
  catchUp(player: Player, types: readonly CmdTaskType[]): void {
    const { progress } = this.state(player);
    const rows = [...this.rows.values()].filter(({ type }) => types.includes(type));
    const known = rows.filter(({ id }) => id in progress);
    if (known.length === 0) return;
    for (const { goal, id, subject = 0, what } of rows) {
      if (id in progress) continue;
      const alike = known.filter((one) => one.what === what && (one.subject ?? 0) === subject);
      const done = Math.max(
        pastActionCounts.get(what)?.(player, subject) ?? 0,
        ...alike.map((one) => progress[one.id]!),
      );
      if (done > 0) progress[id] = Math.min(goal, done);
    }
  }

  list(player: Player, types: readonly number[]): MessageBody<CmdTaskInfoVO>[] {
    return this.shownTasks(player)
      .filter(({ type }) => types.includes(type))
      .map((row) => this.info(player, row));
  }

  /** Ids of tasks whose reward can be claimed now. */
  ready(player: Player, type: number): number[] {
    return this.list(player, [type]).flatMap(({ taskRefId, state }) =>
      state === TaskState.Achieved ? taskRefId! : [],
    );
  }

  /**
   * Completed tasks whose reward wasn't claimed yet. Includes tasks that the client can't show yet, because the reward
   * of the task before them must be claimed first.
   */
  reached(player: Player, type: number): TaskRow[] {
    const { claimed } = this.state(player);
    const isReached = (row?: TaskRow): boolean =>
      !!row &&
      (row.when?.(player) ?? true) &&
      this.info(player, row).state === TaskState.Achieved &&
      (row.after === undefined || !!claimed[row.after] || isReached(this.rows.get(row.after)));
    return [...this.rows.values()].filter((row) => row.type === type && isReached(row));
  }

  /** Pays the reward of a completed task, and shows the tasks that become available. */
  claim(player: Player, id: number): readonly Goods[] {
    const row = this.rows.get(id);
    if (!row || !this.isShown(player, row)) throw new Refusal('没有这个任务');
    if (this.info(player, row).state !== TaskState.Achieved) throw new Refusal('任务还不能领奖');
    const before = this.shownTasks(player);
    this.state(player).claimed[id] = true;
    grant(player, row.rewards);
    const next = this.shownTasks(player).filter((one) => !before.includes(one));
    this.changed(
      player,
      [row, ...next].map((one) => this.info(player, one)),
    );
    return row.rewards;
  }

  /** Sets the progress of all tasks of a type to 0, and lets the player claim their rewards again. */
  reset(player: Player, type: CmdTaskType): void {
    const { progress, claimed } = this.state(player);
    for (const row of this.rows.values()) {
      if (row.type !== type) continue;
      delete progress[row.id];
      delete claimed[row.id];
    }
  }

  /** Counts an action for all tasks that need it, including hidden tasks. Returns whether a shown task has changed. */
  move(player: Player, what: ActionName, count: number, subject: number): boolean {
    const { progress, claimed } = this.state(player);
    const moved: TaskRow[] = [];
    for (const row of this.rows.values()) {
      const isMeant = row.what === what && (!row.subject || row.subject === subject);
      if (claimed[row.id] || !(isMeant || row.isOver)) continue;
      const isPast = isOver(player, row) && this.isShown(player, row);
      if (!(isMeant || isPast)) continue;
      const before = progress[row.id] ?? 0;
      progress[row.id] = isPast ? row.goal : Math.min(row.goal, before + count);
      if (progress[row.id] !== before && this.isShown(player, row)) moved.push(row);
    }
    if (moved.length > 0)
      this.changed(
        player,
        moved.map((row) => this.info(player, row)),
      );
    return moved.length > 0;
  }

  private shownTasks(player: Player): TaskRow[] {
    const main = this.mainTask(player);
    return [...this.rows.values()].filter((row) => this.isShown(player, row, main));
  }

  /**
   * Finds the main task to show: the first available task in the table whose reward wasn't claimed yet. Exceptions:
   * - A completed task stays until its reward is claimed, even if an update adds tasks before it.
   * - A task whose action is impossible for some hours is postponed until another reward was claimed.
   */
  private mainTask(player: Player): TaskRow | undefined {
    const own = this.state(player);
    const isLeft = ({ id }: TaskRow): boolean => !own.claimed[id];
    const last = this.rows.get(own.due ?? 0);
    if (last && isLeft(last) && (own.progress[last.id] ?? 0) >= last.goal) return last;
    const canBegin = (row: TaskRow): boolean => {
      const isPaused = pausedActions.get(row.what);
      return !isPaused || (!isPaused(player) && (row === last || !last || !isLeft(last)));
    };
    const isNext = (row: TaskRow): boolean => isLeft(row) && (row.when?.(player) ?? true) && canBegin(row);
    const main = this.mainTasks.find(isNext) ?? this.mainTasks.find(isLeft);
    own.due = main?.id;
    return main;
  }

  private isShown(player: Player, row: TaskRow, main = this.mainTask(player)): boolean {
    const { claimed } = this.state(player);
    const { type, after, when } = row;
    if (type === CmdTaskType.mainType) return row === main;
    return (after === undefined || !!claimed[after]) && (when?.(player) ?? true);
  }

  private info(player: Player, row: TaskRow): MessageBody<CmdTaskInfoVO> {
    const { id, type, goal } = row;
    const { progress, claimed } = this.state(player);
    // Save the completion: the task must stay completed, even if its action becomes possible again later.
    if (isOver(player, row)) progress[id] = goal;
    const count = progress[id] ?? 0;
    const state = claimed[id] ? TaskState.Finished : count >= goal ? TaskState.Achieved : TaskState.Accepted;
    return { type, taskRefId: id, state, progress: count };
  }
}

/** A reward box that the player can open with enough points. Tasks of one type earn these points. */
export interface TaskBox {
  readonly activeRewardRefId: number;
  readonly type: CmdTaskType;
  readonly needActive: string;
  readonly reward: string;
}

/** Ids of the reward boxes that a player has already opened, by the type of the tasks that earn the points. */
export type OpenedBoxes = Partial<Record<CmdTaskType, number[]>>;

/** Manages reward boxes that the player opens with points from tasks. Each box can be opened once. */
export class TaskBoxes {
  constructor(
    private readonly taken: (player: Player) => OpenedBoxes,
    private readonly boxes: readonly TaskBox[],
    private readonly isOpen: (player: Player, type: CmdTaskType) => boolean = () => true,
  ) {}

  info(player: Player, type: CmdTaskType): MessageBody<CmdTaskActiveRewardInfoVO> {
    return { type, activeRewardRefId: this.taken(player)[type] ?? [] };
  }

  /** Ids of the boxes that the player has enough points to open, including points in the `unclaimed` rewards. */
  ready(player: Player, type: CmdTaskType, unclaimed: readonly Goods[] = []): number[] {
    if (!this.isOpen(player, type)) return [];
    const has = (id: number): number =>
      unclaimed.reduce((sum, one) => sum + (one.id === id ? one.count : 0), ownedCount(player, id));
    const taken = this.taken(player)[type] ?? [];
    return this.boxes
      .filter((box) => box.type === type && !taken.includes(box.activeRewardRefId))
      .filter(({ needActive }) => resolveGoods(needActive).every(({ id, count }) => has(id) >= count))
      .map(({ activeRewardRefId }) => activeRewardRefId);
  }

  /**
   * All rewards that the player has earned but not claimed: those of completed tasks, and of the boxes that can be
   * opened with the points from these tasks.
   */
  owed(player: Player, types: readonly CmdTaskType[], board: TaskBoard): Goods[] {
    const won = types.flatMap((type) => board.reached(player, type)).flatMap(({ rewards }) => rewards);
    const ready = types.flatMap((type) => this.ready(player, type, won));
    const opened = this.boxes.filter(({ activeRewardRefId }) => ready.includes(activeRewardRefId));
    return [...won, ...opened.flatMap(({ reward }) => resolveGoods(reward))];
  }

  open(player: Player, type: CmdTaskType, id: number): readonly Goods[] {
    if (!this.ready(player, type).includes(id)) throw new Refusal('这份奖励现在不能领');
    const taken = this.taken(player);
    taken[type] = [...(taken[type] ?? []), id];
    const reward = resolveGoods(this.boxes.find((box) => box.activeRewardRefId === id)!.reward);
    grant(player, reward);
    return reward;
  }
}
