const WHOLE = 10_000;

/** Returns a fraction of `value`, rounded down: `share(500, 2000)` is 20% of 500. Exact for large numbers, too. */
export function share(value: number, tenThousandths: number): number {
  const rest = value % WHOLE;
  return ((value - rest) / WHOLE) * tenThousandths + Math.floor((rest * tenThousandths) / WHOLE);
}
