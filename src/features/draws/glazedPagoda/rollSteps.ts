/**
 * Milliseconds for which a moving light highlights each reward. The light moves every `PASS_MS`, and every
 * `APPROACH_MS` on its last way to the reward that was won.
 */
export const REWARD_HIGHLIGHT_MS = 200;
const PASS_MS = 300;
const APPROACH_MS = 200;

/** Step of a draw's animation: a light highlights the reward at index `place`, `at` milliseconds after the start. */
export interface RollStep {
  readonly place: number;
  readonly at: number;
}

/** Returns the steps of a light that moves over the remaining rewards to index `target`, and the total duration. */
export function rollSteps(count: number, target: number, isTaken: (place: number) => boolean) {
  const there = Array.from({ length: count }, (_, place) => place);
  const back = there.slice(0, -1).reverse();
  const steps: RollStep[] = [];
  let end = 0;
  const run = (places: readonly number[], ms: number): void => {
    for (const place of places.filter((one) => !isTaken(one))) {
      steps.push({ place, at: end });
      end += ms;
    }
  };
  run([...there, ...back, ...there.slice(1)], PASS_MS);
  run(
    back.filter((place) => place >= target),
    APPROACH_MS,
  );
  return { steps, end };
}
