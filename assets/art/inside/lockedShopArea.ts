import { iconArt } from '../icons';
import { shadedLine } from '../solids';
import { type Art, art, drawMany, group, lighter, line, path, rect, stroke } from '../svg';
import { floorPatch, isoBlock, isoPoint, onUprightFace } from './iso';
import { wareWithShadow } from './make';
import type { WareName } from './wares';

/** Delivered furniture that is still wrapped, with a bow on top. */
function parcel(column: number, row: number, size: number, paper: string, ribbon: string): string {
  const [wide, deep, height] = [2.6 * size, 3 * size, 66 * size];
  const [right, front] = [column + wide, row + deep];
  const band = (width: number): string =>
    rect(width / 2 - 9 * size, 0, 18 * size, height, 0, ribbon, stroke('#ffffff90', 2));
  const [x, y] = isoPoint(column + wide / 2, row + deep / 2, height);
  return (
    path(floorPatch(column - 0.3, row - 0.3, wide + 0.7, deep + 0.7), '#4a274026') +
    isoBlock({ column, row, columns: wide, rows: deep, height, tint: paper }) +
    onUprightFace(band(wide * 32), isoPoint(column, front, height), 'down') +
    onUprightFace(band(deep * 32), isoPoint(right, front, height), 'up') +
    path(floorPatch(column + wide / 2 - 0.28 * size, row, 0.56 * size, deep, height), lighter(ribbon, 0.2)) +
    path(floorPatch(column, row + deep / 2 - 0.28 * size, wide, 0.56 * size, height), lighter(ribbon, 0.2)) +
    group(iconArt('ribbon', ribbon).body, { x: x - 46 * size, y: y - 62 * size, scale: 0.92 * size })
  );
}

/** Part of a shop's room that isn't unlocked yet: wrapped furniture and a ladder. */
export function lockedShopArea(): Art {
  const [columns, rows] = [20, 19];
  const thing = (name: WareName, column: number, row: number, scale: number, tint: string): string =>
    wareWithShadow(name, tint, isoPoint(column, row), scale);
  const [lx, ly] = isoPoint(3.2, 10.4);
  const ladder =
    shadedLine(
      `M${lx - 34} ${ly}L${lx} ${ly - 190}L${lx + 46} ${ly + 14}M${lx - 2} ${ly + 18}L${lx + 26} ${ly - 184}`,
      '#d99a62',
      8,
    ) +
    line(
      drawMany(5, (i) => `M${lx - 26 + i * 6} ${ly - 24 - i * 32}l${30 - i} 14`),
      '#b9703c',
      8,
    );
  return art(
    ((columns + rows) * 32) / 2,
    ((columns + rows) * 16 + 120) / 2,
    group(
      group(
        path(floorPatch(0, 0, columns, rows), '#fff3e2b8', `${stroke('#e8a860', 8)} stroke-dasharray="34 22"`) +
          path(floorPatch(0.8, 0.8, columns - 1.6, rows - 1.6), 'none', stroke('#ffffff90', 4)) +
          parcel(3.4, 3.6, 1.5, '#ffe9d0', '#f47a88') +
          ladder +
          parcel(12.4, 3, 1.2, '#e4f0fb', '#6fa8e0') +
          thing('bolts', 10.4, 5.4, 1.1, '#f79bb4') +
          parcel(4, 13, 1.15, '#e9f6e4', '#5fb68a') +
          parcel(10.6, 9.6, 1.7, '#fff6e4', '#f5b04c') +
          thing('orchid', 16.8, 10.4, 1.3, '') +
          thing('brushes', 10, 17.2, 1.1, '#f47a88') +
          parcel(15.6, 14.6, 0.95, '#f3e8fb', '#a98be6'),
        { x: rows * 32, y: 110 },
      ),
      { scale: 0.5 },
    ),
  );
}
