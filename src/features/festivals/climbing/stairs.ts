import type { XY } from '#engine/Node';

/** Height of the roof's picture above the highest storey, in pixels. */
const ROOF_HEIGHT = 520;
const STOREY_HEIGHT = 1719;
/**
 * Positions of the four landings in a storey's picture, lowest first. In the lowest storey, the first one is the foot
 * of the tower.
 */
const LANDINGS = [
  [150, 1550],
  [400, 1080],
  [150, 640],
  [400, 210],
] as const;
/** Points at which the stairs above each landing change their direction, relative to the landing. */
const TURNS = [
  [[90, -87]],
  [[-81, -147]],
  [[98, -79]],
  [
    [0, -130],
    [-100, -160],
  ],
] as const;

const storeyOf = (floor: number): number => Math.floor(floor / LANDINGS.length);

/** Position of a floor's landing in a tower with `storeys` storeys. Floor 0 is the foot of the tower. */
export function floorPosition(floor: number, storeys: number): XY {
  const [x, y] = LANDINGS[floor % LANDINGS.length]!;
  return { x, y: y + ROOF_HEIGHT + (storeys - 1 - storeyOf(floor)) * STOREY_HEIGHT };
}

/** Returns the path up the stairs from `floor`: the position of each turn, then the next floor's landing. */
export function stairsPath(floor: number, storeys: number): XY[] {
  const { x, y } = floorPosition(floor, storeys);
  const turns = TURNS[floor % LANDINGS.length]!.map(([right, down]) => ({ x: x + right, y: y + down }));
  return [...turns, floorPosition(floor + 1, storeys)];
}
