/*
 * Draws flowers, seedlings and bottles as SVG markup. Flower heads are built around the origin by
 * turning one petal in equal steps, so a single helper serves both the full-size picture and the
 * small detail. `seedling` paints the crown first, and its cloth then covers the foot of the stem.
 * The mark of `flask` is not moved, so it must be placed near (50, 64), the centre of the label.
 */
import { coral, gold, leaf, shadedCircle, shadedEllipse, shadedLine, shadedPath, shadedRect, shine } from '../solids';
import { darker, drawEach, drawMany, ellipse, group, lighter, line, rect, stroke } from '../svg';
import { sign } from './marks';

/**
 * Strokes the same path twice, 8 and then 4 wide, which leaves a dark edge of 2 on both sides.
 */
const stem = (d: string): string => line(d, '#3f8a4c', 8) + line(d, '#6cbf6a', 4);

/** Seedling with its roots wrapped in cloth. */
const seedling = (crown: string): string =>
  crown +
  shadedPath('M30 62Q50 56 70 62Q84 92 50 93Q16 92 30 62Z', '#d9a56a') +
  line('M34 76Q50 82 66 76M38 86Q50 90 62 86', '#b07c46', 2.4) +
  shadedLine('M29 64Q50 70 71 64', coral, 4);

/**
 * The origin is the foot of the leaf, so `turn` swings the tip around the point where it is
 * attached. Several sprigs at one point make a fan, as in `teaTips`.
 */
const sprig = (x: number, y: number, turn: number, size = 1): string =>
  group(shadedPath('M0 0Q-14 -16 0 -36Q14 -16 0 0Z', leaf, 22) + line('M0 -4V-26', '#3f8a4c', 2), {
    x,
    y,
    turn,
    scale: size,
  });

/**
 * Seven outer petals at 51.4 degrees close the circle, as 360 / 7 is about 51.43. The inner five
 * start at 20 degrees, so the two rings do not begin in line.
 */
const peony = (x: number, y: number, size: number, tint: string): string =>
  group(
    drawMany(7, (i) => group(shadedEllipse(0, -17, 11, 12, tint), { turn: i * 51.4 })) +
      drawMany(5, (i) => group(shadedEllipse(0, -8, 8, 9, lighter(tint, 0.3)), { turn: i * 72 + 20 })) +
      shadedCircle(0, 0, 6, gold),
    { x, y, scale: size },
  );

/**
 * Petals reach from 12 to 27 off the centre, and the disc of radius 13 covers their inner tips.
 */
const sunflower = (x: number, y: number, size: number): string =>
  group(
    drawMany(10, (i) => group(shadedPath('M0 -12L5.4 -20L0 -27L-5.4 -20Z', gold, 8), { turn: i * 36 })) +
      shadedCircle(0, 0, 13, '#9a6238'),
    {
      x,
      y,
      scale: size,
    },
  );

/**
 * Has a fixed place in the 100 x 100 frame; the front petals come late to wrap around the heart of
 * the flower.
 */
const openRose = (tint: string): string =>
  shadedPath('M50 66Q16 66 14 34Q28 22 44 36ZM50 66Q84 66 86 34Q72 22 56 36Z', tint, 34) +
  shadedPath('M29 26Q30 8 46 12Q54 4 62 12Q74 10 72 28Q64 44 50 44Q36 44 29 26Z', tint, 30) +
  line('M40 25Q42 17 52 18Q62 21 58 29Q52 34 47 28', darker(tint, 0.4), 3.4) +
  shadedPath('M22 30Q38 32 50 46Q62 32 78 30Q84 66 50 70Q16 66 22 30Z', lighter(tint, 0.14), 40) +
  line('M50 47Q52 58 48 66', darker(tint, 0.4), 3);

/**
 * The stem starts at y = 12, inside the head that ends at 18, so no gap shows between them.
 */
const tulip = (x: number, y: number, turn: number, tint: string): string =>
  group(
    stem('M0 12V60') +
      shadedPath('M-16 -14Q-8 -8 -6 -2Q-4 -16 0 -22Q4 -16 6 -2Q8 -8 16 -14Q22 16 0 18Q-22 16 -16 -14Z', tint, 30) +
      shadedPath('M0 -22Q12 -2 0 17Q-12 -2 0 -22Z', lighter(tint, 0.25), 18),
    { x, y, turn },
  );

/** Small bottle with `mark` on its label. */
const flask = (tint: string, mark: string): string =>
  shadedRect(41, 22, 18, 12, 3, gold) +
  shadedPath('M50 4Q60 14 50 23Q40 14 50 4Z', tint, 14) +
  shadedPath('M40 32H60Q88 44 84 70Q80 92 50 92Q20 92 16 70Q12 44 40 32Z', lighter(tint, 0.3)) +
  ellipse(50, 64, 24, 20, '#fffdf6d8') +
  mark +
  shine('M22 62Q23 52 31 45', 5);

/**
 * The three loose seeds of `sunflowerSeeds` use `x` both as position and as angle in degrees, so
 * moving one also turns it. In `tulips` the paper wrap follows the flowers and hides their stems.
 */
export const plants = {
  rose:
    stem('M50 52Q54 74 48 94') +
    shadedPath('M51 80Q66 60 86 68Q78 88 51 80Z', leaf, 26) +
    shadedPath('M50 72Q36 54 18 62Q24 80 50 72Z', leaf, 26) +
    openRose('#ee5a7c'),
  tulips:
    tulip(26, 36, -16, '#a98be6') +
    tulip(74, 36, 16, '#fbb437') +
    tulip(50, 28, 0, '#f2708e') +
    shadedPath('M30 62Q50 72 70 62L62 94H38Z', '#fff0d2', 24) +
    shadedLine('M35 78Q50 84 65 78', coral, 4.4),

  sunflowerSeeds:
    shadedPath('M20 18L28 8L36 16L44 8L52 16L60 8L68 16L76 8L82 18V90H18Z', '#f8e2b8') +
    rect(25, 28, 50, 54, 6, '#fffaf0', stroke('#e0a04e', 2.6)) +
    sunflower(50, 54, 1) +
    drawEach([14, 30, 82], (x, i) =>
      group(shadedPath('M0 -8Q7 2 0 8Q-7 2 0 -8Z', '#6d5a62', 9), { x, y: 90 - (i % 2) * 2, turn: x }),
    ),
  teaSeedling: seedling(
    stem('M50 64V28') +
      sprig(50, 60, -62) +
      sprig(50, 60, 62) +
      sprig(50, 46, -42, 0.9) +
      sprig(50, 46, 42, 0.9) +
      sprig(50, 34, 0, 0.84),
  ),
  peachSeedling: seedling(
    stem('M50 64V26') +
      sprig(50, 54, -64) +
      sprig(50, 36, 34, 0.84) +
      sprig(50, 36, -34, 0.84) +
      group(sign('fruit', 0, 0, 42), { x: 72, y: 46 }),
  ),
  peonySeedling: seedling(stem('M50 64V40') + sprig(48, 60, -70) + sprig(52, 60, 70) + peony(50, 30, 0.94, '#f0759c')),

  sunflower: sunflower(50, 50, 1.7),
  teaTips: sprig(50, 84, -52, 1.5) + sprig(50, 84, 52, 1.5) + sprig(50, 84, 0, 1.9),
  peony: peony(50, 50, 1.6, '#f0759c'),

  peonyDew: flask('#f58fae', peony(50, 63, 0.62, '#f0759c')),
  moonDew: flask('#8fb0f0', sign('moon', 50, 62, 34)),
} as const;
