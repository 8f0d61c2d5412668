import { blossom } from '../ornaments';
import { tree } from '../scenes/nature';
import {
  type Art,
  circle,
  drawEach,
  drawMany,
  ellipse,
  group,
  line,
  path,
  rect,
  stroke,
  verticalGradient,
} from '../svg';
import { floorPatch, isoPoint, polygonPath } from './iso';
import { SHOP_MAP_SIZE, shopMap } from './map';

const paving = (column: number, row: number, columns: number, rows: number): string => {
  const stones = drawMany(Math.ceil(Math.max(columns, rows) / 2), (i) =>
    columns > rows
      ? polygonPath(isoPoint(column + i * 2, row), isoPoint(column + i * 2, row + rows))
      : polygonPath(isoPoint(column, row + i * 2), isoPoint(column + columns, row + i * 2)),
  );
  return (
    path(floorPatch(column, row, columns, rows), verticalGradient('#f0d6b8', '#e6c4a2'), stroke('#cfa888', 8)) +
    line(stones, '#d4ae8c', 4)
  );
};

const lantern = ([x, y]: readonly [number, number]): string =>
  group(
    ellipse(0, 0, 26, 9, '#4a274030') +
      line('M0 0V-150', '#8a5650', 10) +
      circle(0, -150, 70, '#fff0b038') +
      rect(-22, -186, 44, 52, 16, verticalGradient('#ffd98c', '#f47a6a'), stroke('#a5504a', 3)) +
      line('M0 -134V-116', '#f6c85f', 5),
    { x, y },
  );

const bush = ([x, y]: readonly [number, number], size: number, bloom: string): string =>
  group(
    ellipse(0, 2, 52, 12, '#4a274028') +
      drawEach(
        [
          [-28, -18, 24],
          [28, -18, 24],
          [0, -30, 32],
        ],
        ([bx = 0, by = 0, r = 0]) => circle(bx, by, r, verticalGradient('#a9dd9a', '#6cb87c')),
      ) +
      drawEach(
        [
          [-30, -24],
          [-6, -44],
          [12, -22],
          [32, -26],
        ],
        ([bx = 0, by = 0]) => blossom(bx, by, 9, bloom),
      ),
    { x, y, scale: size },
  );

/** Rows of tulips with a stone border. */
const flowerBed = (column: number, row: number, columns: number, rows: number, tints: readonly string[]): string =>
  path(floorPatch(column, row, columns, rows), '#c99a72', stroke('#fff0d8', 12)) +
  path(floorPatch(column, row, columns, rows), 'none', `${stroke('#d8b494', 12)} stroke-dasharray="3 30"`) +
  drawMany(rows * columns, (i) => {
    const [x, y] = isoPoint(column + 0.5 + (i % columns), row + 0.5 + Math.floor(i / columns));
    return (
      line(`M${x} ${y}V${y - 26}M${x} ${y - 4}l-9 -12M${x} ${y - 4}l9 -12`, '#5fa870', 5) +
      path(
        `M${x - 10} ${y - 44}l5 5l5 -8l5 8l5 -5Q${x + 13} ${y - 22} ${x} ${y - 22}Q${x - 13} ${y - 22} ${x - 10} ${y - 44}Z`,
        tints[i % tints.length]!,
      )
    );
  });

const pond = (x: number, y: number): string =>
  group(
    ellipse(0, 6, 216, 92, '#e2cfae') +
      ellipse(0, 0, 196, 80, verticalGradient('#bfe6f2', '#84c6de')) +
      line('M-120 -22h54M-10 -44h64M40 34h70M-90 40h44', '#ffffffa0', 6) +
      drawEach(
        [
          [-104, 6, 1],
          [-46, 28, 0.8],
          [86, -16, 1],
        ],
        ([lx = 0, ly = 0, size = 1]) =>
          group(
            ellipse(0, 0, 36, 15, '#74bd86') +
              drawEach([-58, 58, -28, 28, 0], (turn) =>
                group(path('M0 0Q-10 -16 0 -36Q10 -16 0 0Z', turn ? '#f9a5b6' : '#ffd3de'), { y: -2, turn }),
              ),
            { x: lx, y: ly, scale: size },
          ),
      ),
    { x, y },
  );

/** Surroundings of every shop: streets past the door and along the side, trees behind them, and a garden in front. */
export function shopStreet(): Art {
  // Sorted by y, so that nearer trees cover those behind.
  const trees = Array.from({ length: 60 }, (_, i) => {
    const along = 2 + (i >> 1) * 1.9 + ((i * 7) % 5) * 0.3;
    const beyond = -6.5 - ((i * 11) % 7) * 0.9;
    const [x, y] = i % 2 ? isoPoint(along + 6, beyond) : isoPoint(beyond - 1.5, along + 6);
    return { x, y, i };
  }).sort((a, b) => a.y - b.y);
  const blooms = ['#f9a5b6', '#fff3dc', '#ffd98c'] as const;
  const garden = drawMany(150, (i) => {
    const side = i % 2 ? 1 : -1;
    const x = side * (260 + ((i * 97) % 1440));
    const y = 1716 - ((i * 61) % Math.max(50, Math.floor((Math.abs(x) - 240) * 0.44)));
    return i % 3
      ? line(`M${x} ${y}l-7 -16M${x + 4} ${y}v-20M${x + 8} ${y}l8 -15`, '#84c284', 4)
      : blossom(x, y, 12 + (i % 4) * 3, blooms[(i / 3) % 3]!);
  });
  return shopMap(
    rect(
      -SHOP_MAP_SIZE.width / 2,
      0,
      SHOP_MAP_SIZE.width,
      SHOP_MAP_SIZE.height,
      0,
      verticalGradient('#bfe3a6', '#a9d694'),
    ) +
      paving(-30, -5, 110, 17) +
      paving(-7, 12, 11, 80) +
      paving(49, 12, 4, 80) +
      garden +
      drawEach(trees, ({ x, y, i }) =>
        tree(x, y, 0.95 + (i % 3) * 0.22, i % 4 ? '#86c58a' : '#9ccf86', i % 3 ? '#f9b3c2' : '#fff0d4'),
      ) +
      drawEach(
        [isoPoint(10, -4.4), isoPoint(24, -4.4), isoPoint(38, -4.4), isoPoint(-6.4, 20), isoPoint(-6.4, 36)],
        lantern,
      ) +
      drawMany(17, (i) => bush(isoPoint(6 + i * 2.5, 55.4), 0.9, blooms[i % 3]!)) +
      drawMany(15, (i) => bush(isoPoint(54.6, 14 + i * 2.6), 0.9, blooms[(i + 1) % 3]!)) +
      flowerBed(8, 58, 7, 4, ['#f47a88', '#ffd36a']) +
      flowerBed(28, 58, 8, 3, ['#f9a5b6', '#fff6ea', '#c4a4f4']) +
      flowerBed(58, 20, 4, 8, ['#ffd36a', '#f47a88', '#fff6ea']) +
      flowerBed(57, 40, 3, 7, ['#c4a4f4', '#f9a5b6']) +
      pond(-1330, 1520) +
      drawEach([isoPoint(22, 62), isoPoint(63, 33), isoPoint(70, 30.5), isoPoint(66, 26)], ([x, y]) =>
        tree(x, y, 1.5, '#86c58a', '#f9b3c2'),
      ),
  );
}
