/** A count that refills over time, such as the number of attacks that the player has left. */
export interface RefillingCount {
  readonly count: number;
  /** Start of the current interval. At its end, the count rises by one. */
  readonly since: number;
}

/**
 * Creates a function that refills a count: it adds one per `every` milliseconds, up to `max`. A count that is already
 * higher, because of purchases or rewards, isn't lowered. The function also returns the time of the next refill as
 * `next`, or 0 if the count is full. Call the function before reading or changing the count:
 * `own.bells = refill(5, 10 * MINUTE)(own.bells, now)`
 */
export const refill =
  (max: number, every: number) =>
  ({ count, since }: RefillingCount, now: number): RefillingCount & { readonly next: number } => {
    const come = Math.max(0, Math.min(max - count, Math.floor((now - since) / every)));
    const isFull = count + come >= max;
    const begun = isFull ? now : Math.min(since, now) + come * every;
    return { count: count + come, since: begun, next: isFull ? 0 : begun + every };
  };
