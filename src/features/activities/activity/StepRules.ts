/** What client and world agree on about rewards that are paid once, when so much is reached. */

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
  /** Only what is done on this day of the activity helps. */
  readonly day?: number;
}

interface Reached<K> {
  /** The day that the activity has reached. */
  readonly today: number;
  readonly now: number;
  readonly taken: readonly K[];
}

/** What was reached on a day that has passed can still be claimed; the rest is missed. */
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

/** What can be claimed comes first, what was claimed or missed last. Ids that are no numbers keep their places. */
export const inStepOrder = (a: Stepped, b: Stepped): number =>
  ORDER.indexOf(a.state) - ORDER.indexOf(b.state) || Number(a.refId) - Number(b.refId) || 0;
