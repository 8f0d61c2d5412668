import { crossings, roads, type Spot } from '#assets/art/cityRoads';
import { pickRandom } from '#framework/util/pickRandom';

/** Positions of the crossings on the story's city map, in pixels. Crossing 1 has the index 0. */
export const spPos = crossings;
export const pathConnectionConfig = roads;

/** Direction in which a character looks, for each crossing of the city map: 1 as drawn, -1 mirrored. */
export const stepNpcDirection = [
  1, 1, -1, 1, -1, 1, -1, -1, 1, -1, -1, -1, 1, 1, 1, -1, -1, -1, -1, -1, 1, -1,
] as const;

/** Position of a crossing. For an unknown number, returns the first crossing, so that the player can still walk on. */
export const crossingPosition = (node: number): Spot => spPos[node - 1] ?? spPos[0]!;

/** Returns the crossings on a random shortest path, including both ends; an empty list if there is no path. */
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

/** Position on the road between the crossings `before` and `node`, `distance` pixels away from `node`. */
export function pointNearCrossing(node: number, before: number, distance: number): Spot {
  const [[x, y], [fromX, fromY]] = [crossingPosition(node), crossingPosition(before)];
  const way = Math.atan2(fromY - y, fromX - x);
  return [x + distance * Math.cos(way), y + distance * Math.sin(way)];
}
