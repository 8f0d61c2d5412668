/** Time for which the light stays on each reward that it passes. */
export const LIT_MS = 200;
const PASS_MS = 300;
const APPROACH_MS = 200;

/** Step of the moving light: index of a reward, and when it lights up, in milliseconds from the start. */
export interface RollStep {
  readonly place: number;
  readonly at: number;
}

/**
 * Plans how a light moves over a row of rewards: forward, back, forward again, and back to the one at `target`. Skips
 * rewards that the player has already. `end` is the time at which the light arrives, in milliseconds.
 */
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
