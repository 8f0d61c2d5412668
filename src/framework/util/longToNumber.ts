/** 64-bit values of the protocol are bigints once they are no longer exact as numbers. */
export function longToNumber(value: number | bigint | null | undefined): number {
  return Number(value ?? 0);
}
