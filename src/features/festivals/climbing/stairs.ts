import type { XY } from '#engine/Node';

/** Above the highest storey. */
const ROOF = 520;
const STOREY = 1719;
/** Each storey of the picture has four landings, from below; the first of the tower is its foot. */
const LANDINGS = [
  [150, 1550],
  [400, 1080],
  [150, 640],
  [400, 210],
] as const;
/** Where the stairs turn on the way up, seen from their landing. */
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

/** Where somebody stands on a floor of a tower with so many storeys; 0 is its foot. */
export function landingOf(floor: number, storeys: number): XY {
  const [x, y] = LANDINGS[floor % LANDINGS.length]!;
  return { x, y: y + ROOF + (storeys - 1 - storeyOf(floor)) * STOREY };
}

/** The way to the next floor. */
export function wayUp(floor: number, storeys: number): XY[] {
  const { x, y } = landingOf(floor, storeys);
  const turns = TURNS[floor % LANDINGS.length]!.map(([right, down]) => ({ x: x + right, y: y + down }));
  return [...turns, landingOf(floor + 1, storeys)];
}
