/*
 * Combines one choice from each of six tables (colour, outline, emblem, pattern, rim and ornament)
 * into a single picture through `family`. The tables hold raw parts drawn around 0, 0: path data,
 * colours, markup or functions that still need a colour. Only the drawing function at the end
 * knows how they stack, and it moves the finished plate to the middle of the canvas.
 */
import { dyes } from './dyes';
import { family } from './family';
import { motifs } from './motifs';
import { brass, shadedCircle, shadedPath } from './solids';
import {
  art,
  clip,
  darker,
  drawEach,
  drawMany,
  group,
  horizontalGradient,
  lighter,
  line,
  path,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

/** Shapes of the plate behind a player's title, as SVG paths centred at 0, 0. */
const plates = {
  pill: 'M-84 -23H84Q107 -23 107 0Q107 23 84 23H-84Q-107 23 -107 0Q-107 -23 -84 -23Z',
  scroll:
    'M-98 -23H98Q104 -23 104 -15Q96 -11 96 0Q96 11 104 15Q104 23 98 23H-98Q-104 23 -104 15Q-96 11 -96 0Q-96 -11 -104 -15Q-104 -23 -98 -23Z',
  arrow: 'M-92 -23H92L110 0L92 23H-92L-110 0Z',
  cloud:
    'M-88 -22Q-60 -28 -30 -23Q0 -29 30 -23Q60 -28 88 -22Q108 -20 106 0Q108 20 88 22Q60 28 30 23Q0 29 -30 23Q-60 28 -88 22Q-108 20 -106 0Q-108 -20 -88 -22Z',
  board: 'M-94 -23H94A13 13 0 0 0 107 -10V10A13 13 0 0 0 94 23H-94A13 13 0 0 0 -107 10V-10A13 13 0 0 0 -94 -23Z',
} as const;

/**
 * Each pattern is drawn wider than the plates, which reach at most 110 to either side, and `title`
 * clips it to the outline. A new pattern should cover that width too, or bare ends will show.
 */
const weaves = {
  plain: () => '',
  // 14 strokes, 18 apart, whose lower ends run from x -120 to 114. Each leans 24 to the right on
  // its way up.
  slanted: (ink) => drawMany(14, (i) => line(`M${-120 + i * 18} 26L${-96 + i * 18} -26`, ink, 5)),
  // Every row is 12 arcs of 20, so 240 long. The middle row starts at -110 instead of -120, half
  // an arc later, which makes the arcs interlock like scales.
  scales: (ink) =>
    drawEach([-14, 2, 18], (y, row) => line(`M${-120 + (row % 2) * 10} ${y}${'q10 -16 20 0'.repeat(12)}`, ink, 2.4)),
  // Wedges that share a point at 0, 30, below the plate, and turn from -88 to 88 degrees in steps
  // of 16, so the fan is symmetrical.
  rays: (ink) => drawMany(12, (i) => group(path('M0 0L-7 -120H7Z', ink), { y: 30, turn: i * 16 - 88 })),
} as const satisfies Record<string, (ink: string) => string>;

const rims = { gold: brass, pearl: '#f6e6dc', jade: '#8fd6bd', rose: '#f9b0a6' } as const;

/**
 * The leaf lies between 15 and 34 units above the origin, and `turn` swings it around that origin.
 * Its inner end falls under the emblem's disc of radius 17.
 */
const leaf = (turn: number): string =>
  group(shadedPath('M0 -15Q-8 -24 0 -34Q8 -24 0 -15Z', turn % 50 ? '#fbcf6c' : '#f0b04a', 14), { turn });

/** Ornaments around the round emblem at each end of the plate behind a player's title. */
const signOrnaments = {
  plain: '',
  laurel: drawEach([35, 60, 85, 110, 135], leaf),
  crown:
    drawEach([60, 85, 110, 135], leaf) +
    shadedPath('M-13 -13L-16 -27L-7 -21L0 -31L7 -21L16 -27L13 -13Q0 -9 -13 -13Z', brass, 16) +
    shadedCircle(0, -17, 2.6, '#f2605a'),
} as const;

/** Draws the plate behind a player's title (an honorary name), 240 x 64. */
export const title = family(
  { dye: dyes, plate: plates, motif: motifs, weave: weaves, rim: rims, honour: signOrnaments },
  ({ dye, plate, motif, weave, rim, honour }) => {
    // Dyes are compared by their trim colour, not by name, so any dye that shares the trim of
    // `pearl` is drawn in its accent colour.
    const field = dye.trim === dyes.pearl.trim ? dye.accent : dye.main;
    // The ornament comes first so that the disc covers the inner ends of its leaves. This is the
    // right-hand emblem; the left one is the same markup, mirrored.
    const sign = group(honour + shadedCircle(0, 0, 17, rim) + group(motif(field), { scale: 0.62 }), { x: 97 });
    // The plate is drawn twice: at full size in the rim colour, then at 0.9, which leaves the rim
    // visible around it. With an ornament, leaves reach about 97 + 34 = 131 from the centre, more
    // than the 120 available, so everything shrinks by 0.9 to about 118. The plain choice is an
    // empty string, which counts as false and keeps scale 1.
    return art(
      240,
      64,
      group(
        shadedPath(plate, rim, 40) +
          group(
            path(plate, verticalGradient(lighter(field, 0.2), darker(field, 0.14))) +
              clip(
                path(plate, '#000'),
                weave(withAlpha('#ffffff', 0.16)) +
                  path('M-120 -30H120V-4Q0 6 -120 -4Z', horizontalGradient('#ffffff10', '#ffffff50', '#ffffff10')),
              ) +
              path(plate, 'none', stroke(darker(field, 0.4), 1.6)),
            { scale: 0.9 },
          ) +
          sign +
          group(sign, { flip: true }),
        { x: 120, y: honour ? 32 : 31, scale: honour ? 0.9 : 1 },
      ),
    );
  },
);
