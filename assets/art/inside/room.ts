import { iconArt } from '../icons';
import { awningCloth, blossom } from '../ornaments';
import { potted, shelf, tallWindow, wallPaper } from '../scenes/furniture';
import { tree } from '../scenes/nature';
import { trades, wood } from '../scenes/rooms';
import type { ShopName } from '../shops';
import { tube } from '../solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  each,
  ellipse,
  fade,
  group,
  lighter,
  line,
  many,
  mix,
  path,
  rect,
  stroke,
  vertical,
} from '../svg';
import { at, block, flat, patch, upright } from './iso';
import { ware } from './make';
import type { WareName } from './wares';

/** The shops' maps, and where on them the room lies. */
const SIZE = { width: 3456, height: 1728 };
const ROOM = { column: 5, row: 13, columns: 43, rows: 40 };
const DOOR = 14;
const WALL = 390;
/** Windows, shelves and the door begin this far below its upper edge. */
const LOFT = 154;

/** Drawn at half size: the scene stretches it, and nobody looks for fine lines on a floor. */
const scene = (body: string): Art =>
  art(SIZE.width / 2, SIZE.height / 2, group(group(body, { x: SIZE.width / 2 }), { scale: 0.5 }));

const boards = (tint: string): string => {
  const { column, row, columns, rows } = ROOM;
  const seams = Array.from({ length: columns / 2 }, (_, i) =>
    flat(at(column + i * 2, row), at(column + i * 2, row + rows)),
  );
  const ends = Array.from({ length: 60 }, (_, i) => {
    const from = column + (i % 21) * 2;
    const end = row + 3 + ((i * 17) % (rows - 4));
    return flat(at(from, end), at(from + 2, end));
  });
  // No two boards are of one tree.
  const planks = Array.from({ length: 84 }, (_, i) => {
    const from = (i * 5) % 21;
    const length = 5 + ((i * 3) % 6);
    const begin = (i * 13) % (rows - length);
    return path(patch(column + from * 2, row + begin, 2, length), i % 3 ? '#ffffff2e' : fade(darker(tint, 0.2), 0.16));
  });
  return (
    path(patch(column, row, columns, rows), vertical(darker(tint, 0.06), lighter(tint, 0.34))) +
    planks.join('') +
    line([...seams, ...ends].join(''), fade(darker(tint, 0.34), 0.34), 3)
  );
};

/** A border along the walls and a blossom in the middle, let into the boards. */
const inlay = (tint: string): string => {
  const { column, row, columns, rows } = ROOM;
  const frame = (inset: number, width: number): string =>
    path(
      patch(column + inset, row + inset, columns - 2 * inset, rows - 2 * inset),
      'none',
      stroke(fade(tint, 0.66), width),
    );
  const [x, y] = at(column + columns / 2, row + rows / 2 + 4);
  const flower =
    blossom(0, 0, 150, fade(tint, 0.36), '#fff3dc') +
    circle(0, 0, 172, 'none', stroke(fade(tint, 0.4), 7)) +
    circle(0, 0, 192, 'none', stroke(fade(tint, 0.3), 4));
  return `${frame(2.2, 9)}${frame(2.8, 4)}<g transform="translate(${x} ${y}) scale(1 0.5)">${flower}</g>`;
};

/** The floor ends where the onlooker stands; its edge shows how thick it is. */
const edge = (tint: string): string => {
  const { column, row, columns, rows } = ROOM;
  const [left, near, right] = [at(column, row + rows), at(column + columns, row + rows), at(column + columns, row)];
  const below = ([x, y]: readonly [number, number]): readonly [number, number] => [x, y + 34];
  return (
    path(flat(left, near, below(near), below(left)), darker(tint, 0.3), stroke(darker(tint, 0.5), 3)) +
    path(flat(near, right, below(right), below(near)), darker(tint, 0.16), stroke(darker(tint, 0.5), 3))
  );
};

const picture = (x: number, y: number, name: Parameters<typeof iconArt>[0], trim: string): string =>
  rect(x, y, 104, 104, 10, '#fffaf0', stroke(trim, 7)) +
  group(iconArt(name).body, { x: x + 12, y: y + 12, scale: 0.62 });

/** The room of a shop, open towards the onlooker; its door leads to the street behind. */
export function shopRoom(name: ShopName): Art {
  const [tint, paper, ...goods] = trades[name];
  const { column, row, columns, rows } = ROOM;
  const [long, wide] = [rows * 32, columns * 32];
  const door = (DOOR + 0.5 - column) * 32;
  const awning = (width: number): string => awningCloth(width, 40, Math.round(width / 64), tint, '#fffaf0');
  /** Between them and the awning hangs a garland. */
  const garland = (width: number): string =>
    many(Math.round(width / 160), (i) => {
      const x = i * 160;
      return (
        path(`M${x} 76Q${x + 80} 168 ${x + 160} 76`, 'none', stroke('#8fbf86', 7)) +
        each([30, 80, 130], (dx) => blossom(x + dx, dx === 80 ? 122 : 106, 15, dx === 80 ? tint : '#fff3dc'))
      );
    });
  const papered = (width: number): string =>
    clip(rect(0, 0, width, WALL, 0, '#000'), wallPaper(width, WALL, paper) + garland(width));
  const leftWall =
    papered(long) +
    each([150, 800], (x) => group(shelf(0, 0, 230, goods, wood), { x, y: WALL - 172, scale: 0.52 })) +
    group(tallWindow(0, 0, 180, 230, tint), { x: 470, y: LOFT + 62, scale: 0.5 }) +
    group(tallWindow(0, 0, 180, 230, tint), { x: 1060, y: LOFT + 62, scale: 0.5 }) +
    picture(330, LOFT + 66, goods[0] ?? 'gift', '#e0a860') +
    picture(650, LOFT + 66, goods[1] ?? 'gift', '#e0a860') +
    awning(long);
  const opening = path(`M${door - 62} ${WALL}V${LOFT + 96}A62 50 0 0 1 ${door + 62} ${LOFT + 96}V${WALL}Z`, '#000');
  const rightWall =
    papered(wide) +
    rect(0, 0, wide, WALL, 0, '#7a3f5a1c') +
    clip(opening, rect(door - 70, LOFT + 30, 140, WALL - LOFT, 0, vertical('#bfe6f6', '#fff1cf', '#f3d2a2'))) +
    path(
      `M${door - 62} ${WALL}V${LOFT + 96}A62 50 0 0 1 ${door + 62} ${LOFT + 96}V${WALL}`,
      'none',
      stroke(darker(wood, 0.2), 12),
    ) +
    each(
      [-58, 22],
      (x) =>
        rect(door + x, LOFT + 62, 36, 62, 6, tint, stroke(darker(tint, 0.3), 2)) +
        blossom(door + x + 18, LOFT + 94, 10, '#fff3dc'),
    ) +
    each([520, 1080], (x) => group(shelf(0, 0, 230, [...goods].reverse(), wood), { x, y: WALL - 172, scale: 0.52 })) +
    group(tallWindow(0, 0, 180, 230, tint), { x: 760, y: LOFT + 62, scale: 0.5 }) +
    picture(920, LOFT + 66, goods[2] ?? 'gift', '#e0a860') +
    picture(90, LOFT + 66, goods[1] ?? 'gift', '#e0a860') +
    awning(wide);
  const [x, y] = at(column, row);
  const beam = (to: readonly [number, number]): string =>
    line(flat([x, y - WALL], [to[0], to[1] - WALL]), darker(wood, 0.35), 20) +
    line(flat([x, y - WALL], [to[0], to[1] - WALL]), lighter(wood, 0.25), 12);
  const post = ([px, py]: readonly [number, number]): string =>
    rect(px - 13, py - WALL - 14, 26, WALL + 22, 6, vertical(lighter(wood, 0.3), wood), stroke(darker(wood, 0.4), 3));
  const [left, right] = [at(column, row + rows), at(column + columns, row)];
  const floor = mix('#f8cfa2', tint, 0.05);
  return scene(
    edge(floor) +
      boards(floor) +
      inlay(tint) +
      path(patch(DOOR - 1, row, 3, 12), vertical('#fff6c870', '#fff6c800')) +
      upright(leftWall, [left[0], left[1] - WALL], 'up') +
      upright(rightWall, [x, y - WALL], 'down') +
      path(patch(column, row, columns, 1.6), fade('#4a2740', 0.12)) +
      path(patch(column, row, 1.6, rows), fade('#4a2740', 0.09)) +
      beam(left) +
      beam(right) +
      each([left, [x, y] as const, right], post) +
      each([at(6.4, 14.6), at(46.4, 14.8), at(6.6, 51.2)], ([px, py]) => potted(px, py, 0.8)),
  );
}

const paving = (column: number, row: number, columns: number, rows: number): string => {
  const stones = many(Math.ceil(Math.max(columns, rows) / 2), (i) =>
    columns > rows
      ? flat(at(column + i * 2, row), at(column + i * 2, row + rows))
      : flat(at(column, row + i * 2), at(column + columns, row + i * 2)),
  );
  return (
    path(patch(column, row, columns, rows), vertical('#f0d6b8', '#e6c4a2'), stroke('#cfa888', 8)) +
    line(stones, '#d4ae8c', 4)
  );
};

const lantern = ([x, y]: readonly [number, number]): string =>
  group(
    ellipse(0, 0, 26, 9, '#4a274030') +
      line('M0 0V-150', '#8a5650', 10) +
      circle(0, -150, 70, '#fff0b038') +
      rect(-22, -186, 44, 52, 16, vertical('#ffd98c', '#f47a6a'), stroke('#a5504a', 3)) +
      line('M0 -134V-116', '#f6c85f', 5),
    { x, y },
  );

/** The street around every shop: lanes past the door and along the side, with trees beyond, and a garden in front. */
export function shopStreet(): Art {
  // The nearer ones stand in front.
  const trees = Array.from({ length: 60 }, (_, i) => {
    const along = 2 + (i >> 1) * 1.9 + ((i * 7) % 5) * 0.3;
    const beyond = -6.5 - ((i * 11) % 7) * 0.9;
    const [x, y] = i % 2 ? at(along + 6, beyond) : at(beyond - 1.5, along + 6);
    return { x, y, i };
  }).sort((a, b) => a.y - b.y);
  const garden = many(150, (i) => {
    const side = i % 2 ? 1 : -1;
    const x = side * (260 + ((i * 97) % 1440));
    const y = 1716 - ((i * 61) % Math.max(50, Math.floor((Math.abs(x) - 240) * 0.44)));
    return blossom(x, y, 12 + (i % 3) * 4, ['#f9a5b6', '#fff3dc', '#ffd98c'][i % 3]!);
  });
  return scene(
    rect(-SIZE.width / 2, 0, SIZE.width, SIZE.height, 0, vertical('#bfe3a6', '#a9d694')) +
      paving(-30, -5, 110, 17) +
      paving(-7, 12, 11, 80) +
      paving(49, 12, 4, 80) +
      garden +
      each(trees, ({ x, y, i }) =>
        tree(x, y, 0.95 + (i % 3) * 0.22, i % 4 ? '#86c58a' : '#9ccf86', i % 3 ? '#f9b3c2' : '#fff0d4'),
      ) +
      each([at(10, -4.4), at(24, -4.4), at(38, -4.4), at(-6.4, 20), at(-6.4, 36)], lantern),
  );
}

/** Furniture that has been delivered, tied up with a bow. */
function parcel(column: number, row: number, size: number, paper: string, ribbon: string): string {
  const [wide, deep, height] = [2.6 * size, 3 * size, 66 * size];
  const [right, front] = [column + wide, row + deep];
  const band = (width: number): string =>
    rect(width / 2 - 9 * size, 0, 18 * size, height, 0, ribbon, stroke('#ffffff90', 2));
  const [x, y] = at(column + wide / 2, row + deep / 2, height);
  return (
    path(patch(column - 0.3, row - 0.3, wide + 0.7, deep + 0.7), '#4a274026') +
    block({ column, row, columns: wide, rows: deep, height, tint: paper }) +
    upright(band(wide * 32), at(column, front, height), 'down') +
    upright(band(deep * 32), at(right, front, height), 'up') +
    path(patch(column + wide / 2 - 0.28 * size, row, 0.56 * size, deep, height), lighter(ribbon, 0.2)) +
    path(patch(column, row + deep / 2 - 0.28 * size, wide, 0.56 * size, height), lighter(ribbon, 0.2)) +
    group(iconArt('ribbon', ribbon).body, { x: x - 46 * size, y: y - 62 * size, scale: 0.92 * size })
  );
}

/** A part of the room that isn't fitted out yet: the furniture has come, and the painters are still at work. */
export function closedArea(): Art {
  const [columns, rows] = [20, 19];
  const thing = (name: WareName, column: number, row: number, scale: number, tint: string): string =>
    ware(name, tint, at(column, row), scale);
  const [lx, ly] = at(3.2, 10.4);
  const ladder =
    tube(
      `M${lx - 34} ${ly}L${lx} ${ly - 190}L${lx + 46} ${ly + 14}M${lx - 2} ${ly + 18}L${lx + 26} ${ly - 184}`,
      '#d99a62',
      8,
    ) +
    line(
      many(5, (i) => `M${lx - 26 + i * 6} ${ly - 24 - i * 32}l${30 - i} 14`),
      '#b9703c',
      8,
    );
  return art(
    ((columns + rows) * 32) / 2,
    ((columns + rows) * 16 + 120) / 2,
    group(
      group(
        path(patch(0, 0, columns, rows), '#fff3e2b8', `${stroke('#e8a860', 8)} stroke-dasharray="34 22"`) +
          path(patch(0.8, 0.8, columns - 1.6, rows - 1.6), 'none', stroke('#ffffff90', 4)) +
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
