/** A count that refills over time, such as the number of attacks that the player has left. */
export interface RefillingCount {
  readonly count: number;
  /** Time at which the wait for the next refill began, in milliseconds since the epoch. */
  readonly since: number;
}

/** Creates a function that refills a count by one per `every` milliseconds. Call it before each use of the count. */
export const refill =
  (max: number, every: number) =>
  ({ count, since }: RefillingCount, now: number): RefillingCount & { readonly next: number } => {
    const come = Math.max(0, Math.min(max - count, Math.floor((now - since) / every)));
    const isFull = count + come >= max;
    const begun = isFull ? now : Math.min(since, now) + come * every;
    return { count: count + come, since: begun, next: isFull ? 0 : begun + every };
  };
