export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Rect extends Point {
  readonly width: number;
  readonly height: number;
}

const degrees = (radians: number): number => (radians * 180) / Math.PI;

// Vector arithmetic. Vectors have the type `Point`.

export const pAdd = (a: Point, b: Point): Point => ({ x: a.x + b.x, y: a.y + b.y });
export const pSub = (a: Point, b: Point): Point => ({ x: a.x - b.x, y: a.y - b.y });
export const pMult = (p: Point, factor: number): Point => ({ x: p.x * factor, y: p.y * factor });
export const pDot = (a: Point, b: Point): number => a.x * b.x + a.y * b.y;
export const pLength = ({ x, y }: Point): number => Math.hypot(x, y);
export const pDistance = (a: Point, b: Point): number => pLength(pSub(a, b));
/** Scales a vector to length 1. A zero vector stays unchanged. */
export const pNormalize = (p: Point): Point => pMult(p, 1 / (pLength(p) || 1));

/**
 * Returns on which side `p` lies when looking from `b` to `a`: positive is right, negative is left, 0 is straight ahead
 * or behind.
 */
export function getPointSide(p: Point, a: Point, b: Point): number {
  const [way, line] = [pSub(p, b), pSub(a, b)];
  return way.y * line.x - way.x * line.y;
}

/** Direction from one point to another, from -180 to 180 degrees: 0 is right, 90 is down, as in `Node.rotation`. */
export const getAngle3 = (from: Point, to: Point): number => degrees(Math.atan2(to.y - from.y, to.x - from.x));

/** Compass direction from one point to another in degrees, from 0 to below 360: 0 is up, 90 is right. */
export function getAngle(from: Point, to: Point): number {
  const angle = degrees(Math.atan2(to.x - from.x, from.y - to.y));
  return angle < 0 ? (angle + 360) % 360 : angle;
}

// Tests whether a shape contains a point or another shape. Edges count as inside, except in `inPolygon`.

export const isInCircle = (p: Point, centre: Point, radius: number): boolean => pDistance(p, centre) <= radius;

/** Whether a point lies in a circle's sector, `spread` degrees wide. The vector `direction` points to its middle. */
export function isInSector(p: Point, centre: Point, direction: Point, radius: number, spread: number): boolean {
  const way = pSub(p, centre);
  if (pLength(way) > radius) return false;
  if (pLength(way) === 0) return true;
  const apart = Math.abs(getAngle(centre, p) - getAngle({ x: 0, y: 0 }, direction));
  // Angles wrap around at 360 degrees: 350 and 10 are only 20 degrees apart.
  return Math.min(apart, 360 - apart) <= spread / 2;
}

export const containsRect = (outer: Rect, inner: Rect): boolean =>
  inner.x >= outer.x &&
  inner.y >= outer.y &&
  inner.x + inner.width <= outer.x + outer.width &&
  inner.y + inner.height <= outer.y + outer.height;

/** Whether a point lies in a polygon. Points exactly on the outline may count as inside or outside. */
export function inPolygon(corners: readonly (readonly [x: number, y: number])[], { x, y }: Point): boolean {
  let isInside = false;
  for (const [i, [ax, ay]] of corners.entries()) {
    const [bx, by] = corners[(i + 1) % corners.length]!;
    const isLevel = y > Math.min(ay, by) && y <= Math.max(ay, by);
    if (isLevel && x <= ax + ((y - ay) * (bx - ax)) / (by - ay)) isInside = !isInside;
  }
  return isInside;
}
