/** A count that comes back by itself. */
export interface Supply {
  readonly count: number;
  /** When the one began that is on its way. */
  readonly since: number;
}

/**
 * Restores a count over time: one in each `every`, up to `max`. More than that, bought or won, stays.
 * `next` is when one more comes, 0 when it is full.
 *
 * `own.bells = refill(5, 10 * MINUTE)(own.bells, now)`, before it is shown or taken from.
 */
export const refill =
  (max: number, every: number) =>
  ({ count, since }: Supply, now: number): Supply & { readonly next: number } => {
    const come = Math.max(0, Math.min(max - count, Math.floor((now - since) / every)));
    const isFull = count + come >= max;
    const begun = isFull ? now : Math.min(since, now) + come * every;
    return { count: count + come, since: begun, next: isFull ? 0 : begun + every };
  };
