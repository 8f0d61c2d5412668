import { deduct, type Goods, ownedCount, resolveGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';

interface Lamp {
  readonly refId: number;
  /** What lighting it brings. */
  readonly useReward: string;
}

/** What lies in the lamps that she never lit. They are taken for it: contests that close together have the same ones. */
export function takeUnlit(player: Player, lamps: readonly Lamp[]): Goods[] {
  return lamps.flatMap(({ refId: id, useReward }) => {
    const count = ownedCount(player, id);
    if (count === 0) return [];
    deduct(player, [{ id, count }]);
    return resolveGoods(useReward, count);
  });
}
