/** Converts a 64-bit value of the protocol, which is a bigint if it is too large for an exact number. */
export function longToNumber(value: number | bigint | null | undefined): number {
  return Number(value ?? 0);
}
