/** VIP level for an amount of VIP experience. The rows must begin with level 0. */
export const vipLevelAt = (levels: readonly { readonly vipScore: number }[], score: number): number =>
  Math.max(
    0,
    levels.findLastIndex(({ vipScore }) => score >= vipScore),
  );

/** Ids of the functions that a VIP level or a month card unlocks. */
export const unlockedFunctions = ({ funcOpenRefIds }: { readonly funcOpenRefIds: string }): number[] =>
  funcOpenRefIds.split('_').filter(Boolean).map(Number);

/** Price of the next purchase. `prices` are in order; the last one of a type applies to all further purchases. */
export const nextPrice = <R extends { readonly type: number }>(
  prices: readonly R[],
  kind: number,
  bought: number,
): R | undefined => {
  const own = prices.filter(({ type }) => type === kind);
  return own[bought] ?? own.at(-1);
};
