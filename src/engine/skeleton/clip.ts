import { earcut } from 'pixi.js';

/** Clipped triangles: x, y, u, v of each vertex, and three vertex indices for each triangle. */
export interface ClippedTriangles {
  readonly corners: number[];
  readonly triangles: number[];
}

type Corner = [x: number, y: number, u: number, v: number];

/** Clips triangles to a polygon, which may be concave. */
export class Clipper {
  /** Triangles that make up the clipping polygon, each counter-clockwise with y pointing up. */
  private readonly parts: Float32Array[] = [];

  constructor(polygon: Float32Array) {
    const corners = earcut(polygon, [], 2);
    for (let i = 0; i < corners.length; i += 3) {
      const [a, b, c] = [corners[i]! * 2, corners[i + 1]! * 2, corners[i + 2]! * 2];
      const [ax, ay, bx, by, cx, cy] = [a, b, c].flatMap((at) => [polygon[at]!, polygon[at + 1]!]) as Six;
      const isLeft = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax) > 0;
      this.parts.push(new Float32Array(isLeft ? [ax, ay, bx, by, cx, cy] : [ax, ay, cx, cy, bx, by]));
    }
  }

  cut(positions: Float32Array, uvs: Float32Array, triangles: Uint32Array): ClippedTriangles {
    const cut: ClippedTriangles = { corners: [], triangles: [] };
    const corner = (i: number): Corner => [positions[i * 2]!, positions[i * 2 + 1]!, uvs[i * 2]!, uvs[i * 2 + 1]!];
    for (let i = 0; i < triangles.length; i += 3) {
      const whole = [corner(triangles[i]!), corner(triangles[i + 1]!), corner(triangles[i + 2]!)];
      for (const part of this.parts) {
        let left = whole;
        for (let edge = 0; edge < 6 && left.length > 2; edge += 2) left = keepLeft(left, part, edge);
        if (left.length < 3) continue;
        const first = cut.corners.length / 4;
        for (const one of left) cut.corners.push(...one);
        for (let at = 2; at < left.length; at++) cut.triangles.push(first, first + at - 1, first + at);
      }
    }
    return cut;
  }
}

type Six = [number, number, number, number, number, number];

/** Returns the part of a convex shape that lies to the left of one edge of a triangle. */
function keepLeft(shape: readonly Corner[], part: Float32Array, edge: number): Corner[] {
  const [x, y] = [part[edge]!, part[edge + 1]!];
  const [dx, dy] = [part[(edge + 2) % 6]! - x, part[(edge + 3) % 6]! - y];
  const side = (corner: Corner): number => dx * (corner[1] - y) - dy * (corner[0] - x);
  const kept: Corner[] = [];
  for (let i = 0; i < shape.length; i++) {
    const [from, to] = [shape[i]!, shape[(i + 1) % shape.length]!];
    const [a, b] = [side(from), side(to)];
    if (a >= 0) kept.push(from);
    if ((a > 0 && b < 0) || (a < 0 && b > 0)) {
      const way = a / (a - b);
      kept.push(from.map((value, at) => value + (to[at]! - value) * way) as Corner);
    }
  }
  return kept;
}
