/** State of a goal: not reached (`open`), reward can be claimed (`ready`), or reward claimed (`done`). */
type GoalState = 'open' | 'ready' | 'done';

interface GoalRow<K> {
  readonly refId: K;
  readonly goal: number;
}

/** Returns a goal's state from the player's progress (`now`) and the ids of the claimed goals (`taken`). */
export function goalState<K>({ refId, goal }: GoalRow<K>, now: number, taken: readonly K[]): GoalState {
  if (taken.includes(refId)) return 'done';
  return now >= goal ? 'ready' : 'open';
}

interface DayGoal<K> extends GoalRow<K> {
  /** Day of the activity on which the goal must be reached. If not set, the goal can be reached on any day. */
  readonly day?: number;
}

interface GoalProgress<K> {
  /** Current day of the activity. */
  readonly today: number;
  readonly now: number;
  readonly taken: readonly K[];
}

/** Returns the state of a goal for a certain day. After that day, an unreached goal counts as missed. */
export function dayGoalState<K>(step: DayGoal<K>, { today, now, taken }: GoalProgress<K>): GoalState | 'missed' {
  const { day = today } = step;
  if (day > today) return 'open';
  const state = goalState(step, now, taken);
  return state === 'open' && day < today ? 'missed' : state;
}

interface SortableGoal {
  readonly refId: number | string;
  readonly state: GoalState | 'missed';
}

const ORDER: readonly SortableGoal['state'][] = ['ready', 'open', 'done', 'missed'];

/** Compares two goals for sorting: claimable goals first, claimed and missed goals last, otherwise by id. */
export const byGoalState = (a: SortableGoal, b: SortableGoal): number =>
  ORDER.indexOf(a.state) - ORDER.indexOf(b.state) || Number(a.refId) - Number(b.refId) || 0;
