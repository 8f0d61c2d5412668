/** Where the stalls of a street stand: the middle of each, how far down it begins, and how large it is. */
interface Place {
  readonly x: number;
  readonly y: number;
  readonly scale: number;
}

const at = (x: number, y: number, scale: number): Place => ({ x, y, scale });

/** What is farther away is smaller, and stands between the buttons at both edges. */
const [FAR, MIDDLE, NEAR] = [415, 696, 1024];
const ARRANGEMENTS: readonly (readonly Place[])[] = [
  [at(245, FAR, 0.72), at(505, FAR, 0.72), at(375, MIDDLE, 0.84), at(185, NEAR, 0.88), at(565, NEAR, 0.88)],
  [at(375, FAR, 0.72), at(185, MIDDLE, 0.84), at(565, MIDDLE, 0.84), at(185, NEAR, 0.88), at(565, NEAR, 0.88)],
  [at(245, FAR, 0.72), at(500, 560, 0.8), at(190, MIDDLE, 0.84), at(560, 880, 0.88), at(190, NEAR, 0.88)],
  [at(505, FAR, 0.72), at(250, 560, 0.8), at(560, MIDDLE, 0.84), at(190, 880, 0.88), at(560, NEAR, 0.88)],
];
/** So far to the right a street goes on that has more than five stalls: the next one shows its edge. */
export const FURTHER = 680;

/** By the kind of a street. */
export function places(kind: number): readonly Place[] {
  const near = ARRANGEMENTS[(kind - 1) % ARRANGEMENTS.length]!;
  return [...near, ...near.map(({ x, ...place }) => ({ x: x + FURTHER, ...place }))];
}
