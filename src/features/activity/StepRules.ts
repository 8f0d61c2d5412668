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

interface Stepped {
  readonly refId: number;
  readonly state: StepState;
}

const ORDER: readonly StepState[] = ['ready', 'open', 'done'];

/** What can be claimed comes first, what was claimed last. */
export const inStepOrder = (a: Stepped, b: Stepped): number =>
  ORDER.indexOf(a.state) - ORDER.indexOf(b.state) || a.refId - b.refId;
