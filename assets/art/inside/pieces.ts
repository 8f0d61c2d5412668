import { type IconName, iconArt } from '../icons';
import { awningCloth, blossom } from '../ornaments';
import { trades } from '../scenes/rooms';
import { type ShopName, shopNames } from '../shops';
import {
  type Art,
  art,
  circle,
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
import { at, block, flat, patch, standing, upright } from './iso';

/** What a piece is made of and what lies on it. */
interface Make {
  readonly wood: string;
  readonly cloth: string;
  readonly trim: string;
  /** 1 = plain, up to 5. */
  readonly fineness: number;
  readonly goods: readonly IconName[];
  readonly busy: boolean;
}

const woods = ['#deb083', '#cf925f', '#b86f55', '#a95a5c', '#8f5a86'] as const;

const icon = (name: IconName | undefined, x: number, y: number, scale: number): string =>
  group(iconArt(name ?? 'gift').body, { x: x - 50 * scale, y: y - 100 * scale, scale });

/** Goods in a row along the rows of the floor, so high above it. */
const along = ({ goods }: Make, column: number, rows: number, height: number, scale: number): string => {
  const count = Math.max(2, Math.floor((rows * 32) / (scale * 110)));
  return many(count, (i) => {
    const [x, y] = at(column, ((i + 0.5) * rows) / count, height);
    return icon(goods[i % goods.length], x, y + 8, scale);
  });
};

/** Carving: nothing on plain pieces, more and more on fine ones. */
const carving = ({ fineness, trim }: Make, width: number, height: number): string => {
  if (fineness < 2) return '';
  const frame = rect(7, 7, width - 14, height - 14, 5, 'none', stroke(trim, 2.5));
  const flowers = Math.max(1, Math.floor(width / 52));
  const size = Math.min(13, height * 0.26);
  const blossoms = many(flowers, (i) =>
    blossom(((i + 0.5) * width) / flowers, height / 2, size, fineness > 3 ? '#ffe3a0' : trim),
  );
  return frame + (fineness > 2 ? blossoms : '');
};

/** The front of a counter: panels, and a valance like that over the shop's door. */
const front = (make: Make, width: number, height: number): string => {
  const { wood, cloth } = make;
  const count = Math.max(1, Math.round(width / 50));
  const wide = (width - 6) / count;
  const panels = many(count, (i) =>
    rect(7 + i * wide, 19, wide - 8, height - 27, 4, lighter(wood, 0.3), stroke(darker(wood, 0.22), 2)),
  );
  return (
    (make.fineness < 3 ? panels : carving(make, width, height)) +
    awningCloth(width, 13, Math.round(width / 16), cloth, '#fffaf0')
  );
};

const legs = (columns: number, rows: number, height: number, tint: string): string =>
  each(
    [
      [0.15, 0.15],
      [columns - 0.15, 0.15],
      [0.15, rows - 0.15],
      [columns - 0.15, rows - 0.15],
    ],
    ([column = 0, row = 0]) => {
      const [x, y] = at(column, row);
      return line(`M${x} ${y}V${y - height}`, darker(tint, 0.4), 9) + line(`M${x} ${y}V${y - height}`, tint, 5);
    },
  );

const counter = (make: Make): Art => {
  const { wood, cloth } = make;
  const [columns, rows, high] = [1.7, 4.6, 58];
  return standing(
    columns,
    rows,
    high + 56,
    block({ columns, rows, height: high, tint: wood }) +
      upright(front(make, rows * 32, high), at(columns, rows, high), 'up') +
      upright(front(make, columns * 32, high), at(0, rows, high), 'down') +
      block({
        column: -0.12,
        row: -0.12,
        columns: columns + 0.24,
        rows: rows + 0.24,
        base: high,
        height: 8,
        tint: cloth,
        top: '#fff3dc',
      }) +
      along(make, 0.8, rows, high + 8, 0.5),
  );
};

const desk = (make: Make): Art => {
  const { wood, cloth } = make;
  const [columns, rows, high] = [1.5, 3.2, 48];
  return standing(
    columns,
    rows,
    high + 52,
    legs(columns, rows, high, wood) +
      block({ columns, rows, base: high - 14, height: 14, tint: wood }) +
      path(patch(0.2, 0.5, columns - 0.4, rows - 1, high), lighter(cloth, 0.3), stroke(cloth, 2)) +
      along(make, 0.7, rows, high, 0.46),
  );
};

const tea = (x: number, y: number, busy: boolean): string =>
  icon('tea', x, y + 10, 0.5) + (busy ? icon('cake', x + 26, y + 14, 0.34) + icon('cake', x - 28, y + 12, 0.34) : '');

const table = (make: Make): Art => {
  const { wood, cloth, busy } = make;
  const [size, high] = [1.9, 42];
  const [x, y] = at(size / 2, size / 2, high);
  return standing(
    size,
    size,
    high + 46,
    legs(size, size, high, wood) +
      block({ columns: size, rows: size, base: high - 10, height: 10, tint: wood }) +
      path(patch(0.35, 0.35, size - 0.7, size - 0.7, high), lighter(cloth, 0.35), stroke(cloth, 2)) +
      tea(x, y, busy),
  );
};

const round = (make: Make): Art => {
  const { wood, cloth, trim, busy } = make;
  const [size, high] = [3.4, 44];
  const [x, floor] = at(size / 2, size / 2);
  const y = floor - high;
  return standing(
    size,
    size,
    high + 44,
    rect(x - 12, y, 24, high, 6, darker(wood, 0.2)) +
      ellipse(x, floor, 40, 18, wood, stroke(darker(wood, 0.4), 2)) +
      path(
        `M${x - 92} ${y}Q${x - 96} ${y + 26} ${x - 84} ${y + 34}Q${x} ${y + 70} ${x + 84} ${y + 34}Q${x + 96} ${y + 26} ${x + 92} ${y}Z`,
        vertical(lighter(cloth, 0.2), cloth),
        stroke(darker(cloth, 0.35), 2),
      ) +
      ellipse(x, y, 92, 44, lighter(cloth, 0.62), stroke(darker(cloth, 0.3), 2)) +
      ellipse(x, y, 78, 36, 'none', stroke(trim, 2.5)) +
      tea(x, y, busy) +
      icon('cake', x - 48, y + 16, 0.4) +
      icon('fruit', x + 50, y + 16, 0.4),
  );
};

const bench = ({ wood, cloth, trim, fineness }: Make): Art => {
  const [columns, rows, high] = [1.3, 4.6, 24];
  return standing(
    columns,
    rows,
    high + 46,
    block({ column: 0, columns: 0.25, rows, height: high + 36, tint: wood }) +
      block({ column: 0.25, columns: columns - 0.25, rows, height: high - 8, tint: wood }) +
      many(3, (i) =>
        block({
          column: 0.3,
          row: 0.1 + i * 1.5,
          columns: 0.95,
          rows: 1.4,
          base: high - 8,
          height: 8,
          tint: i % 2 && fineness > 2 ? trim : cloth,
        }),
      ),
  );
};

const stool = ({ wood, cloth }: Make): Art =>
  standing(
    0.85,
    0.85,
    24,
    legs(0.85, 0.85, 16, wood) + block({ columns: 0.85, rows: 0.85, base: 14, height: 8, tint: wood, top: cloth }),
  );

/** Dresses on a rail. */
const rack = (make: Make): Art => {
  const { wood, trim, fineness } = make;
  const [columns, rows, high] = [1, 4, 132];
  const post = (row: number): string => {
    const [x, y] = at(0.5, row);
    return (
      line(`M${x} ${y}V${y - high}`, darker(wood, 0.45), 11) +
      line(`M${x} ${y}V${y - high}`, wood, 7) +
      circle(x, y - high, 8, trim, stroke(darker(wood, 0.4), 2))
    );
  };
  const [from, to] = [at(0.5, 0.2, high - 12), at(0.5, rows - 0.2, high - 12)];
  const tints = ['#f47a78', '#5fb6a4', '#a98be6', '#f5b04c', '#5a93d8', '#f79bb4'];
  const count = fineness > 2 ? 5 : 4;
  const clothes = many(count, (i) => {
    const [x, y] = at(0.5, 0.7 + (i * (rows - 1.4)) / (count - 1), high - 16);
    return group(iconArt('dress', tints[(i + fineness) % tints.length]!).body, { x: x - 34, y: y - 4, scale: 0.7 });
  });
  return standing(
    columns,
    rows,
    high + 10,
    block({ columns, rows, height: 10, tint: wood }) +
      post(0.2) +
      line(flat(from, to), darker(wood, 0.4), 9) +
      line(flat(from, to), lighter(wood, 0.3), 4) +
      clothes +
      post(rows - 0.2),
  );
};

/** Open shelves; their front looks to the lower right. */
const shelf = (make: Make): Art => {
  const { wood, cloth, goods, trim, fineness } = make;
  const [columns, rows, high] = [1.1, 3.8, 156];
  const width = rows * 32;
  const boards = many(3, (row) => {
    const top = 12 + row * 48;
    return (
      rect(8, top, width - 16, 42, 3, vertical('#6b3f4a', '#a87462')) +
      many(3, (i) => icon(goods[(i + row) % goods.length], 28 + i * 33, top + 43, 0.37))
    );
  });
  return standing(
    columns,
    rows,
    high + 18,
    block({ columns, rows, height: high, tint: wood }) +
      upright(
        boards + (fineness > 2 ? rect(3, 4, width - 6, high - 8, 4, 'none', stroke(trim, 2.5)) : ''),
        at(columns, rows, high),
        'up',
      ) +
      block({
        column: -0.1,
        row: -0.1,
        columns: columns + 0.2,
        rows: rows + 0.2,
        base: high,
        height: 8,
        tint: fineness > 3 ? trim : cloth,
      }),
  );
};

/** A cabin behind curtains. */
const booth = ({ wood, cloth, trim, busy, fineness }: Make): Art => {
  const [size, high] = [2.9, 150];
  const width = size * 32;
  const gap = busy ? 0 : 14;
  const curtain = (x: number, wide: number): string =>
    rect(x, 6, wide, high - 10, 6, vertical(lighter(cloth, 0.3), cloth), stroke(darker(cloth, 0.35), 2)) +
    each([0.3, 0.6], (part) => line(`M${x + wide * part} 12V${high - 12}`, fade(darker(cloth, 0.4), 0.4), 3));
  const curtains =
    rect(0, 0, width, high, 0, '#6b3f4a') +
    curtain(3, width / 2 - 3 - gap) +
    curtain(width / 2 + gap, width / 2 - 3 - gap);
  return standing(
    size,
    size,
    high + 26,
    block({ columns: size, rows: size, height: high, tint: wood }) +
      upright(curtains + group(awningCloth(width, 22, 5, cloth, '#fffaf0')), at(size, size, high), 'up') +
      upright(
        rect(8, 10, width - 16, high - 24, 5, mix(wood, '#fff3dc', 0.35), stroke(trim, 2.5)) +
          blossom(width / 2, high / 2, 20, fineness > 2 ? '#ffe3a0' : lighter(wood, 0.5)),
        at(0, size, high),
        'down',
      ) +
      block({
        column: -0.12,
        row: -0.12,
        columns: size + 0.24,
        rows: size + 0.24,
        base: high,
        height: 10,
        tint: cloth,
        top: fineness > 2 ? trim : cloth,
      }),
  );
};

/** A folding screen with a painting. */
const screen = (make: Make): Art => {
  const { wood, trim } = make;
  const [columns, rows, high] = [0.5, 4, 128];
  return standing(
    columns,
    rows,
    high,
    block({ columns, rows, height: high, tint: wood }) +
      upright(
        each(
          [0, 1, 2, 3],
          (i) =>
            rect(4 + i * 32, 8, 24, high - 18, 3, vertical('#fffaf0', '#ffe6cf'), stroke(trim, 2)) +
            blossom(16 + i * 32, 34 + (i % 2) * 34, 9, '#f49aa8'),
        ),
        at(columns, rows, high),
        'up',
      ),
  );
};

const plant = ({ fineness }: Make): Art => {
  const leaves = many(9, (i) =>
    group(path('M0 0Q-20 -46 0 -100Q20 -46 0 0Z', vertical('#9ad898', '#4f9a66'), stroke('#3f8058', 2)), {
      y: -44,
      turn: (i - 4) * 19,
    }),
  );
  const flowers = each([-34, 0, 36], (x, i) => blossom(x, -104 - (i % 2) * 26, 12, '#f9a5b6'));
  return art(
    128,
    190,
    group(
      ellipse(0, 0, 46, 18, '#4a274030') +
        leaves +
        (fineness > 1 ? flowers : '') +
        path('M-30 -50H30L22 0Q0 10 -22 0Z', vertical('#ffb9a8', '#e0706c'), stroke('#b9474c', 2.5)),
      { x: 64, y: 162 },
    ),
  );
};

/** Lies flat, in a diamond, with blossoms woven in. */
const rug = ({ cloth, trim }: Make): Art => {
  const [columns, rows] = [7, 6];
  const woven = (column: number, row: number, size: number, tint: string, heart: string): string => {
    const [x, y] = at(column, row);
    return `<g transform="translate(${x} ${y}) scale(1 0.5)">${blossom(0, 0, size, tint, heart)}</g>`;
  };
  const corners = each([0.9, columns - 0.9], (column) =>
    each([0.9, rows - 0.9], (row) => woven(column, row, 15, '#fff6e4', trim)),
  );
  return art(
    (columns + rows) * 32,
    (columns + rows) * 16,
    group(
      path(patch(0, 0, columns, rows), cloth, stroke(darker(cloth, 0.25), 4)) +
        path(patch(0.3, 0.3, columns - 0.6, rows - 0.6), 'none', `${stroke('#fff3dc', 3)} stroke-dasharray="9 7"`) +
        path(patch(1.5, 1.5, columns - 3, rows - 3), lighter(cloth, 0.5), stroke(trim, 4)) +
        corners +
        woven(columns / 2, rows / 2, 62, lighter(cloth, 0.12), '#fff6e4') +
        woven(columns / 2, rows / 2, 44, '#fff6e4', trim),
      { x: rows * 32 },
    ),
  );
};

const forms: Readonly<Record<string, (make: Make) => Art>> = {
  counter,
  desk,
  table,
  round,
  bench,
  stool,
  rack,
  shelf,
  booth,
  screen,
  plant,
  rug,
};

/** "shelf-2-teahouse": a form, how fine it is, and the shop that it is for; "-turned" mirrored, "-busy" in use. */
export function furniture(name: string): Art {
  const [form = '', fineness = '1', shop = '', ...more] = name.split('-');
  const [tint, , ...goods] = trades[shopNames.includes(shop as ShopName) ? (shop as ShopName) : 'emporium'];
  const fine = Math.min(Math.max(Number(fineness) || 1, 1), woods.length);
  const piece = (forms[form] ?? desk)({
    wood: mix(woods[fine - 1]!, tint, fine > 2 ? 0.22 : 0.08),
    cloth: tint,
    trim: fine > 2 ? '#f3c765' : '#fff0d4',
    fineness: fine,
    goods,
    busy: more.includes('busy'),
  });
  return more.includes('turned')
    ? art(piece.width, piece.height, group(piece.body, { x: piece.width, flip: true }))
    : piece;
}
