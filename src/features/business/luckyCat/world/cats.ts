import type { MessageBody } from '#protocol/message';
import type { CmdBuildingCatVO } from '#protocol/net';
import { draw } from '#world/kit/chance';
import { definePlayerState } from '#world/kit/defineState';
import { refill } from '#world/kit/refill';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { catIncome } from '../LuckyCatRules';
import { bellPosRef, catLevelRef } from '../tables';

const MAX_BELLS = 5;
const TEN_MINUTES = 600_000;
/** Every third bot has a lucky cat. */
const CAT_LOVERS = 3;

const levels = loadRows(catLevelRef);
const places = loadRows(bellPosRef).map(({ refId }) => ({ refId }));

interface Cat {
  level: number;
  /** Time of the last daily reward in milliseconds; 0 for never. */
  given: number;
  /** Positions of the uncollected bells: ids of `BellPosRef`. `since` is when the wait for the next bell began. */
  bells: number[];
  since: number;
}

/** Lucky cats of a player, by shop id. */
const cats = definePlayerState<Record<number, Cat>>('cats', ({ isNeighbour, record }): Record<number, Cat> => {
  if (!isNeighbour || record.playerId % CAT_LOVERS !== 0) return {};
  return { 1: { level: Math.ceil(record.level / 3), given: 0, bells: [], since: 0 } };
});

/** Whether the cat has reached the highest level and needs no more food. */
export const isCatGrown = ({ level }: Cat): boolean => !levels.get(level + 1);

export const catIn = (player: Player, shop: number): Cat | undefined => cats(player)[shop];

/** Adds a lucky cat to a shop, or returns the cat that is already there. */
export function addCat(player: Player, shop: number): Cat {
  const since = player.world.clock.now();
  return (cats(player)[shop] ??= { level: 1, given: 0, bells: [], since });
}

/** Money per minute that the cat adds to its shop, before percentage bonuses. */
export const catIncomeIn = (player: Player, shop: number): number => catIncome(levels, catIn(player, shop)?.level ?? 0);

/** Adds the bells that the cats have dropped since the last call. Returns the new ones by shop. */
export function addDroppedBells(player: Player): { buildingRefId: number; posRefId: number[] }[] {
  return Object.entries(cats(player)).flatMap(([shop, cat]) => {
    // Cats at the highest level drop no bells: the reward for bells is food, which these cats don't need.
    if (isCatGrown(cat)) return [];
    const supply = { count: cat.bells.length, since: cat.since };
    const { count, since } = refill(MAX_BELLS, TEN_MINUTES)(supply, player.world.clock.now());
    const without = ({ refId }: { refId: number }, won: readonly { refId: number }[]): boolean =>
      cat.bells.includes(refId) || won.some((one) => one.refId === refId);
    const posRefId = draw(places, count - cat.bells.length, { without }).map(({ refId }) => refId);
    cat.since = since;
    cat.bells.push(...posRefId);
    return posRefId.length > 0 ? { buildingRefId: Number(shop), posRefId } : [];
  });
}

/** Message data about the player's lucky cats. First adds the bells that the cats have dropped. */
export function catInfo(player: Player): MessageBody<CmdBuildingCatVO>[] {
  addDroppedBells(player);
  return Object.entries(cats(player)).map(([shop, { level, given, bells }]) => ({
    buildingRefId: Number(shop),
    catLevel: level,
    posRefId: bells,
    lastDailyRewardTime: given,
  }));
}
