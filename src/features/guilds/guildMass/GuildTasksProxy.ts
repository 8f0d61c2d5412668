import { ActivityRecords } from '#features/activities/activity/ActivityRecords';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { type CmdEnumActivityType, type CmdTaskInfoVO, TaskState } from '#protocol/net';
import { compareGuildTasks, type GuildTaskRow } from './GuildTaskRules';
import type { GuildTaskVO } from './GuildTaskVO';

interface State<G> {
  readonly tasks: Map<number, CmdTaskInfoVO>;
  /** Data that the whole guild shares, such as the number of claimed rewards. Null before the first response. */
  guild: G | null;
}

/** Base class for the state of an activity with tasks that the members of a guild complete together. */
export abstract class GuildTasksProxy<R extends GuildTaskRow, V extends GuildTaskVO<R>, G> extends StateProxy<
  State<G>
> {
  private readonly records = new ActivityRecords<DynamicActivityVO>({
    type: this.activityType(),
    make: (activity) => activity,
    ask: () => this.onActivity(),
    badges: () => this.badgePath,
  });

  protected abstract activityType(): CmdEnumActivityType;
  protected abstract get badgePath(): string;
  protected abstract rowsOf(activity: DynamicActivityVO): readonly R[];
  protected abstract entryOf(row: R, info: CmdTaskInfoVO): V;
  /** Requests the tasks and the guild's shared data from the server. */
  protected abstract ask(): Promise<unknown>;
  /** Called when the server adds or changes the activity. Does nothing by default. */
  protected onActivity(): void {}

  protected fresh(): State<G> {
    return { tasks: new Map(), guild: null };
  }

  override onRegister(): void {
    // Request the tasks again when the player joins or leaves a guild, because each guild has its own progress.
    AppFacade.it.listen(
      this,
      onAny([CmdCode.GuildInfo, CmdCode.GuildExit], () => this.renew()),
    );
  }

  override clear(): void {
    super.clear();
    this.records.clear();
  }

  private renew(): void {
    if (this.state.tasks.size > 0) void this.ask();
  }

  get vo(): DynamicActivityVO | null {
    return this.records.get() ?? null;
  }

  /** Calls `send` with the id of the running activity. Does nothing if the activity isn't running. */
  protected async during<T>(send: (activityId: string) => Promise<T>): Promise<T | undefined> {
    return this.vo ? send(this.vo.activityId) : undefined;
  }

  protected keepTasks(tasks: readonly (CmdTaskInfoVO | null)[]): void {
    const { hasAllGet } = this;
    for (const task of tasks) if (task) this.state.tasks.set(task.taskRefId, task);
    // Update the icons in the city: the activity's icon is hidden once all rewards are claimed.
    if (this.hasAllGet !== hasAllGet) AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
  }

  /** Tasks of the activity, those with a claimable reward first. Empty before the first response. */
  getTaskInfoList(): V[] {
    const rows = this.vo ? this.rowsOf(this.vo) : [];
    return rows
      .flatMap((row) => {
        const info = this.state.tasks.get(row.refId);
        return info ? [this.entryOf(row, info)] : [];
      })
      .sort(compareGuildTasks);
  }

  /** Whether the player has claimed all rewards. Checks only the first task, because claimed ones are sorted last. */
  get hasAllGet(): boolean {
    return this.getTaskInfoList()[0]?.getTaskState() === TaskState.Finished;
  }

  protected get isRunning(): boolean {
    const { vo } = this;
    const now = TimerUtils.serverTime;
    return vo !== null && vo.startTime <= now && now <= vo.endTime;
  }
}
