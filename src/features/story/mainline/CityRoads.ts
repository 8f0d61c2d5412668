import { crossings, roads, type Spot } from '#assets/art/cityRoads';
import { pickRandom } from '#framework/util/pickRandom';

/** Positions of the crossings on the city map. Crossing numbers start at 1, indexes at 0. */
export const spPos = crossings;
export const pathConnectionConfig = roads;

/** Direction in which a character at each crossing looks: 1 as drawn, -1 mirrored. */
export const stepNpcDirection = [
  1, 1, -1, 1, -1, 1, -1, -1, 1, -1, -1, -1, 1, 1, 1, -1, -1, -1, -1, -1, 1, -1,
] as const;

/** Position of a crossing. Unknown numbers return the first one, so that the player can still walk on. */
export const crossingPosition = (node: number): Spot => spPos[node - 1] ?? spPos[0]!;

/**
 * One of the shortest paths between two crossings, including both. Picks a random one if several are equally short.
 * Empty if there is none.
 */
export function findPath(from: number, to: number, random: () => number = Math.random): number[] {
  let ways: number[][] = [[from]];
  const seen = new Set([from]);
  while (ways.length > 0) {
    const there = ways.filter((way) => way.at(-1) === to);
    if (there.length > 0) return pickRandom(there, random)!;
    ways = ways.flatMap((way) =>
      (pathConnectionConfig[way.at(-1)!] ?? []).filter((next) => !seen.has(next)).map((next) => [...way, next]),
    );
    for (const way of ways) seen.add(way.at(-1)!);
  }
  return [];
}

/** Point at this distance from a crossing, towards the previous one. */
export function pointNearCrossing(node: number, before: number, distance: number): Spot {
  const [[x, y], [fromX, fromY]] = [crossingPosition(node), crossingPosition(before)];
  const way = Math.atan2(fromY - y, fromX - x);
  return [x + distance * Math.cos(way), y + distance * Math.sin(way)];
}
