/*
 * Draws gems as SVG markup in the 100 x 100 frame, from the back layer to the front one.
 * `skyStone` lays a fading glow under a symbol, which must be centred on the origin because it is
 * moved to (50, 54). The outer colour of the glow is `tint` with the alpha digits `00` added, so
 * `tint` must be a six-digit hex colour; a short or named one would give an invalid value.
 */
import { starShape } from '../kit';
import { svgText } from '../lettering';
import { motifs } from '../motifs';
import {
  coral,
  cream,
  gold,
  lilac,
  outlineStroke,
  shadedCircle,
  shadedEllipse,
  shadedPath,
  shadedRect,
  shine,
  wood,
} from '../solids';
import {
  circle,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  lit,
  path,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { sign } from './marks';

/** Polished gem with a glowing symbol inside. */
const skyStone = (tint: string, light: string): string =>
  shadedPath('M50 8C70 8 92 30 92 54C92 78 74 92 50 92C26 92 8 78 8 54C8 30 30 8 50 8Z', tint) +
  ellipse(50, 54, 32, 29, lit('#fffdf0', lighter(tint, 0.5), `${tint}00`)) +
  group(light, { x: 50, y: 54, scale: 1.3 }) +
  shine('M23 40Q30 24 44 19', 6);

/**
 * Drawn upright around the origin, with the point at -46 and the base at 20. The middle crystal of
 * `potentialStone`, at y = 56 and size 1.1, runs from 5.4 to 78, so its base vanishes behind the
 * rock drawn later.
 */
const crystal = (x: number, y: number, turn: number, size: number, tint: string): string =>
  group(
    shadedPath('M0 -46L13 -30V20H-13V-30Z', tint, 30) +
      path('M0 -44L4 -28V18H-11V-29Z', withAlpha(lighter(tint, 0.7), 0.6)) +
      line('M4 -28V18', lighter(tint, 0.8), 2),
    { x, y, turn, scale: size },
  );

/**
 * Stands come last to cover the lower edge of what they carry: the disc of `starCore` ends at 46 +
 * 38 = 84, while its stand begins at 80.
 */
export const gems = {
  dawnStone: skyStone('#ee6a5c', motifs.sun('#ffd24f')),
  duskStone: skyStone('#8d9fdc', motifs.moon('#f3f6ff')),
  potentialStone:
    crystal(28, 66, -28, 0.82, '#c58df0') +
    crystal(73, 66, 26, 0.86, '#8f86ee') +
    crystal(50, 56, 0, 1.1, lilac) +
    shadedPath('M10 78Q28 66 50 74Q72 66 90 78Q90 92 76 92H24Q10 92 10 78Z', '#8a7aa8', 30),
  spiritStone:
    shadedPath('M22 34Q38 12 64 20Q92 30 90 58Q88 88 52 88Q12 88 10 62Q10 46 22 34Z', '#7fd0ae') +
    sign('paw', 50, 55, 44, cream) +
    shine('M24 46Q32 32 46 28', 6),
  /** Jade tablet with an inscription that the player can engrave on a vehicle. */
  inscription:
    shadedRect(24, 6, 52, 80, 12, '#63bd94') +
    rect(31, 13, 38, 60, 6, 'none', stroke('#d8f7e4', 2.6)) +
    svgText('铭', 32, 50, 55, 'fill="#f4fff6"') +
    shadedPath('M14 80Q50 70 86 80L82 94H18Z', wood, 20),
  starCore:
    shadedCircle(50, 46, 38, '#6c7ad8') +
    circle(50, 46, 27, verticalGradient('#fff6cf', '#f3b9e6')) +
    path(starShape(50, 47, 21), verticalGradient('#fff2ad', '#ffb62e'), outlineStroke(gold, 2.2)) +
    shine('M22 36Q27 22 40 16', 5) +
    shadedPath('M26 80Q50 90 74 80L80 94H20Z', gold, 16),
  /** Glowing sand in a flask. */
  starSand:
    shadedPath('M38 24H62V34Q88 46 86 70Q84 92 50 92Q16 92 14 70Q12 46 38 34Z', '#dcecfb') +
    path('M18 66Q34 54 50 62Q66 70 82 60Q84 88 50 88Q18 88 18 66Z', verticalGradient('#ffe48e', '#f0a0d0')) +
    drawMany(5, (i) => path(starShape(30 + i * 10, 74 + (i % 2) * 7, 4.6), '#fffdf0')) +
    path(starShape(56, 46, 7), '#ffd24f') +
    shadedRect(36, 8, 28, 18, 6, wood) +
    shadedEllipse(50, 28, 16, 5, coral) +
    shine('M23 60Q24 50 32 44', 5),
} as const;
