import { caravanRoad, townGate } from '#assets/art/caravanRoad';

type Spot = readonly [x: number, y: number];

/** Coordinates of the road on the map from one town's gate to another's, for the caravan's animation. */
export function roadBetween(from: number, to: number): readonly Spot[] {
  if (from <= to) return [townGate(from), ...caravanRoad.slice(from, to).flat()];
  return [...caravanRoad.slice(to, from).flat().reverse(), townGate(to)];
}
