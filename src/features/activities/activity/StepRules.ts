/** State of a goal whose reward can be claimed once. Used by the client and the local server. */

type GoalState = 'open' | 'ready' | 'done';

interface GoalRow<K> {
  readonly refId: K;
  readonly goal: number;
}

export function goalState<K>({ refId, goal }: GoalRow<K>, now: number, taken: readonly K[]): GoalState {
  if (taken.includes(refId)) return 'done';
  return now >= goal ? 'ready' : 'open';
}

interface DayGoal<K> extends GoalRow<K> {
  /** Day of the activity whose progress counts for the goal. Without it, progress of all days counts. */
  readonly day?: number;
}

interface GoalProgress<K> {
  /** Current day of the activity. */
  readonly today: number;
  readonly now: number;
  readonly taken: readonly K[];
}

/**
 * Returns the state of a goal that belongs to a day. Goals reached on past days can still be claimed, others are
 * missed.
 */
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

/** Sorts claimable goals first, claimed and missed ones last, then by id. Ids that aren't numbers keep their order. */
export const byGoalState = (a: SortableGoal, b: SortableGoal): number =>
  ORDER.indexOf(a.state) - ORDER.indexOf(b.state) || Number(a.refId) - Number(b.refId) || 0;
