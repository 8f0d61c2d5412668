import type { Body } from '#protocol/message';
import { type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import type { World } from '../world';
import { type Goods, grant } from './goods';

export interface TaskRow {
  readonly id: number;
  readonly type: CmdTaskType;
  /** What moves it, as `happened` names it. */
  readonly what: string;
  /** Of which thing, e.g. a shop; 0 for any. */
  readonly subject?: number;
  readonly goal: number;
  readonly rewards: readonly Goods[];
  /** Shown only once this one is claimed. */
  readonly after?: number;
  /** Shown only to players for whom this holds. */
  readonly when?: (player: Player) => boolean;
}

interface State {
  readonly progress: Record<number, number>;
  readonly claimed: Record<number, true>;
}

/** Tasks of one feature: progress, chains, and each reward once. */
export class TaskBoard {
  private readonly rows: ReadonlyMap<number, TaskRow>;

  constructor(
    private readonly name: string,
    rows: readonly TaskRow[],
    private readonly changed: (player: Player, tasks: Body<CmdTaskInfoVO>[]) => void,
  ) {
    this.rows = new Map(rows.map((row) => [row.id, row]));
  }

  start(world: World): void {
    world.events.on('happened', (player, what, count, subject) => this.move(player, what, count, subject));
  }

  /** Of the main story only the task that is due. */
  list(player: Player, types: readonly number[]): Body<CmdTaskInfoVO>[] {
    return [...this.rows.values()]
      .filter((row) => types.includes(row.type) && this.isOpen(player, row))
      .map((row) => this.info(player, row))
      .filter(({ type, state }) => type !== CmdTaskType.mainType || state !== TaskState.Finished);
  }

  /** Those whose reward can be had. */
  ready(player: Player, type: number): number[] {
    return this.list(player, [type]).flatMap(({ taskRefId, state }) =>
      state === TaskState.Achieved ? taskRefId! : [],
    );
  }

  /** Pays the reward out and opens what follows. */
  claim(player: Player, id: number): readonly Goods[] {
    const row = this.rows.get(id);
    if (!row || !this.isOpen(player, row)) throw new Refusal('没有这个任务');
    if (this.info(player, row).state !== TaskState.Achieved) throw new Refusal('任务还不能领奖');
    this.state(player).claimed[id] = true;
    grant(player, row.rewards);
    const next = [...this.rows.values()].filter(({ after }) => after === id);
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

  /** What happened before a task appears counts too: nobody has to do it twice. */
  private move(player: Player, what: string, count: number, subject: number): void {
    const { progress, claimed } = this.state(player);
    const moved: TaskRow[] = [];
    for (const row of this.rows.values()) {
      if (row.what !== what || claimed[row.id] || (row.subject && row.subject !== subject)) continue;
      const before = progress[row.id] ?? 0;
      progress[row.id] = Math.min(row.goal, before + count);
      if (progress[row.id] !== before && this.isOpen(player, row)) moved.push(row);
    }
    if (moved.length > 0)
      this.changed(
        player,
        moved.map((row) => this.info(player, row)),
      );
  }

  private isOpen(player: Player, { after, when }: TaskRow): boolean {
    return (after === undefined || !!this.state(player).claimed[after]) && (when?.(player) ?? true);
  }

  private info(player: Player, { id, type, goal }: TaskRow): Body<CmdTaskInfoVO> {
    const { progress, claimed } = this.state(player);
    const count = progress[id] ?? 0;
    const state = claimed[id] ? TaskState.Finished : count >= goal ? TaskState.Achieved : TaskState.Accepted;
    return { type, taskRefId: id, state, progress: count };
  }

  private state(player: Player): State {
    return player.state(this.name, () => ({ progress: {}, claimed: {} }));
  }
}
