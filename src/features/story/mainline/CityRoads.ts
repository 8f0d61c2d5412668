import { crossings, roads, type Spot } from '#assets/art/cityRoads';
import { pickRandom } from '#framework/util/pickRandom';

/** Node positions, counted from 1. */
export const spPos = crossings;
export const pathConnectionConfig = roads;

/** Which way whoever stands at a node looks: 1 as drawn, -1 mirrored. */
export const stepNpcDirection = [
  1, 1, -1, 1, -1, 1, -1, -1, 1, -1, -1, -1, 1, 1, 1, -1, -1, -1, -1, -1, 1, -1,
] as const;

/** Nodes outside the city count as the first one, so that nobody waits for her for ever. */
export const spotOf = (node: number): Spot => spPos[node - 1] ?? spPos[0]!;

/** The ways between two nodes that pass the fewest others; one of several by chance. Both ends belong to it. */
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

/** So far from a node, on the side of the one before it. */
export function nearTo(node: number, before: number, distance: number): Spot {
  const [[x, y], [fromX, fromY]] = [spotOf(node), spotOf(before)];
  const way = Math.atan2(fromY - y, fromX - x);
  return [x + distance * Math.cos(way), y + distance * Math.sin(way)];
}
