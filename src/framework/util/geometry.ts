export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Rect extends Point {
  readonly width: number;
  readonly height: number;
}

const degrees = (radians: number): number => (radians * 180) / Math.PI;

// Vectors

export const pAdd = (a: Point, b: Point): Point => ({ x: a.x + b.x, y: a.y + b.y });
export const pSub = (a: Point, b: Point): Point => ({ x: a.x - b.x, y: a.y - b.y });
export const pMult = (p: Point, factor: number): Point => ({ x: p.x * factor, y: p.y * factor });
export const pDot = (a: Point, b: Point): number => a.x * b.x + a.y * b.y;
export const pLength = ({ x, y }: Point): number => Math.hypot(x, y);
export const pDistance = (a: Point, b: Point): number => pLength(pSub(a, b));
/** One long; a point without a direction stays where it is. */
export const pNormalize = (p: Point): Point => pMult(p, 1 / (pLength(p) || 1));

/** On which side of the line from `b` to `a` a point lies, by the sign; 0 on the line. */
export function getPointSide(p: Point, a: Point, b: Point): number {
  const [way, line] = [pSub(p, b), pSub(a, b)];
  return way.y * line.x - way.x * line.y;
}

// Angles

/** Degrees from -180 to 180, as `rotation` counts them: 0 points to the right. */
export const getAngle3 = (from: Point, to: Point): number => degrees(Math.atan2(to.y - from.y, to.x - from.x));

/** As on a compass: 0 is straight up, 90 to the right, always below 360. */
export function getAngle(from: Point, to: Point): number {
  const angle = degrees(Math.atan2(to.x - from.x, from.y - to.y));
  return angle < 0 ? (angle + 360) % 360 : angle;
}

// What lies within what; edges belong to it

export const isInCircle = (p: Point, centre: Point, radius: number): boolean => pDistance(p, centre) <= radius;

/** Within a slice of a circle: `spread` degrees wide, half of them on each side of the direction. */
export function isInSector(p: Point, centre: Point, direction: Point, radius: number, spread: number): boolean {
  const way = pSub(p, centre);
  if (pLength(way) > radius) return false;
  if (pLength(way) === 0) return true;
  const apart = Math.abs(getAngle(centre, p) - getAngle({ x: 0, y: 0 }, direction));
  // 350 and 10 are 20 apart.
  return Math.min(apart, 360 - apart) <= spread / 2;
}

export const containsRect = (outer: Rect, inner: Rect): boolean =>
  inner.x >= outer.x &&
  inner.y >= outer.y &&
  inner.x + inner.width <= outer.x + outer.width &&
  inner.y + inner.height <= outer.y + outer.height;

/** Whether a line from the point to the right crosses the outline an odd number of times. */
export function inPolygon(corners: readonly (readonly [x: number, y: number])[], { x, y }: Point): boolean {
  let isInside = false;
  for (const [i, [ax, ay]] of corners.entries()) {
    const [bx, by] = corners[(i + 1) % corners.length]!;
    const isLevel = y > Math.min(ay, by) && y <= Math.max(ay, by);
    if (isLevel && x <= ax + ((y - ay) * (bx - ax)) / (by - ay)) isInside = !isInside;
  }
  return isInside;
}
