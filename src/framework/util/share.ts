const WHOLE = 10_000;

/** So many ten-thousandths of a whole number, cut to a whole one. Exact also where their product would not be. */
export function share(value: number, tenThousandths: number): number {
  const rest = value % WHOLE;
  return ((value - rest) / WHOLE) * tenThousandths + Math.floor((rest * tenThousandths) / WHOLE);
}
