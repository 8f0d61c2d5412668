/**
 * Converts a 64-bit value from a server message to a number. Such values are of type `bigint` if they are too large for
 * an exact number.
 */
export function longToNumber(value: number | bigint | null | undefined): number {
  return Number(value ?? 0);
}
