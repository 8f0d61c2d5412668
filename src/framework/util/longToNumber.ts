/** Converts a 64-bit value from a server message to a number. Large values arrive as `bigint`. */
export function longToNumber(value: number | bigint | null | undefined): number {
  return Number(value ?? 0);
}
