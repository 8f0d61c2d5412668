/** What client and world agree on about VIP levels. */

/** The level that so much experience has reached; the rows go from 0 up. */
export const levelAt = (levels: readonly { readonly vipScore: number }[], score: number): number =>
  Math.max(
    0,
    levels.findLastIndex(({ vipScore }) => score >= vipScore),
  );

/** The functions that a level opens. */
export const opensWith = ({ funcOpenRefIds }: { readonly funcOpenRefIds: string }): number[] =>
  funcOpenRefIds.split('_').filter(Boolean).map(Number);

/** The price of the next one, of those of its kind in their order: past the last, that one stays. */
export const nextPrice = <R extends { readonly type: number }>(
  prices: readonly R[],
  kind: number,
  bought: number,
): R | undefined => {
  const own = prices.filter(({ type }) => type === kind);
  return own[bought] ?? own.at(-1);
};
