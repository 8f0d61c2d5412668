import { outline } from '../solids';
import {
  type Art,
  art,
  blurred,
  deeper,
  ellipse,
  group,
  lighter,
  line,
  mix,
  path,
  verticalGradient,
  withAlpha,
} from '../svg';

/** Things that stand on a floor of diamonds. Columns run to the lower right, rows to the lower left; 0, 0 lies furthest back. */

type Point = readonly [x: number, y: number];

/** Half a cell of the shops' maps, across and down. */
const ACROSS = 32;
const DOWN = 16;

export const at = (column: number, row: number, height = 0): Point => [
  (column - row) * ACROSS,
  (column + row) * DOWN - height,
];

export const flat = (...points: readonly Point[]): string => `M${points.map((point) => point.join(' ')).join('L')}Z`;

/** A patch of the floor, or of something so high above it. */
export const patch = (column: number, row: number, columns: number, rows: number, height = 0): string =>
  flat(
    at(column, row, height),
    at(column + columns, row, height),
    at(column + columns, row + rows, height),
    at(column, row + rows, height),
  );

/** Draws on an upright face that begins here and runs to the lower right ("down") or to the upper right ("up"). */
export const upright = (body: string, [x, y]: Point, way: 'down' | 'up'): string =>
  `<g transform="matrix(1 ${way === 'down' ? 0.5 : -0.5} 0 1 ${x} ${y})">${body}</g>`;

export interface Block {
  readonly column?: number;
  readonly row?: number;
  readonly columns: number;
  readonly rows: number;
  readonly base?: number;
  readonly height: number;
  readonly tint: string;
  readonly top?: string;
}

/** Lit from above, with its right side in the light of the door. */
export function block({ column = 0, row = 0, columns, rows, base = 0, height, tint, top = tint }: Block): string {
  const edge = outline(tint, 2);
  const high = base + height;
  const [right, front] = [column + columns, row + rows];
  const [left, near, far] = [at(column, front, high), at(right, front, high), at(right, row, high)];
  return (
    path(
      flat(left, near, at(right, front, base), at(column, front, base)),
      verticalGradient(mix(tint, deeper(tint), 0.3), mix(tint, deeper(tint), 0.66)),
      edge,
    ) +
    path(
      flat(near, far, at(right, row, base), at(right, front, base)),
      verticalGradient(lighter(tint, 0.12), mix(tint, deeper(tint), 0.2)),
      edge,
    ) +
    path(patch(column, row, columns, rows, high), verticalGradient(lighter(top, 0.42), lighter(top, 0.18)), edge) +
    line(`M${left[0] + 3} ${left[1] + 1}L${near.join(' ')}L${far[0] - 3} ${far[1] + 1}`, '#ffffff90', 1.6)
  );
}

/** Soft, and within the ground of what throws it: pictures end there. */
const shade = (columns: number, rows: number): string =>
  path(patch(0.16, 0.16, columns - 0.32, rows - 0.32), withAlpha('#4a2740', 0.3), blurred(3));

/** Of what is round. */
export const roundShade = ([x, y]: Point, rx: number, ry: number): string =>
  ellipse(x, y, rx, ry, withAlpha('#4a2740', 0.3), blurred(2));

/** A picture that just holds something of this size; its ground is the lower end, as wide as the picture. */
export const standing = (
  columns: number,
  rows: number,
  height: number,
  body: string,
  shadow = shade(columns, rows),
): Art =>
  art(
    (columns + rows) * ACROSS,
    height + (columns + rows) * DOWN,
    group(shadow + body, { x: rows * ACROSS, y: height }),
  );
