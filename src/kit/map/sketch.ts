import type { Node, XY } from '#engine/Node';
import { type MapData, Orientation } from './MapData';

const BLOCKED_COLOUR = '#ff3030';
const SHADED_COLOUR = '#3060ff';
const PATH_COLOUR = '#ff0000';

/** Debug drawing: marks blocked cells in red, and cells where actors are drawn half transparent in blue. */
export function drawBarriers({ draw }: Node, map: MapData): void {
  const fill = (color: string, holds: (x: number, y: number) => boolean): void => {
    for (let y = 0; y < map.numRowsTile; y++) {
      for (let x = 0; x < map.numColumnsTile; x++) if (holds(x, y)) draw.poly(outline(map, x, y));
    }
    draw.fill({ color, alpha: 0.35 });
  };
  fill(BLOCKED_COLOUR, (x, y) => !map.isMoveable(x, y));
  fill(SHADED_COLOUR, (x, y) => map.isShield(x, y));
}

function outline(map: MapData, column: number, row: number): XY[] {
  const { x, y } = map.placeOf(column, row);
  const [across, down] = [map.tileWidth / 2, map.tileHeight / 2];
  const corners =
    map.orientation === Orientation.isometric
      ? [
          [0, 0],
          [across, down],
          [0, 2 * down],
          [-across, down],
        ]
      : [
          [-across, -down],
          [across, -down],
          [across, down],
          [-across, down],
        ];
  return corners.map(([dx = 0, dy = 0]) => ({ x: x + dx, y: y + dy }));
}

export function drawPath({ draw }: Node, way: readonly XY[]): void {
  draw.clear();
  const [from, ...rest] = way;
  if (!from) return;
  draw.moveTo(from.x, from.y);
  for (const { x, y } of rest) draw.lineTo(x, y);
  draw.stroke({ color: PATH_COLOUR, width: 3 });
}
