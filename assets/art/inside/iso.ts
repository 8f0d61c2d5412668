import { outlineStroke } from '../solids';
import {
  type Art,
  art,
  blurred,
  ellipse,
  group,
  lighter,
  line,
  mix,
  path,
  shadowColour,
  verticalGradient,
  withAlpha,
} from '../svg';

type Point = readonly [x: number, y: number];

/** Half the width and half the height of a floor cell on the shop maps, in pixels. */
const ACROSS = 32;
const DOWN = 16;

/**
 * Converts a position on the floor, in cells, to pixels in an isometric picture. Columns run to the lower right, rows
 * to the lower left. `height` is in pixels above the floor.
 */
export const isoPoint = (column: number, row: number, height = 0): Point => [
  (column - row) * ACROSS,
  (column + row) * DOWN - height,
];

/** SVG path of a polygon, for the attribute `d`. */
export const polygonPath = (...points: readonly Point[]): string =>
  `M${points.map((point) => point.join(' ')).join('L')}Z`;

/** Outline of a rectangular part of the floor, or of a surface at `height` above it. */
export const floorPatch = (column: number, row: number, columns: number, rows: number, height = 0): string =>
  polygonPath(
    isoPoint(column, row, height),
    isoPoint(column + columns, row, height),
    isoPoint(column + columns, row + rows, height),
    isoPoint(column, row + rows, height),
  );

/** Projects a drawing onto an upright isometric surface, which runs to the lower or upper right from a point. */
export const onUprightFace = (body: string, [x, y]: Point, way: 'down' | 'up'): string =>
  `<g transform="matrix(1 ${way === 'down' ? 0.5 : -0.5} 0 1 ${x} ${y})">${body}</g>`;

export interface BlockOptions {
  readonly column?: number;
  readonly row?: number;
  readonly columns: number;
  readonly rows: number;
  readonly base?: number;
  readonly height: number;
  readonly tint: string;
  readonly top?: string;
}

/** Box with its top and two visible sides. The light comes from above and from the right, where the shop's door is. */
export function isoBlock({
  column = 0,
  row = 0,
  columns,
  rows,
  base = 0,
  height,
  tint,
  top = tint,
}: BlockOptions): string {
  const edge = outlineStroke(tint, 2);
  const high = base + height;
  const [right, front] = [column + columns, row + rows];
  const [left, near, far] = [isoPoint(column, front, high), isoPoint(right, front, high), isoPoint(right, row, high)];
  return (
    path(
      polygonPath(left, near, isoPoint(right, front, base), isoPoint(column, front, base)),
      verticalGradient(mix(tint, shadowColour(tint), 0.3), mix(tint, shadowColour(tint), 0.66)),
      edge,
    ) +
    path(
      polygonPath(near, far, isoPoint(right, row, base), isoPoint(right, front, base)),
      verticalGradient(lighter(tint, 0.12), mix(tint, shadowColour(tint), 0.2)),
      edge,
    ) +
    path(floorPatch(column, row, columns, rows, high), verticalGradient(lighter(top, 0.42), lighter(top, 0.18)), edge) +
    line(`M${left[0] + 3} ${left[1] + 1}L${near.join(' ')}L${far[0] - 3} ${far[1] + 1}`, '#ffffff90', 1.6)
  );
}

/** Soft shadow of furniture. It stays within the floor area, since the picture ends there. */
const shade = (columns: number, rows: number): string =>
  path(floorPatch(0.16, 0.16, columns - 0.32, rows - 0.32), withAlpha('#4a2740', 0.3), blurred(3));

export const roundShadow = ([x, y]: Point, rx: number, ry: number): string =>
  ellipse(x, y, rx, ry, withAlpha('#4a2740', 0.3), blurred(2));

/** Creates the picture of a piece of furniture: as wide as its floor area, with `height` pixels above the area. */
export const furnitureArt = (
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
