const WHOLE = 10_000;

/**
 * Returns `value * tenThousandths / 10000`, rounded down. Exact even if that product is too large for an exact number.
 */
export function share(value: number, tenThousandths: number): number {
  const rest = value % WHOLE;
  return ((value - rest) / WHOLE) * tenThousandths + Math.floor((rest * tenThousandths) / WHOLE);
}
