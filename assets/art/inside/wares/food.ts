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
import { circle, drawEach, drawMany, ellipse, group, lighter, line, stroke } from '../../svg';
import { flower, iconWare, porcelainColour, type Ware } from './parts';

const beads = (places: readonly (readonly [x: number, y: number])[], r: number, tints: readonly string[]): string =>
  drawEach(places, ([x, y], i) => shadedCircle(x, y, r, tints[i % tints.length]!));

const heaped = [
  [-22, -62],
  [0, -66],
  [22, -62],
  [-33, -50],
  [-11, -52],
  [11, -52],
  [33, -50],
] as const;

const basketOf =
  (...tints: string[]): Ware =>
  () =>
    beads(heaped, 13, tints) +
    shadedPath('M-44 -48H44L34 0H-34Z', '#dca266') +
    shadedLine('M-40 -30H40M-37 -14H37', '#eec08a', 4) +
    shadedLine('M-46 -48H46', '#eec08a', 8);

const jarOf =
  (...tints: string[]): Ware =>
  (cloth) =>
    shadedRect(-31, -68, 62, 68, 15, '#dff4fa') +
    beads(
      [
        [-16, -14],
        [0, -16],
        [16, -14],
        [-14, -32],
        [3, -34],
        [17, -31],
        [-6, -49],
        [11, -49],
      ],
      9.5,
      tints,
    ) +
    shine('M-22 -56V-22', 5) +
    shadedPath('M-34 -62Q-32 -84 0 -86Q32 -84 34 -62Q17 -70 0 -62Q-17 -70 -34 -62Z', cloth) +
    shadedLine('M-29 -70Q0 -76 29 -70', gold, 3.6);

const sackOf =
  (grain: string): Ware =>
  () =>
    shadedPath('M-30 -58Q-20 -88 0 -90Q20 -88 30 -58Z', grain) +
    shadedPath('M-34 -58Q-48 -24 -38 0H38Q48 -24 34 -58Q0 -48 -34 -58Z', '#f0d2a4') +
    shadedLine('M-35 -58Q0 -47 35 -58', '#fae8c8', 8);

const cakes = (y: number, count: number, size: number): string =>
  drawMany(count, (i) =>
    group(iconArt('cake', ['#f79bb4', '#a98be6', '#f5c04c'][i % 3]).body, {
      x: (i - (count - 1) / 2) * size * 0.84 - size / 2,
      y: y - size * 0.95,
      scale: size / 100,
    }),
  );

/** Goods in shops: tea, pastries, sweets, fruit and spices. */
export const food = {
  tea: iconWare('tea'),
  teapot: (tint) =>
    shadedLine('M28 -46Q54 -52 48 -28Q42 -12 26 -14', tint, 6) +
    shadedPath('M-26 -24Q-46 -28 -48 -56L-38 -60Q-36 -42 -22 -42Z', tint) +
    shadedEllipse(0, -30, 34, 30, tint) +
    shadedEllipse(0, -56, 19, 7, lighter(tint, 0.2)) +
    shadedCircle(0, -66, 6, gold) +
    flower(0, -28, 13, '#fff0f2') +
    shine('M-22 -42Q-27 -32 -24 -22', 4),
  tin: (tint) =>
    shadedRect(-28, -62, 56, 62, 8, tint) +
    shadedRect(-31, -76, 62, 18, 7, lighter(tint, 0.3)) +
    shadedRect(-18, -46, 36, 32, 5, cream) +
    group(iconArt('leaf').body, { x: -15, y: -45, scale: 0.3 }),
  cake: iconWare('cake', '#f79bb4'),
  pastries: () =>
    shadedLine('M0 -4V-40', porcelainColour, 7) +
    shadedEllipse(0, -8, 44, 10, porcelainColour) +
    cakes(-8, 3, 34) +
    shadedEllipse(0, -46, 32, 8, porcelainColour) +
    cakes(-46, 2, 32) +
    shadedCircle(0, -84, 5, gold),
  icing: (tint) =>
    shadedEllipse(0, -8, 46, 10, porcelainColour) +
    shadedRect(-36, -40, 72, 32, 9, '#fff0d8') +
    shadedRect(-24, -66, 48, 28, 9, tint) +
    drawEach([-26, -9, 9, 26], (x) => shadedCircle(x, -40, 7, tint)) +
    drawEach([-15, 0, 15], (x) => shadedCircle(x, -66, 6, porcelainColour)) +
    shadedCircle(0, -78, 9, '#f0506a'),
  dough: () =>
    shadedEllipse(0, -12, 44, 12, '#dca266') +
    shadedPath('M-34 -14Q-36 -46 0 -46Q36 -46 34 -14Q0 -4 -34 -14Z', '#ffeccb') +
    group(
      shadedRect(-30, -8, 60, 16, 8, '#e0a060') +
        shadedRect(-44, -4, 14, 8, 4, wood) +
        shadedRect(30, -4, 14, 8, 4, wood),
      {
        y: -48,
        turn: -14,
      },
    ),
  bread: () =>
    drawEach(
      [
        [-18, -6, -12],
        [18, -4, 14],
        [0, -30, 0],
      ],
      ([x = 0, y = 0, turn = 0]) =>
        group(
          shadedPath('M-32 0Q-36 -30 0 -30Q36 -30 32 0Q0 8 -32 0Z', '#eba456') +
            line('M-14 -21L-8 -9M2 -23L8 -10M17 -19L21 -8', '#fff0cc', 4),
          { x, y, turn },
        ),
    ),
  oven: (tint) =>
    shadedRect(-42, -76, 84, 76, 12, tint) +
    shadedRect(-30, -48, 60, 38, 8, '#8a4a4a') +
    ellipse(0, -22, 24, 11, '#ffc860') +
    cakes(-15, 2, 28) +
    drawEach([-20, 0, 20], (x) => circle(x, -62, 5, gold, stroke('#a8701c', 1.6))),
  sweets: jarOf('#f47a78', '#f5c04c', '#7cc4ee', '#f79bb4'),
  lollies: (tint) =>
    drawEach(
      [
        [-24, -62, '#f47a78'],
        [24, -60, '#7cc4ee'],
        [0, -76, '#f5c04c'],
      ] as const,
      ([x, y, dye]) =>
        line(`M${x * 0.4} -30L${x} ${y}`, '#fffaf0', 5) +
        shadedCircle(x, y, 17, dye) +
        line(`M${x - 8} ${y}a8 8 0 1 1 8 8a4 4 0 1 1 1 -8`, '#fffaf0', 3.4),
    ) + shadedPath('M-26 -38H26L20 0H-20Z', tint),
  candy: iconWare('candy'),
  oranges: basketOf('#f99a3c', '#fbb04c'),
  lychees: basketOf('#e8566a', '#f07a86'),
  walnuts: basketOf('#c98a5a', '#dca070'),
  dates: basketOf('#b8404c', '#d05a58'),
  raisins: jarOf('#8a5ab0', '#a878c8'),
  ginseng: jarOf('#f0d09c', '#e8b878'),
  pepper: sackOf('#e85a48'),
  turmeric: sackOf('#f8b830'),
  herbs: sackOf('#7cb860'),
} satisfies Record<string, Ware>;
