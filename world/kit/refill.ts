/** A count that is restored over time, such as attacks. */
export interface Supply {
  readonly count: number;
  /** Time at which the current interval began. */
  readonly since: number;
}

/**
 * Restores a count over time: one in each `every` ms, up to `max`. A higher count, bought or won, stays. `next` is the
 * time of the next one, 0 if the count is full. Call it before reading or changing the count:
 * `own.bells = refill(5, 10 * MINUTE)(own.bells, now)`
 */
export const refill =
  (max: number, every: number) =>
  ({ count, since }: Supply, now: number): Supply & { readonly next: number } => {
    const come = Math.max(0, Math.min(max - count, Math.floor((now - since) / every)));
    const isFull = count + come >= max;
    const begun = isFull ? now : Math.min(since, now) + come * every;
    return { count: count + come, since: begun, next: isFull ? 0 : begun + every };
  };
