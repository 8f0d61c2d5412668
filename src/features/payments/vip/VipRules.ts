/** Returns the VIP level for an amount of VIP experience. `levels` must begin with level 0. */
export const vipLevelAt = (levels: readonly { readonly vipScore: number }[], score: number): number =>
  Math.max(
    0,
    levels.findLastIndex(({ vipScore }) => score >= vipScore),
  );

/** Ids of the game features that a VIP level or a month card unlocks. */
export const unlockedFeatureIds = ({ funcOpenRefIds }: { readonly funcOpenRefIds: string }): number[] =>
  funcOpenRefIds.split('_').filter(Boolean).map(Number);

/** Finds the price of the next purchase after `bought` purchases. Beyond the last row, the price stays the same. */
export const nextPrice = <R extends { readonly type: number }>(
  prices: readonly R[],
  kind: number,
  bought: number,
): R | undefined => {
  const own = prices.filter(({ type }) => type === kind);
  return own[bought] ?? own.at(-1);
};
