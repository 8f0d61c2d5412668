import type { ActionName, Goal } from '#data/ref/deeds';
import type { Body } from '#protocol/message';
import { type CmdTaskActiveRewardInfoVO, type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import type { World } from '../world';
import { type Goods, grant, ownedCount, resolveGoods } from './goods';
import { ends, pauses, traces } from './recordAction';

export interface TaskRow {
  readonly id: number;
  readonly type: CmdTaskType;
  /** What moves it, as `happened` names it. */
  readonly what: ActionName;
  /** Of which thing, e.g. a shop; 0 for any. */
  readonly subject?: number;
  readonly goal: number;
  readonly rewards: readonly Goods[];
  /** Shown only once this one is claimed. */
  readonly after?: number;
  /** Shown only to players for whom this holds. */
  readonly when?: (player: Player) => boolean;
  /** Nothing is left that she could do for it, beside what `ends` knows: then it counts as done. */
  readonly isOver?: (player: Player) => boolean;
}

const isOver = (player: Player, { goal, isOver: isPast, subject = 0, what }: TaskRow): boolean =>
  !!isPast?.(player) || (!!ends.get(what)?.(player) && (traces.get(what)?.(player, subject) ?? 0) >= goal);

interface DesignRow {
  readonly id: number;
  readonly finishCondition: Goal;
  readonly reward: string;
}

export const taskOf = (type: CmdTaskType, { id, finishCondition, reward }: DesignRow): TaskRow => ({
  id,
  type,
  what: finishCondition.type,
  subject: finishCondition.condition,
  goal: finishCondition.target,
  rewards: resolveGoods(reward),
});

/** What a player did of a feature's tasks. */
export interface Progress {
  readonly progress: Record<number, number>;
  readonly claimed: Record<number, true>;
  /** The task of the main line that was due last. */
  due?: number | undefined;
}
export const noProgress = (): Progress => ({ progress: {}, claimed: {} });

/** Tasks of one feature: progress, chains, and each reward once. */
export class TaskBoard {
  private readonly rows: ReadonlyMap<number, TaskRow>;
  private readonly line: readonly TaskRow[];

  constructor(
    private readonly state: (player: Player) => Progress,
    rows: readonly TaskRow[],
    private readonly changed: (player: Player, tasks: Body<CmdTaskInfoVO>[]) => void,
  ) {
    this.rows = new Map(rows.map((row) => [row.id, row]));
    this.line = rows.filter(({ type }) => type === CmdTaskType.mainType);
  }

  start(world: World): void {
    world.events.on('happened', (player, what, count, subject) => this.move(player, what, count, subject));
  }

  /** Tasks of these types that came into the game since she was here begin with what she has done. */
  catchUp(player: Player, types: readonly CmdTaskType[]): void {
    const { progress } = this.state(player);
    const rows = [...this.rows.values()].filter(({ type }) => types.includes(type));
    const known = rows.filter(({ id }) => id in progress);
    if (known.length === 0) return;
    for (const { goal, id, subject = 0, what } of rows) {
      if (id in progress) continue;
      const alike = known.filter((one) => one.what === what && (one.subject ?? 0) === subject);
      const done = Math.max(traces.get(what)?.(player, subject) ?? 0, ...alike.map((one) => progress[one.id]!));
      if (done > 0) progress[id] = Math.min(goal, done);
    }
  }

  list(player: Player, types: readonly number[]): Body<CmdTaskInfoVO>[] {
    return this.open(player)
      .filter(({ type }) => types.includes(type))
      .map((row) => this.info(player, row));
  }

  /** Those whose reward can be had. */
  ready(player: Player, type: number): number[] {
    return this.list(player, [type]).flatMap(({ taskRefId, state }) =>
      state === TaskState.Achieved ? taskRefId! : [],
    );
  }

  /** The same with all that she could claim after them. */
  reached(player: Player, type: number): TaskRow[] {
    const { claimed } = this.state(player);
    const isReached = (row?: TaskRow): boolean =>
      !!row &&
      (row.when?.(player) ?? true) &&
      this.info(player, row).state === TaskState.Achieved &&
      (row.after === undefined || !!claimed[row.after] || isReached(this.rows.get(row.after)));
    return [...this.rows.values()].filter((row) => row.type === type && isReached(row));
  }

  /** Pays the reward out and opens what follows. */
  claim(player: Player, id: number): readonly Goods[] {
    const row = this.rows.get(id);
    if (!row || !this.isOpen(player, row)) throw new Refusal('没有这个任务');
    if (this.info(player, row).state !== TaskState.Achieved) throw new Refusal('任务还不能领奖');
    const before = this.open(player);
    this.state(player).claimed[id] = true;
    grant(player, row.rewards);
    const next = this.open(player).filter((one) => !before.includes(one));
    this.changed(
      player,
      [row, ...next].map((one) => this.info(player, one)),
    );
    return row.rewards;
  }

  /** Begins the tasks of a type anew, e.g. every day. */
  reset(player: Player, type: CmdTaskType): void {
    const { progress, claimed } = this.state(player);
    for (const row of this.rows.values()) {
      if (row.type !== type) continue;
      delete progress[row.id];
      delete claimed[row.id];
    }
  }

  /** What happened before a task appears counts too: nobody has to do it twice. True when she sees one move. */
  move(player: Player, what: ActionName, count: number, subject: number): boolean {
    const { progress, claimed } = this.state(player);
    const moved: TaskRow[] = [];
    for (const row of this.rows.values()) {
      const isMeant = row.what === what && (!row.subject || row.subject === subject);
      if (claimed[row.id] || !(isMeant || row.isOver)) continue;
      const isPast = isOver(player, row) && this.isOpen(player, row);
      if (!(isMeant || isPast)) continue;
      const before = progress[row.id] ?? 0;
      progress[row.id] = isPast ? row.goal : Math.min(row.goal, before + count);
      if (progress[row.id] !== before && this.isOpen(player, row)) moved.push(row);
    }
    if (moved.length > 0)
      this.changed(
        player,
        moved.map((row) => this.info(player, row)),
      );
    return moved.length > 0;
  }

  private open(player: Player): TaskRow[] {
    const main = this.mainTask(player);
    return [...this.rows.values()].filter((row) => this.isOpen(player, row, main));
  }

  /**
   * The first of the main line that is not claimed: new ones may come in anywhere, and later ones don't wait for it. One
   * that she has finished stays until she claims it, also when the place of an earlier one opens. What nobody can do yet
   * lets the next one go first, and comes back once that is claimed.
   */
  private mainTask(player: Player): TaskRow | undefined {
    const own = this.state(player);
    const isLeft = ({ id }: TaskRow): boolean => !own.claimed[id];
    const last = this.rows.get(own.due ?? 0);
    if (last && isLeft(last) && (own.progress[last.id] ?? 0) >= last.goal) return last;
    const canBegin = (row: TaskRow): boolean => {
      const isPaused = pauses.get(row.what);
      return !isPaused || (!isPaused(player) && (row === last || !last || !isLeft(last)));
    };
    const isNext = (row: TaskRow): boolean => isLeft(row) && (row.when?.(player) ?? true) && canBegin(row);
    const main = this.line.find(isNext) ?? this.line.find(isLeft);
    own.due = main?.id;
    return main;
  }

  private isOpen(player: Player, row: TaskRow, main = this.mainTask(player)): boolean {
    const { claimed } = this.state(player);
    const { type, after, when } = row;
    if (type === CmdTaskType.mainType) return row === main;
    return (after === undefined || !!claimed[after]) && (when?.(player) ?? true);
  }

  private info(player: Player, row: TaskRow): Body<CmdTaskInfoVO> {
    const { id, type, goal } = row;
    const { progress, claimed } = this.state(player);
    // Also when there is more to do later: nobody takes the reward away again.
    if (isOver(player, row)) progress[id] = goal;
    const count = progress[id] ?? 0;
    const state = claimed[id] ? TaskState.Finished : count >= goal ? TaskState.Achieved : TaskState.Accepted;
    return { type, taskRefId: id, state, progress: count };
  }
}

/** A box that opens at so many points of a kind of task. */
export interface Box {
  readonly activeRewardRefId: number;
  readonly type: CmdTaskType;
  readonly needActive: string;
  readonly reward: string;
}

export type TakenBoxes = Partial<Record<CmdTaskType, number[]>>;

/** Opens each box once. */
export class Boxes {
  constructor(
    private readonly taken: (player: Player) => TakenBoxes,
    private readonly boxes: readonly Box[],
    private readonly isOpen: (player: Player, type: CmdTaskType) => boolean = () => true,
  ) {}

  info(player: Player, type: CmdTaskType): Body<CmdTaskActiveRewardInfoVO> {
    return { type, activeRewardRefId: this.taken(player)[type] ?? [] };
  }

  /** Those that she can open, also with points that she has yet to claim. */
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

  /** What she could claim of tasks, and all that she could open then. */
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
