/*
 * Draws passes and coins as SVG markup, with two different rules for their symbols. A mark for
 * `pass` is centred on the origin and gets moved to (50, 53), while a mark for `coinFace` is
 * already placed at the coin's centre in the 100 x 100 frame. Motifs drawn around the origin
 * therefore need a `group` with x and y before they go on a coin.
 */
import { motifs } from '../motifs';
import { coinFace, coral, gold, lilac, rosePink, shadedLine, shadedPath } from '../solids';
import { darker, group, lighter, line, path, rect, stroke } from '../svg';
import { sign } from './marks';

/** Golden pass on a cord: an item that players exchange for partners. `mark` is the symbol in its middle. */
const pass = (tint: string, mark: string): string =>
  shadedLine('M42 12Q50 0 58 12', coral, 3) +
  line('M45 86V95M50 86V97M55 86V95', '#d8433f', 4.4) +
  shadedPath(
    'M50 9Q60 9 63 17Q74 14 79 24Q82 31 77 37V70Q77 88 50 88Q23 88 23 70V37Q18 31 21 24Q26 14 37 17Q40 9 50 9Z',
    gold,
  ) +
  shadedPath('M50 24Q59 24 69 31V67Q69 78 50 79Q31 78 31 67V31Q41 24 50 24Z', tint, 36) +
  group(mark, { x: 50, y: 53 });

/**
 * Centred near the origin, as `pass` requires. The dark joints are 6 wide and cross the stalks at
 * x = -6 and x = 7, so they move with those stalks.
 */
const bamboo =
  line('M-6 18V-16M7 18V-8', '#eafbe2', 5) +
  line('M-9 7H-3M-9 -6H-3M4 4H10', '#3f8a62', 2) +
  path('M-6 -13Q4 -22 14 -17Q5 -8 -6 -13ZM7 -6Q15 -9 19 -2Q11 2 7 -6Z', '#eafbe2');

/**
 * The square hole is 12 wide and centred on the coin: `copper(34, 30)` puts it at 28 to 40 across
 * and 24 to 36 down.
 */
const copper = (x: number, y: number): string =>
  coinFace(
    x,
    y,
    25,
    '#e39a52',
    rect(x - 6, y - 6, 12, 12, 2, darker('#e39a52', 0.5), stroke(lighter('#e39a52', 0.6), 2.4)),
  );

/** Pictures of passes, badges and special coins, by the item's icon name. */
export const honours = {
  ladyPass: pass('#e8658f', motifs.blossom('#fff0f2')),
  gentlemanPass: pass('#3f8fc0', bamboo),
  talentPass: pass('#8a5ad0', motifs.star('#ffe08a')),
  seasonBadge:
    shadedPath('M30 50L20 90L37 83L48 95L56 58ZM70 50L80 90L63 83L52 95L44 58Z', lilac) +
    coinFace(50, 40, 35, gold, sign('crown', 50, 40, 38, rosePink)),

  arenaCoin: coinFace(50, 50, 41, '#e58a62', sign('duel', 50, 50, 56)),
  showCoin: coinFace(50, 50, 41, rosePink, sign('dress', 50, 50, 52, '#fff0d2')),
  caravanCoin: coinFace(50, 50, 41, '#58b0a4', sign('bell', 50, 50, 50)),
  travelCoin: coinFace(50, 50, 41, '#7fb8d8', group(motifs.sun('#ffd466'), { x: 50, y: 50, scale: 1.2 })),
  wishCoin: coinFace(50, 50, 41, gold, group(motifs.heart(coral), { x: 50, y: 51, scale: 1.2 })),
  /** Copper coins, earned by defending a market stall. */
  coppers: copper(34, 30) + copper(66, 38) + copper(47, 68) + shadedLine('M70 76Q84 84 78 94', coral, 3),
} as const;
