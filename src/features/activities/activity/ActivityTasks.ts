import { ItemUtils } from '#data/item/ItemUtils';
import type { ActionGoal } from '#data/ref/countedActions';
import { compareTaskStates } from '#features/town/task/TaskRules';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { CLAIM_STATES } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import type { UselessItem } from './goodsRows';
import { type OneOrMany, toArray } from './mergeMessage';
import { containsOnly } from './RowRules';

/** Task of an activity, as defined in its design table. */
export interface ActivityTaskRow {
  readonly refId: number;
  readonly desc: string;
  readonly finishCondition: Pick<ActionGoal, 'target'>;
  readonly reward: string;
  readonly targetLocation: number | string;
}

interface TaskStatus {
  readonly taskRefId: number;
  readonly state: TaskState;
  readonly progress: Parameters<typeof longToNumber>[0];
}

/** State and progress of the player's tasks in an activity. */
export class ActivityTasks {
  private readonly statuses = new KeyedList<TaskStatus>(({ taskRefId }) => taskRefId);

  fill = (news: OneOrMany<TaskStatus>): void => this.statuses.fill(toArray(news));
  patch = (news: OneOrMany<TaskStatus>): void => this.statuses.patch(toArray(news));
  get = (id: number): TaskStatus | undefined => this.statuses.get(id);

  stateOf = ({ refId }: ActivityTaskRow): TaskState => this.get(refId)?.state || TaskState.Accepted;

  isReady = (rows: readonly ActivityTaskRow[]): boolean => rows.some((row) => this.stateOf(row) === TaskState.Achieved);
  /** Whether to light a badge: a task reward is claimable, and contains more than the unneeded item `useless`. */
  calls = (rows: readonly ActivityTaskRow[], useless?: UselessItem): boolean =>
    this.isReady(rows.filter(({ reward }) => !useless || !containsOnly(reward, useless.itemId)));
  isDone = (rows: readonly ActivityTaskRow[]): boolean => rows.every((row) => this.stateOf(row) === TaskState.Finished);

  /** Creates list rows of tasks: claimable ones first, claimed ones last, otherwise in the given order. */
  claims(rows: readonly ActivityTaskRow[], isOver: boolean, take: (id: number) => Promise<unknown>): NamedClaim[] {
    const sorted = [...rows].sort((a, b) => compareTaskStates(this.stateOf(a), this.stateOf(b)));
    return sorted.map((row) => ({
      label: row.desc,
      state: CLAIM_STATES[this.stateOf(row)],
      now: longToNumber(this.get(row.refId)?.progress),
      goal: Number(row.finishCondition.target),
      rewards: ItemUtils.design2itemList(row.reward),
      way: row.targetLocation,
      isOver,
      take: () => take(row.refId),
    }));
  }
}
