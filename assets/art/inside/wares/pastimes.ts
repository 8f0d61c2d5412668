import { iconArt } from '../../icons';
import {
  cream,
  gold,
  shadedCircle,
  shadedEllipse,
  shadedLine,
  shadedPath,
  shadedRect,
  shine,
  wood,
} from '../../solids';
import { circle, drawEach, glow, group, line, path, stroke, verticalGradient } from '../../svg';
import { flower, iconWare, porcelainColour, type Ware } from './parts';

const cobalt = '#4a7fd0';

const scroll = (x: number, y: number, tint: string): string =>
  shadedRect(x - 42, y - 22, 84, 22, 9, cream) +
  shadedRect(x - 10, y - 22, 20, 22, 3, tint) +
  shadedRect(x - 50, y - 17, 10, 12, 3, wood) +
  shadedRect(x + 40, y - 17, 10, 12, 3, wood);

/** Board with an unfinished game, lying flat. */
const chess: Ware = () => {
  const reach = [-44, -22, 0, 22, 44];
  const cross = (i: number, j: number): readonly [number, number] => [i - j, (i + j) / 2 - 8];
  const stones = [
    [-22, -22],
    [0, -22],
    [-22, 0],
    [22, 0],
    [0, 22],
    [22, 22],
    [-44, 22],
  ] as const;
  return (
    shadedPath('M0 -64L112 -8V4L0 60L-112 4V-8Z', '#d09858') +
    path('M0 -62L108 -8L0 46L-108 -8Z', verticalGradient('#ffe6b4', '#f6c684'), stroke('#a8743c', 2)) +
    line(
      drawEach(
        reach,
        (i) =>
          `M${cross(i, -44).join(' ')}L${cross(i, 44).join(' ')}M${cross(-44, i).join(' ')}L${cross(44, i).join(' ')}`,
      ),
      '#a8743c',
      2,
    ) +
    drawEach(stones, ([i, j], n) => {
      const [x, y] = cross(i, j);
      return shadedEllipse(x, y - 3, 12, 8, n % 2 ? '#fff6e8' : '#6a5080');
    })
  );
};

/** Goods in shops: books, painting tools, porcelain, toys, parasols and lanterns. */
export const pastimes = {
  books: (tint) =>
    drawEach(
      [
        [-37, 76, tint],
        [-18, 66, '#f5b04c'],
        [0, 80, '#5fb6a4'],
        [19, 70, '#e8707a'],
        [37, 78, '#a98be6'],
      ] as const,
      ([x, high, dye]) =>
        shadedRect(x - 9, -high, 19, high, 4, dye) +
        line(`M${x - 5} ${16 - high}H${x + 6}M${x - 5} -14H${x + 6}`, '#ffe9b0', 3),
    ),
  album: iconWare('book', '#e8707a'),
  scrolls: (tint) =>
    scroll(0, 0, tint) + scroll(-2, -22, '#f5b04c') + group(scroll(0, 0, '#e8707a'), { y: -44, scale: 0.92 }),
  brushes: (tint) =>
    drawEach([-15, 0, 15], (x, i) =>
      group(
        shadedRect(-3.6, -62, 7.2, 62, 3, ['#c98a5a', '#e0574c', '#8a5a9c'][i]!) +
          shadedPath('M-6 -62Q-8 -76 0 -88Q8 -76 6 -62Z', '#5a4a66', 20),
        { x: x * 0.6, y: -16, turn: x },
      ),
    ) +
    shadedPath('M-24 -46H24V-8Q24 0 16 0H-16Q-24 0 -24 -8Z', porcelainColour) +
    line('M-17 -14Q-9 -26 0 -16T17 -20', tint, 4),
  easel: (tint) =>
    shadedLine('M-24 -2L-8 -88M24 -2L8 -88', wood, 6) +
    shadedRect(-36, -84, 72, 62, 5, cream) +
    path('M-29 -30L-9 -58L5 -42L14 -52L29 -30Z', '#8fb8cc') +
    circle(17, -68, 7, '#f47a78') +
    line('M-28 -74Q-18 -82 -8 -74', tint, 4),
  chess,
  vessel: () =>
    shadedPath('M-12 -92H12L10 -74Q42 -62 36 -30Q32 0 0 0Q-32 0 -36 -30Q-42 -62 -10 -74Z', porcelainColour) +
    flower(0, -36, 17, '#7fb0ec') +
    line('M-33 -56Q0 -66 33 -56M-28 -12Q0 -4 28 -12M-11 -78H11', cobalt, 4) +
    shine('M-25 -44Q-28 -34 -25 -24', 4),
  plates: () =>
    shadedRect(-22, -8, 44, 8, 4, wood) +
    shadedCircle(0, -46, 40, porcelainColour) +
    circle(0, -46, 28, 'none', stroke(cobalt, 3.4)) +
    flower(0, -46, 17, '#7fb0ec'),
  bowls: () =>
    drawEach([0, 20, 40], (up) =>
      group(shadedPath('M-34 -32H34Q30 0 12 0H-12Q-30 0 -34 -32Z', porcelainColour) + line('M-29 -18H29', cobalt, 4), {
        y: -up,
      }),
    ),
  kitten: () =>
    shadedPath('M-28 -34Q-34 0 -14 0H14Q34 0 28 -34Z', '#f9bc80') +
    group(iconArt('pet').body, { x: -37, y: -92, scale: 0.74 }) +
    shadedLine('M-20 -26Q0 -17 20 -26', '#f4586a', 6) +
    shadedCircle(0, -18, 6, gold),
  pinwheel: () =>
    shadedLine('M0 0V-56', wood, 5) +
    drawEach(['#f47a78', '#f5c04c', '#5cc4a0', '#7cb0ee'], (dye, i) =>
      group(shadedPath('M0 0Q-6 -36 20 -36Q26 -16 0 0Z', dye, 30), { y: -56, turn: i * 90 }),
    ) +
    shadedCircle(0, -56, 6, gold),
  drum: () =>
    shadedPath('M-36 -50V-14Q0 8 36 -14V-50Z', '#e8575a') +
    shadedEllipse(0, -50, 36, 14, cream) +
    line('M-32 -34L-18 -8L0 -32L18 -8L32 -34', '#ffd870', 4) +
    shadedLine('M-20 -84L2 -54M30 -86L10 -55', wood, 4.6),
  parasol: (tint) =>
    shadedLine('M0 -4V-50', wood, 5) +
    shadedPath(
      'M-46 -42Q-40 -86 0 -88Q40 -86 46 -42Q34 -50 23 -42Q12 -50 0 -42Q-12 -50 -23 -42Q-34 -50 -46 -42Z',
      tint,
    ) +
    line('M0 -86Q-18 -72 -23 -44M0 -86Q18 -72 23 -44M0 -86V-44', '#ffffff90', 2.6) +
    flower(-21, -62, 8, '#fff0f2') +
    flower(18, -66, 8, '#fff0f2') +
    shadedCircle(0, -90, 5, gold),
  furled: () =>
    drawEach(['#7cb0ee', '#f47a98', '#f5c04c'], (dye, i) =>
      group(shadedPath('M0 6Q-13 -30 -7 -62H7Q13 -30 0 6Z', dye, 26) + shadedLine('M0 -62V-74', wood, 5), {
        x: (i - 1) * 14,
        y: -16,
        turn: (i - 1) * 13,
      }),
    ) +
    shadedPath('M-32 -34H32L27 0H-27Z', porcelainColour) +
    line('M-27 -17H27', cobalt, 4),
  lantern: iconWare('lantern', '#f0564e'),
  lotusLamp: () =>
    circle(0, -50, 46, glow('#fff0a0c0', '#fff0a000')) +
    shadedPath('M-9 -30Q-11 -66 0 -78Q11 -66 9 -30Z', '#ffd460', 24) +
    drawEach([-62, 62, -34, 34], (turn) =>
      group(shadedPath('M0 0Q-17 -26 0 -56Q17 -26 0 0Z', '#f79bb4', 34), { y: -12, turn }),
    ) +
    shadedEllipse(0, -9, 38, 9, '#7cc48f'),
  gift: iconWare('gift'),
} satisfies Record<string, Ware>;
