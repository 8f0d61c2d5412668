import { shopTint } from './luckyCats';
import { blossom } from './ornaments';
import { coral, gold, leaf, shadedCircle, shadedEllipse, shadedLine, shadedPath, shadedRect, steel } from './solids';
import {
  type Art,
  art,
  circle,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  path,
  stroke,
  withAlpha,
} from './svg';

const fish = (x: number, y: number, turn: number, tint: string): string =>
  group(
    shadedPath('M-26 0Q-8 -17 14 -3L26 -13Q29 0 26 13L14 3Q-8 17 -26 0Z', tint, 26) +
      ellipse(-15, -2.5, 2.3, 2.8, '#4a2c3c') +
      line('M-6 -6Q-2 0 -6 6M3 -4Q6 0 3 4', withAlpha('#7a4a3c', 0.6), 2),
    { x, y, turn },
  );

const shrimp = (x: number, y: number, turn: number): string =>
  group(
    shadedPath('M-17 8Q-20 -16 4 -17Q20 -14 18 4L11 8Q10 -5 1 -5Q-6 -4 -6 8Z', '#ff9f84', 24) +
      line('M-16 -2L-7 0M-10 -12L-3 -5M4 -16L4 -6M15 -9L9 -3', '#fff0e4', 2.6) +
      shadedPath('M-17 7L-23 16L-12 13L-5 18L-6 7Z', '#f2705c', 10),
    { x, y, turn },
  );

const slice = (x: number, y: number, turn: number): string =>
  group(
    shadedPath('M-20 9Q-20 -14 0 -16Q20 -14 20 9Q0 15 -20 9Z', '#fff4e8', 24) +
      line('M-13 5Q-10 -8 0 -9Q10 -8 13 5M-6 6Q-4 0 0 0Q4 0 6 6', '#f6b8a4', 2.8),
    { x, y, turn },
  );

const rosette = (x: number, y: number): string =>
  drawMany(6, (i) => group(shadedEllipse(0, -13, 11, 9, '#ff9a7a'), { x, y, turn: i * 60 })) +
  drawMany(4, (i) => group(shadedEllipse(0, -6, 7.6, 6.6, '#ffb59a'), { x, y, turn: i * 90 + 30 })) +
  shadedCircle(x, y, 5, '#ffd0bc');

/** Favourite food of each shop's cat, in the order of the shops. Drawn above the rim of a dish. */
const treats: readonly string[] = [
  // Dried fish on a silver thread.
  fish(26, 40, -66, '#c2cee2') +
    fish(50, 34, -90, '#aebcd6') +
    fish(74, 40, -114, '#c2cee2') +
    line('M8 32Q50 50 92 32', '#f4f8ff', 3) +
    shadedCircle(8, 31, 4, steel) +
    shadedCircle(92, 31, 4, steel),
  shrimp(28, 40, -16) +
    shrimp(72, 40, 24) +
    shrimp(50, 28, 4) +
    drawEach([38, 52, 64], (x, i) => shadedCircle(x, 50 - (i % 2) * 4, 6, '#fdf3e6')),
  slice(26, 42, -24) +
    slice(74, 42, 24) +
    slice(50, 32, 0) +
    group(shadedPath('M0 0Q-9 -12 0 -26Q9 -12 0 0Z', leaf, 14), { x: 40, y: 52, turn: -28 }) +
    group(shadedPath('M0 0Q-9 -12 0 -26Q9 -12 0 0Z', leaf, 14), { x: 60, y: 52, turn: 28 }),
  // Steamed fish cakes with osmanthus.
  drawEach(
    [
      [16, 34],
      [54, 34],
      [35, 14],
    ],
    ([x = 0, y = 0]) =>
      shadedRect(x, y, 31, 24, 5, '#ffe7a6') +
      blossom(x + 10, y + 10, 5, '#f79a2e', '#fff3c0') +
      blossom(x + 21, y + 13, 4, '#f79a2e', '#fff3c0'),
  ),
  // Fish-shaped biscuits with cream.
  fish(30, 42, -38, '#eeb266') +
    fish(70, 42, -142, '#eeb266') +
    fish(50, 30, -90, '#f4c27c') +
    shadedPath('M34 52Q32 40 44 42Q50 30 58 42Q68 40 66 52Z', '#fffaf0', 18),
  rosette(28, 40) + rosette(72, 40) + rosette(50, 27),
  // Strips of squid, black with ink.
  drawMany(7, (i) =>
    shadedLine(
      `M${20 + i * 10} 56Q${12 + i * 12} 40 ${22 + i * 9} ${26 - (i % 3) * 7}`,
      i % 2 ? '#5d5684' : '#47406c',
      6,
    ),
  ) + drawEach([34, 54, 70], (x, i) => circle(x, 38 - i * 3, 2.2, '#fff3dc')),
  // Opened tin of fish.
  group(shadedEllipse(0, 0, 22, 15, steel) + line('M-12 0H12', lighter(steel, 0.7), 3), { x: 66, y: 18, turn: 24 }) +
    shadedRect(22, 28, 56, 34, 8, coral) +
    ellipse(50, 29, 28, 9, '#f6dcae', stroke('#7c86a0', 3.4)) +
    fish(44, 27, 172, '#f0a05e') +
    circle(50, 47, 10, '#fff3dc') +
    path('M43 47Q50 40 56 46L60 42V52L56 48Q50 54 43 47Z', gold),
];

/** Dish of cat food, 100 x 100, in the colour of the shop. */
export const catFood = (shop: number): Art =>
  art(
    100,
    100,
    (treats[shop - 1] ?? treats[0]!) +
      shadedPath('M10 54Q50 68 90 54Q86 84 66 88H34Q14 84 10 54Z', shopTint(shop), 40) +
      path('M12 55Q50 69 88 55', 'none', stroke(lighter(shopTint(shop), 0.6), 3)) +
      blossom(50, 74, 9, '#fff1ee', '#ffc34d'),
  );
