/*
 * Draws lanterns and festival icons as SVG markup, mostly in the 100 x 100 frame, with `flame` as
 * the shared light source. Layer order makes the light look right: `lotusLamp` paints its flame
 * after the back petals and before the front one, so the foot of the flame, at y = 51, is hidden
 * behind a petal that begins at 42 in the middle. The marks passed to `skyLamp` are centred on the
 * origin, then enlarged and moved to (50, 40).
 */
import { starShape } from '../kit';
import { motifs } from '../motifs';
import {
  coral,
  gold,
  goldLeaf,
  shadedCircle,
  shadedEllipse,
  shadedLine,
  shadedPath,
  shadedRect,
  wood,
} from '../solids';
import {
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  glow,
  group,
  lighter,
  line,
  path,
  stroke,
  verticalGradient,
} from '../svg';
import { foods } from './foods';

/**
 * `x`, `y` is the centre of the halo, not the foot of the flame. At size 1 the flame reaches 16
 * above and 12 below that point, and the halo has radius 20. In `lampLight`, with size 2.3 at y =
 * 52, the flame runs from 15.2 to 79.6.
 */
const flame = (x: number, y: number, size = 1): string =>
  group(
    circle(0, 0, 20, glow('#fff3a8c0', '#ffd24f00')) +
      shadedPath('M0 -16Q11 -3 8 5Q5 12 0 12Q-5 12 -8 5Q-11 -3 0 -16Z', '#ff9a2e', 16) +
      path('M0 -5Q5 2 3 7Q0 10 -3 7Q-5 2 0 -5Z', '#fff3a8'),
    { x, y, scale: size },
  );

/** Paper sky lantern with a flame below. */
const skyLamp = (tint: string, mark: string): string =>
  shadedPath('M50 5Q86 5 88 36Q86 62 72 80H28Q14 62 12 36Q14 5 50 5Z', tint) +
  path('M50 8Q70 12 68 38Q66 62 60 78H40Q34 62 32 38Q30 12 50 8Z', verticalGradient('#ffffff10', '#fff3a8d0')) +
  group(mark, { x: 50, y: 40, scale: 1.25 }) +
  shadedRect(25, 77, 50, 8, 4, wood) +
  flame(50, 88, 0.62);

/** Lotus-shaped lantern that floats on the river. */
const lotusLamp = (tint: string): string =>
  ellipse(50, 86, 45, 9, '#8fd0ea', stroke('#5c9fc0', 2.4)) +
  shadedPath('M50 84Q8 84 4 52Q24 50 40 70ZM50 84Q92 84 96 52Q76 50 60 70Z', darker(tint, 0.06)) +
  shadedPath('M50 84Q16 70 20 34Q38 40 48 66ZM50 84Q84 70 80 34Q62 40 52 66Z', tint) +
  flame(50, 36, 1.25) +
  shadedPath('M50 86Q28 74 34 50Q42 50 50 42Q58 50 66 50Q72 74 50 86Z', lighter(tint, 0.24));

/**
 * Fixed at x = 50 and y = 84, so a lantern that uses it should end close to that height.
 */
const tassel = line('M50 84V96M45 84V93M55 84V93', '#d8433f', 3.6);
/**
 * Its ends stand at y = 10, which is where the roofs and the cord of the hanging lanterns begin.
 */
const hook = shadedLine('M44 10Q50 0 56 10', gold, 3);

/**
 * One colour for legs, tail, body and neck, so that the overlapping pieces merge into a single
 * silhouette.
 */
const HORSE = '#8a4a3c';
/**
 * Uses the coordinates of `horseLamp` directly and fits between that lantern's posts, whose inner
 * edges are at x = 24 and 76.
 */
const horse =
  line('M40 54L32 64M44 56L43 68M57 56L62 67M60 54L70 61', HORSE, 3.6) +
  line('M37 50Q28 47 27 57', HORSE, 4) +
  ellipse(49, 51, 13, 7.6, HORSE) +
  path('M53 52Q53 38 60 33L62 28L66 33L75 40L72 45L66 43Q66 52 60 57Z', HORSE) +
  line('M58 33Q50 38 50 46', '#d9683c', 4);

/**
 * The panes of `glassLamp` are `as const` so that each row is a pair of strings rather than an
 * array of unknown length. In `lampBoat` the index picks the look: lantern 4 is the larger one in
 * the middle, and lanterns 1 and 3 are orange while 0, 2 and 4 are red. The rays of `lampLight`
 * are one stroke turned eight times by 45 degrees, which makes a full circle; they start at radius
 * 40, just outside the glow of radius 36.
 */
export const lamps = {
  cloudLamp: skyLamp('#e8eefa', motifs.cloud('#8fb4e0')),
  starLamp: skyLamp('#8f86dc', motifs.star('#ffe08a')),
  moonLamp: skyLamp('#6fa8e0', motifs.moon('#fff0b0')),
  sunLamp: skyLamp('#e8574f', motifs.sun('#ffe08a')),
  lotusLamp: lotusLamp('#f28fb0'),
  riverLamp: lotusLamp('#a99af0'),
  /** Lantern with paper horses that turn around the flame. */
  horseLamp:
    hook +
    tassel +
    shadedPath('M50 9L86 26H14Z', coral) +
    shadedRect(18, 25, 64, 50, 4, '#ffe2a0') +
    drawEach([22, 78], (x) => shadedRect(x - 2, 26, 4, 48, 1, coral)) +
    horse +
    shadedRect(12, 72, 76, 10, 4, coral) +
    shadedCircle(14, 28, 4, gold) +
    shadedCircle(86, 28, 4, gold),
  /** Lantern of stained glass. */
  glassLamp:
    hook +
    tassel +
    shadedPath('M50 9L72 20H28Z', gold, 18) +
    drawEach(
      [
        ['M28 20H42L34 48H10Z', '#f47a98'],
        ['M42 20H58L66 48H34Z', '#ffd45c'],
        ['M58 20H72L90 48H66Z', '#62b6ea'],
        ['M10 48H34L42 76H28Z', '#a98be6'],
        ['M34 48H66L58 76H42Z', '#ff9d6a'],
        ['M66 48H90L72 76H58Z', '#5cc48c'],
      ] as const,
      ([d, tint]) => path(d, verticalGradient(lighter(tint, 0.62), tint), stroke('#b8762c', 2.6)),
    ) +
    circle(50, 48, 18, glow('#fffbe0e0', '#fffbe000')) +
    path(starShape(50, 48, 8), '#fffdf0') +
    shadedRect(26, 74, 48, 9, 4, gold),
  /** Silk lantern in the shape of a carp. */
  koiLamp:
    hook +
    line('M50 10V34', goldLeaf, 3) +
    tassel +
    group(foods.carp, { x: 3, y: 10, scale: 0.94 }) +
    circle(44, 60, 20, glow('#fff3a8c0', '#ffd24f00')),
  lampBoat:
    line('M14 46Q32 20 50 14Q68 20 86 46', '#a9713c', 3) +
    shadedRect(48, 10, 4, 54, 1, wood) +
    drawEach(
      [
        [18, 42],
        [34, 28],
        [66, 28],
        [82, 42],
        [50, 44],
      ],
      ([x = 0, y = 0], i) =>
        circle(x, y + 6, 14, glow('#ffe08a90', '#ffe08a00')) +
        shadedEllipse(x, y + 6, i === 4 ? 12 : 9, i === 4 ? 11 : 8.4, i % 2 ? '#ffb13c' : '#ee5a56'),
    ) +
    shadedPath('M4 62Q50 74 96 62Q90 88 72 88H28Q10 88 4 62Z', wood) +
    line('M12 70Q50 80 88 70', goldLeaf, 3.4) +
    line('M8 94Q20 86 32 94T56 94T80 94L92 92', '#62b6ea', 5),
  /** Flame with rays: icon for the score in the lantern festival. */
  lampLight:
    drawMany(8, (i) => group(line('M0 -40V-47', gold, 5), { x: 50, y: 50, turn: i * 45 })) +
    circle(50, 50, 36, glow('#fff3a8', '#ffd24f40')) +
    flame(50, 52, 2.3),
  /** Currency of the lantern festival: two lanterns on one cord. */
  lampBond:
    shadedLine('M30 36Q50 -10 70 36', coral, 4) +
    shadedPath('M50 12L60 22L50 32L40 22Z', gold, 14) +
    drawEach(
      [30, 70],
      (x) =>
        line(`M${x} 72V92M${x - 5} 72V88M${x + 5} 72V88`, '#d8433f', 3) +
        shadedEllipse(x, 54, 21, 18, x < 50 ? '#ee5a56' : '#f79bb4') +
        shadedRect(x - 10, 32, 20, 7, 3, gold) +
        shadedRect(x - 10, 69, 20, 7, 3, gold) +
        group(motifs.heart('#ffe7a8'), { x, y: 54, scale: 0.5 }),
    ),
} as const;
