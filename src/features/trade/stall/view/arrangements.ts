/** Position of a stall in the street view. `x` is the horizontal centre and `y` the top edge, both in pixels. */
interface StallPosition {
  readonly x: number;
  readonly y: number;
  readonly scale: number;
}

const at = (x: number, y: number, scale: number): StallPosition => ({ x, y, scale });

/**
 * Y positions of the three rows of stalls, from the back of the street to the front. The middle row lies between the
 * buttons at the left and right edges of the screen.
 */
const [FAR, MIDDLE, NEAR] = [415, 696, 1024];
const ARRANGEMENTS: readonly (readonly StallPosition[])[] = [
  [at(245, FAR, 0.72), at(505, FAR, 0.72), at(375, MIDDLE, 0.84), at(185, NEAR, 0.88), at(565, NEAR, 0.88)],
  [at(375, FAR, 0.72), at(185, MIDDLE, 0.84), at(565, MIDDLE, 0.84), at(185, NEAR, 0.88), at(565, NEAR, 0.88)],
  [at(245, FAR, 0.72), at(500, 560, 0.8), at(190, MIDDLE, 0.84), at(560, 880, 0.88), at(190, NEAR, 0.88)],
  [at(505, FAR, 0.72), at(250, 560, 0.8), at(560, MIDDLE, 0.84), at(190, 880, 0.88), at(560, NEAR, 0.88)],
];
/** Extra width in pixels of a street with more than five stalls. Keeps one of the next stalls partly visible. */
export const STREET_EXTENSION = 680;

/** Positions of up to ten stalls on a street. `kind` is the street's `stallBGType`. */
export function stallPositions(kind: number): readonly StallPosition[] {
  const near = ARRANGEMENTS[(kind - 1) % ARRANGEMENTS.length]!;
  return [...near, ...near.map(({ x, ...place }) => ({ x: x + STREET_EXTENSION, ...place }))];
}
