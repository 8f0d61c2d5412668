import { iconArt } from '../icons';
import { awningCloth, blossom } from '../ornaments';
import { pottedPlant, shelf, tallWindow, wallPaper } from '../scenes/furniture';
import { furnitureWood, shopStyles } from '../scenes/rooms';
import type { ShopName } from '../shops';
import {
  type Art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  mix,
  path,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { floorPatch, isoPoint, onUprightFace, polygonPath } from './iso';
import { shopMap } from './map';

/** Position and size of the room on the shop map, and column of its door, in floor cells. `WALL` is in pixels. */
const ROOM = { column: 5, row: 13, columns: 43, rows: 40 };
const DOOR = 14;
const WALL = 390;
/**
 * Height of the upper part of the walls, which has the awning and the garland. Windows, pictures and the door are below
 * it.
 */
const LOFT = 154;

const boards = (tint: string): string => {
  const { column, row, columns, rows } = ROOM;
  const seams = Array.from({ length: columns / 2 }, (_, i) =>
    polygonPath(isoPoint(column + i * 2, row), isoPoint(column + i * 2, row + rows)),
  );
  const ends = Array.from({ length: 60 }, (_, i) => {
    const from = column + (i % 21) * 2;
    const end = row + 3 + ((i * 17) % (rows - 4));
    return polygonPath(isoPoint(from, end), isoPoint(from + 2, end));
  });
  // Planks of different length and shade.
  const planks = Array.from({ length: 84 }, (_, i) => {
    const from = (i * 5) % 21;
    const length = 5 + ((i * 3) % 6);
    const begin = (i * 13) % (rows - length);
    return path(
      floorPatch(column + from * 2, row + begin, 2, length),
      i % 3 ? '#ffffff2e' : withAlpha(darker(tint, 0.2), 0.16),
    );
  });
  return (
    path(floorPatch(column, row, columns, rows), verticalGradient(darker(tint, 0.06), lighter(tint, 0.34))) +
    planks.join('') +
    line([...seams, ...ends].join(''), withAlpha(darker(tint, 0.34), 0.34), 3)
  );
};

/** Inlays of the floor: a border along the walls and a blossom in the middle. */
const inlay = (tint: string): string => {
  const { column, row, columns, rows } = ROOM;
  const frame = (inset: number, width: number): string =>
    path(
      floorPatch(column + inset, row + inset, columns - 2 * inset, rows - 2 * inset),
      'none',
      stroke(withAlpha(tint, 0.66), width),
    );
  const [x, y] = isoPoint(column + columns / 2, row + rows / 2 + 4);
  const flower =
    blossom(0, 0, 150, withAlpha(tint, 0.36), '#fff3dc') +
    circle(0, 0, 172, 'none', stroke(withAlpha(tint, 0.4), 7)) +
    circle(0, 0, 192, 'none', stroke(withAlpha(tint, 0.3), 4));
  return `${frame(2.2, 9)}${frame(2.8, 4)}<g transform="translate(${x} ${y}) scale(1 0.5)">${flower}</g>`;
};

/** Front edge of the floor, which shows its thickness. */
const floorEdge = (tint: string): string => {
  const { column, row, columns, rows } = ROOM;
  const [left, near, right] = [
    isoPoint(column, row + rows),
    isoPoint(column + columns, row + rows),
    isoPoint(column + columns, row),
  ];
  const below = ([x, y]: readonly [number, number]): readonly [number, number] => [x, y + 34];
  return (
    path(polygonPath(left, near, below(near), below(left)), darker(tint, 0.3), stroke(darker(tint, 0.5), 3)) +
    path(polygonPath(near, right, below(right), below(near)), darker(tint, 0.16), stroke(darker(tint, 0.5), 3))
  );
};

const picture = (x: number, y: number, name: Parameters<typeof iconArt>[0], trim: string): string =>
  rect(x, y, 104, 104, 10, '#fffaf0', stroke(trim, 7)) +
  group(iconArt(name).body, { x: x + 12, y: y + 12, scale: 0.62 });

/** Room of a shop. Its front is open; the door at the back leads to the street. */
export function shopRoom(name: ShopName): Art {
  const [tint, paper, ...goods] = shopStyles[name];
  const { column, row, columns, rows } = ROOM;
  const [long, wide] = [rows * 32, columns * 32];
  const door = (DOOR + 0.5 - column) * 32;
  const awning = (width: number): string => awningCloth(width, 40, Math.round(width / 64), tint, '#fffaf0');
  /** Garland of flowers between the awning and the windows. */
  const garland = (width: number): string =>
    drawMany(Math.round(width / 160), (i) => {
      const x = i * 160;
      return (
        path(`M${x} 76Q${x + 80} 168 ${x + 160} 76`, 'none', stroke('#8fbf86', 7)) +
        drawEach([30, 80, 130], (dx) => blossom(x + dx, dx === 80 ? 122 : 106, 15, dx === 80 ? tint : '#fff3dc'))
      );
    });
  const papered = (width: number): string =>
    clip(rect(0, 0, width, WALL, 0, '#000'), wallPaper(width, WALL, paper) + garland(width));
  const leftWall =
    papered(long) +
    drawEach([150, 800], (x) => group(shelf(0, 0, 230, goods, furnitureWood), { x, y: WALL - 172, scale: 0.52 })) +
    group(tallWindow(0, 0, 180, 230, tint), { x: 470, y: LOFT + 62, scale: 0.5 }) +
    group(tallWindow(0, 0, 180, 230, tint), { x: 1060, y: LOFT + 62, scale: 0.5 }) +
    picture(330, LOFT + 66, goods[0] ?? 'gift', '#e0a860') +
    picture(650, LOFT + 66, goods[1] ?? 'gift', '#e0a860') +
    awning(long);
  const opening = path(`M${door - 62} ${WALL}V${LOFT + 96}A62 50 0 0 1 ${door + 62} ${LOFT + 96}V${WALL}Z`, '#000');
  const rightWall =
    papered(wide) +
    rect(0, 0, wide, WALL, 0, '#7a3f5a1c') +
    clip(opening, rect(door - 70, LOFT + 30, 140, WALL - LOFT, 0, verticalGradient('#bfe6f6', '#fff1cf', '#f3d2a2'))) +
    path(
      `M${door - 62} ${WALL}V${LOFT + 96}A62 50 0 0 1 ${door + 62} ${LOFT + 96}V${WALL}`,
      'none',
      stroke(darker(furnitureWood, 0.2), 12),
    ) +
    drawEach(
      [-58, 22],
      (x) =>
        rect(door + x, LOFT + 62, 36, 62, 6, tint, stroke(darker(tint, 0.3), 2)) +
        blossom(door + x + 18, LOFT + 94, 10, '#fff3dc'),
    ) +
    drawEach([520, 1080], (x) =>
      group(shelf(0, 0, 230, [...goods].reverse(), furnitureWood), { x, y: WALL - 172, scale: 0.52 }),
    ) +
    group(tallWindow(0, 0, 180, 230, tint), { x: 760, y: LOFT + 62, scale: 0.5 }) +
    picture(920, LOFT + 66, goods[2] ?? 'gift', '#e0a860') +
    picture(90, LOFT + 66, goods[1] ?? 'gift', '#e0a860') +
    awning(wide);
  const [x, y] = isoPoint(column, row);
  const beam = (to: readonly [number, number]): string =>
    line(polygonPath([x, y - WALL], [to[0], to[1] - WALL]), darker(furnitureWood, 0.35), 20) +
    line(polygonPath([x, y - WALL], [to[0], to[1] - WALL]), lighter(furnitureWood, 0.25), 12);
  const post = ([px, py]: readonly [number, number]): string =>
    rect(
      px - 13,
      py - WALL - 14,
      26,
      WALL + 22,
      6,
      verticalGradient(lighter(furnitureWood, 0.3), furnitureWood),
      stroke(darker(furnitureWood, 0.4), 3),
    );
  const [left, right] = [isoPoint(column, row + rows), isoPoint(column + columns, row)];
  const floor = mix('#f8cfa2', tint, 0.05);
  return shopMap(
    floorEdge(floor) +
      boards(floor) +
      inlay(tint) +
      path(floorPatch(DOOR - 1, row, 3, 12), verticalGradient('#fff6c870', '#fff6c800')) +
      onUprightFace(leftWall, [left[0], left[1] - WALL], 'up') +
      onUprightFace(rightWall, [x, y - WALL], 'down') +
      path(floorPatch(column, row, columns, 1.6), withAlpha('#4a2740', 0.12)) +
      path(floorPatch(column, row, 1.6, rows), withAlpha('#4a2740', 0.09)) +
      beam(left) +
      beam(right) +
      drawEach([left, [x, y] as const, right], post) +
      drawEach([isoPoint(6.4, 14.6), isoPoint(46.4, 14.8), isoPoint(6.6, 51.2)], ([px, py]) =>
        pottedPlant(px, py, 0.8),
      ),
  );
}
