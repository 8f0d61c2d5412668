import { type IconName, iconArt } from '../icons';
import { svgText } from '../lettering';
import { nightOnly } from '../light';
import { blossom, giltEdge, giltFill } from '../ornaments';
import { shadedEllipse, shadedLine, shadedPath, shadedRect } from '../solids';
import {
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  horizontalGradient,
  lighter,
  line,
  path,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { hills } from './nature';
import { willow } from './plants';

// Furniture for pictures of shops. Place typical pieces at the sides, since people cover the middle.

const edge = (tint: string): string => stroke(darker(tint, 0.42), 3);

/** Dress, 180 x 270, with its neck at 0, 0. */
const gown = (tint: string, trim = '#fff6e8'): string =>
  path(
    'M-24 0Q0 16 24 0L34 32L22 70Q66 150 86 252Q0 282 -86 252Q-66 150 -22 70L-34 32Z',
    horizontalGradient(lighter(tint, 0.45), tint, darker(tint, 0.12)),
    edge(tint),
  ) +
  line('M-6 90Q-26 170 -34 250M8 90Q22 170 32 254', withAlpha(darker(tint, 0.5), 0.3), 4) +
  line('M-82 236Q0 266 82 236', trim, 8) +
  line('M-22 70Q0 80 22 70', trim, 9) +
  blossom(0, 76, 13, trim);

/** Mannequin in a dress. `x`, `y` is the middle of its foot. */
export const mannequin = (x: number, y: number, tint: string): string =>
  group(
    ellipse(0, 0, 74, 12, '#4a274038') +
      shadedLine('M0 -150V-8M-42 0L0 -18L42 0', '#c98a5a', 8) +
      group(circle(0, -12, 13, '#f3dcc0', edge('#c98a5a')) + gown(tint), { y: -350 }),
    { x, y },
  );

/** Clothes rail, 390 high. `x`, `y` is its upper left corner. */
export const clothesRail = (x: number, y: number, width: number, tints: readonly string[]): string =>
  group(
    ellipse(width / 2, 392, width * 0.58, 14, '#4a274038') +
      shadedLine(`M0 388V0H${width}V388M-28 390H28M${width - 28} 390H${width + 28}`, '#e9ae62', 9) +
      drawEach(tints, (tint, i) =>
        group(line('M0 -30Q-12 -44 0 -50Q14 -50 10 -62M-26 0L0 -30L26 0', '#b9785a', 5) + gown(tint), {
          x: 52 + (i * (width - 104)) / (tints.length - 1),
          y: 64,
        }),
      ),
    { x, y },
  );

export const hatBoxes = (x: number, y: number, tints: readonly string[]): string =>
  drawEach(tints, (tint, i) =>
    group(
      shadedRect(-58 + i * 8, -60, 116 - i * 16, 60, 8, tint) +
        shadedRect(-63 + i * 8, -70, 126 - i * 16, 20, 8, lighter(tint, 0.3)) +
        rect(-8, -50, 16, 50, 0, '#fff6e8'),
      { x, y: y - i * 68 },
    ),
  ) + blossom(x, y - tints.length * 68 - 4, 20, '#fff6e8');

/** Bookcase, 210 wide, with `rows` shelves. */
export function bookcase(x: number, y: number, rows: number, seed: string): string {
  const roll = seededRandom(seed);
  return (
    shadedRect(x, y, 210, rows * 126 + 30, 14, '#c98a62') +
    drawMany(rows, (row) => {
      let books = '';
      for (let at = 20; at < 176; ) {
        const [thick, high] = [roll.between(12, 24), roll.between(66, 92)];
        const tint = roll.pick(['#f2807a', '#fbc46a', '#62b79c', '#a48be0', '#6fa8dc', '#f6e3cc']);
        books += rect(
          x + at,
          y + 118 + row * 126 - high,
          thick,
          high,
          2,
          horizontalGradient(lighter(tint, 0.3), darker(tint, 0.1)),
        );
        at += thick + 2;
      }
      return (
        rect(x + 14, y + 18 + row * 126, 182, 100, 4, verticalGradient('#7a4a4a', '#a8705a')) +
        books +
        shadedRect(x + 8, y + 116 + row * 126, 194, 12, 4, '#e9b48a')
      );
    })
  );
}

/** Ladder that leans to the right. `x`, `y` is its left foot. */
export const ladder = (x: number, y: number, height: number): string =>
  shadedLine(`M${x} ${y}L${x + 70} ${y - height}M${x + 78} ${y}L${x + 132} ${y - height}`, '#f0c080', 11) +
  drawMany(8, (i) => {
    const way = (i + 0.6) / 8;
    return shadedLine(`M${x + 70 * way} ${y - height * way}H${x + 78 + 54 * way}`, '#f0c080', 8);
  });

/** Pile of books. `x`, `y` is the middle of its lower edge. */
export const bookPile = (x: number, y: number): string =>
  ellipse(x, y + 2, 84, 11, '#4a274038') +
  drawEach(['#6fa8dc', '#f2807a', '#fbc46a', '#62b79c'], (tint, i) =>
    shadedRect(x - 70 + (i % 2) * 12, y - 26 - i * 25, 132 - i * 6, 26, 6, tint),
  );

/** Shelves with labelled tea jars, 216 wide. */
export function teaShelves(x: number, y: number, rows: number): string {
  const kinds = [...'梅兰菊桂莲茉松雪云露雾春'];
  return (
    shadedRect(x, y, 216, rows * 142 + 26, 12, '#b9805a') +
    drawMany(rows, (row) => {
      const top = y + 20 + row * 142;
      return (
        rect(x + 14, top, 188, 118, 4, verticalGradient('#6f4a44', '#a5755c')) +
        drawMany(3, (i) => {
          const tint = ['#5fa88c', '#e9a868', '#8fb7cc', '#d98a7c'][(i + row * 2) % 4]!;
          const at = x + 48 + i * 60;
          return (
            shadedRect(at - 25, top + 42, 50, 74, 14, tint) +
            shadedRect(at - 17, top + 28, 34, 18, 6, lighter(tint, 0.35)) +
            rect(at - 15, top + 60, 30, 36, 4, '#fff8e8') +
            svgText(kinds[(row * 3 + i) % kinds.length]!, 25, at, top + 88, 'fill="#7a4a3c"')
          );
        }) +
        shadedRect(x + 6, top + 116, 204, 16, 5, '#e0ae82')
      );
    })
  );
}

/** Round lattice window with a view of a lake. `air` is drawn in front of the view, such as rain. */
export const moonWindow = (x: number, y: number, r: number, air: string): string => {
  const hole = circle(x, y, r, '#000');
  return (
    clip(
      hole,
      rect(x - r, y - r, r * 2, r * 2, 0, verticalGradient('#a9dcf0', '#fff0d6')) +
        group(hills(r * 2, 0, 90, '#a9d3b8', 'moon window'), { x: x - r, y: y + r * 0.4 }) +
        rect(x - r, y + r * 0.38, r * 2, r, 0, verticalGradient('#7cc4d6', '#b9e6e2')) +
        willow(x + r * 0.78, y + r * 0.6, 0.7, '#8acb98') +
        nightOnly(
          rect(x - r, y - r, r * 2, r * 2, 0, emissiveGradient('#2f3478d8', '#5a4a98b0@60', '#7c5aa090')) +
            circle(x - r * 0.34, y - r * 0.42, r * 0.46, glow('#fff3c090', '#fff3c000')) +
            circle(x - r * 0.34, y - r * 0.42, r * 0.16, emissiveGradient('#fffbe6', '#ffe6a6')),
        ) +
        air,
    ) +
    circle(x, y, r, 'none', stroke('#a8704e', 26)) +
    circle(x, y, r, 'none', stroke('#e6b07e', 17)) +
    circle(x, y, r - 16, 'none', stroke('#a8704e', 5))
  );
};

/** Paper lantern that hangs from the ceiling, with one Chinese character on it. */
export const paperLantern = (x: number, y: number, sign: string): string =>
  nightOnly(circle(x, y, 150, glow('#ffcf8a90', '#ffb86a00'))) +
  line(`M${x} 0V${y - 50}M${x} ${y + 50}v50`, '#c98a4a', 5) +
  ellipse(x, y, 58, 50, emissiveGradient('#fffbe8', '#ffd99a'), stroke('#d98a5a', 3.5)) +
  line(
    `M${x - 30} ${y - 42}Q${x - 46} ${y} ${x - 30} ${y + 42}M${x + 30} ${y - 42}Q${x + 46} ${y} ${x + 30} ${y + 42}`,
    '#e9b48a',
    2.5,
  ) +
  shadedRect(x - 28, y - 58, 56, 14, 5, '#d9705a') +
  shadedRect(x - 28, y + 44, 56, 14, 5, '#d9705a') +
  svgText(sign, 44, x, y + 16, 'fill="#b9474c"');

/** Glass case with jewellery on dark velvet. */
export const jewelleryCase = (x: number, y: number, tint: string, goods: readonly IconName[]): string =>
  shadedRect(x, y, 216, 580, 16, '#f3d9a4') +
  drawEach([0, 1, 2], (row) => {
    const top = y + 22 + row * 150;
    return (
      rect(x + 16, top, 184, 134, 8, verticalGradient(darker(tint, 0.5), darker(tint, 0.1)), stroke('#c99448', 3)) +
      ellipse(x + 108, top + 60, 92, 66, glow('#fff3c8b0', '#fff3c800')) +
      drawEach([0, 1], (i) => {
        const cx = x + 62 + i * 92;
        return (
          path(
            `M${cx - 34} ${top + 130}Q${cx - 30} ${top + 92} ${cx} ${top + 90}Q${cx + 30} ${top + 92} ${cx + 34} ${top + 130}Z`,
            '#fff6ee',
          ) + group(iconArt(goods[(row + i) % goods.length]!).body, { x: cx - 40, y: top + 24, scale: 0.8 })
        );
      }) +
      path(`M${x + 30} ${top + 120}L${x + 92} ${top + 6}H${x + 116}L${x + 54} ${top + 120}Z`, '#ffffff30')
    );
  }) +
  shadedRect(x + 14, y + 482, 188, 80, 8, '#e9c07e') +
  circle(x + 108, y + 522, 10, giltFill, giltEdge);

/** Low tea table with a teapot, cups and two seat cushions. */
export const teaTable = (x: number, y: number, tint: string): string =>
  group(
    ellipse(0, 96, 300, 34, '#4a274038') +
      drawEach([-1, 1], (side) => shadedEllipse(side * 252, 74, 92, 30, tint)) +
      shadedRect(-178, 10, 356, 86, 16, '#b9785a') +
      shadedRect(-214, -12, 428, 34, 14, '#f0c698') +
      shadedRect(-126, -26, 252, 20, 8, '#8a5a4c') +
      shadedPath('M-44 -36Q-60 -96 0 -100Q60 -96 44 -36Z', '#d98a6c') +
      shadedLine('M44 -76Q72 -80 78 -98M-46 -84Q-84 -84 -76 -56Q-68 -42 -48 -52', '#d98a6c', 9) +
      shadedRect(-16, -116, 32, 18, 8, '#b9605a') +
      drawEach([-104, -74, 76, 106], (at) => shadedRect(at - 13, -44, 26, 22, 7, '#fff6e8')),
    { x, y },
  );

/** Lit niche with a shop's best item on a cushion. */
export const treasureNiche = (x: number, y: number, tint: string, piece: IconName): string =>
  path(
    `M${x - 120} ${y + 150}V${y - 90}A120 120 0 0 1 ${x + 120} ${y - 90}V${y + 150}Z`,
    verticalGradient(darker(tint, 0.42), tint),
    stroke('#f0c878', 14),
  ) +
  circle(x, y, 150, glow('#fff6d0e0', '#fff3c000')) +
  group(iconArt(piece).body, { x: x - 86, y: y - 110, scale: 1.72 }) +
  shadedRect(x - 92, y + 66, 184, 46, 22, '#f7a1b5') +
  shadedRect(x - 124, y + 110, 248, 60, 8, '#fff3e0');

/** Pile of gifts. `x`, `y` is the middle of its lower edge. */
export const giftTower = (x: number, y: number, seed: string): string => {
  const roll = seededRandom(seed);
  const tints = ['#f2807a', '#62b79c', '#a48be0', '#fbc46a', '#6fa8dc', '#f7a1b5'];
  let top = y;
  return (
    ellipse(x, y + 2, 120, 14, '#4a274038') +
    drawMany(6, (i) => {
      const [width, height] = [206 - i * 18, 104 - i * 7];
      const [at, tint] = [x + roll.between(-9, 9), tints[(i + roll.between(0, 0.9)) | 0]!];
      top -= height;
      return (
        shadedRect(at - width / 2, top, width, height, 8, tint) +
        rect(at - 11, top + 2, 22, height - 4, 0, '#fff3dc') +
        shadedRect(at - width / 2 - 6, top - 2, width + 12, 24, 7, lighter(tint, 0.25))
      );
    }) +
    drawEach([-1, 1], (side) =>
      group(shadedPath('M0 0Q10 -54 58 -40Q66 -8 0 0Z', '#fbc04e'), { x, y: top, flip: side < 0 }),
    )
  );
};
