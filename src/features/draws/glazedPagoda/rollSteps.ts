/** How long each reward that the light passes stays lit. */
export const LIT_MS = 200;
const PASS_MS = 300;
const APPROACH_MS = 200;

/** A place in its row, and when it lights up. */
export interface RollStep {
  readonly place: number;
  readonly at: number;
}

/**
 * The light runs over a row of so many rewards: there, back, there again, and back to the one that was won. What she has
 * already is passed over. Gives the steps, and when the light arrives.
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
