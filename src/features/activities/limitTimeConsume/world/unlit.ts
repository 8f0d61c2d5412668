import { deduct, type Goods, ownedCount, resolveGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';

interface Lamp {
  readonly refId: number;
  /** Reward for using one lamp. */
  readonly useReward: string;
}

/** Removes the player's unused lamps when a contest closes, and returns the rewards for using them. */
export function redeemUnusedLamps(player: Player, lamps: readonly Lamp[]): Goods[] {
  return lamps.flatMap(({ refId: id, useReward }) => {
    const count = ownedCount(player, id);
    if (count === 0) return [];
    deduct(player, [{ id, count }]);
    return resolveGoods(useReward, count);
  });
}
