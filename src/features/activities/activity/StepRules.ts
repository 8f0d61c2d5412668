/** State of a goal whose reward can be claimed once. Used by the client and the local server. */

type StepState = 'open' | 'ready' | 'done';

interface Step<K> {
  readonly refId: K;
  readonly goal: number;
}

export function stepState<K>({ refId, goal }: Step<K>, now: number, taken: readonly K[]): StepState {
  if (taken.includes(refId)) return 'done';
  return now >= goal ? 'ready' : 'open';
}

interface DayStep<K> extends Step<K> {
  /** Day of the activity whose progress counts for the goal. Without it, progress of all days counts. */
  readonly day?: number;
}

interface Reached<K> {
  /** Current day of the activity. */
  readonly today: number;
  readonly now: number;
  readonly taken: readonly K[];
}

/**
 * Returns the state of a goal that belongs to a day. Goals reached on past days can still be claimed, others are
 * missed.
 */
export function dayState<K>(step: DayStep<K>, { today, now, taken }: Reached<K>): StepState | 'missed' {
  const { day = today } = step;
  if (day > today) return 'open';
  const state = stepState(step, now, taken);
  return state === 'open' && day < today ? 'missed' : state;
}

interface Stepped {
  readonly refId: number | string;
  readonly state: StepState | 'missed';
}

const ORDER: readonly Stepped['state'][] = ['ready', 'open', 'done', 'missed'];

/** Sorts claimable goals first, claimed and missed ones last, then by id. Ids that aren't numbers keep their order. */
export const inStepOrder = (a: Stepped, b: Stepped): number =>
  ORDER.indexOf(a.state) - ORDER.indexOf(b.state) || Number(a.refId) - Number(b.refId) || 0;
