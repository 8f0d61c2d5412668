import { starShape } from '../kit';
import {
  coinFace,
  coral,
  cream,
  gold,
  icon,
  mint,
  outlineStroke,
  shadedEllipse,
  shadedPath,
  shadedRect,
  shine,
} from '../solids';
import { darker, drawEach, ellipse, group, lighter, line, mix, path, rect, stroke, verticalGradient } from '../svg';

const glint = (x: number, y: number, size: number): string =>
  path(
    `M${x} ${y - size}Q${x + 1.4} ${y - 1.4} ${x + size} ${y}Q${x + 1.4} ${y + 1.4} ${x} ${y + size}Q${x - 1.4} ${y + 1.4} ${x - size} ${y}Q${x - 1.4} ${y - 1.4} ${x} ${y - size}Z`,
    '#ffffff',
  );

const coinHole = (x: number, y: number, size: number, tint: string): string =>
  rect(
    x - size / 2,
    y - size / 2,
    size,
    size,
    size * 0.16,
    darker(tint, 0.42),
    stroke(lighter(tint, 0.7), size * 0.16),
  );

/** Bank note. */
const note = (tint: string): string =>
  shadedRect(-39, -23, 78, 46, 7, tint) +
  rect(-32.5, -16.5, 65, 33, 4, 'none', stroke(lighter(tint, 0.72), 2)) +
  ellipse(0, 0, 15, 12.5, lighter(tint, 0.78)) +
  line('M-26 -9V9M26 -9V9', lighter(tint, 0.72), 3);

/** Facets of a cut gem, each in its own shade. */
const facets = (tint: string): string => {
  const deep = mix(tint, '#2f6fc4', 0.62);
  const cuts: readonly (readonly [d: string, tint: string])[] = [
    ['M29 15L34 38H7Z', lighter(tint, 0.72)],
    ['M29 15H50L34 38Z', lighter(tint, 0.4)],
    ['M50 15L34 38H66Z', lighter(tint, 0.86)],
    ['M50 15H71L66 38Z', tint],
    ['M71 15L93 38H66Z', mix(tint, deep, 0.5)],
    ['M7 38H34L50 91Z', tint],
    ['M34 38H66L50 91Z', lighter(tint, 0.46)],
    ['M66 38H93L50 91Z', deep],
  ];
  return drawEach(cuts, ([d, fill]) => path(d, fill, stroke(fill, 0.8)));
};

export const money = {
  coin: icon(gold, (t) => coinFace(50, 50, 41, t, coinHole(50, 50, 22, t))),
  /** Coin with a star: the currency that players earn in the theatre. */
  starCoin: icon(gold, (t) => coinFace(50, 50, 41, t, path(starShape(50, 51, 25), '#8d62d9', stroke('#fff4cf', 3)))),
  money: icon(
    mint,
    (t) =>
      group(note(darker(t, 0.2)), { x: 54, y: 52, turn: 13 }) +
      group(note(t), { x: 47, y: 42, turn: -9 }) +
      coinFace(70, 69, 22, gold, coinHole(70, 69, 11, gold)),
  ),
  diamond: icon(
    '#7cc4f6',
    (t) =>
      facets(t) +
      path('M29 15H71L93 38L50 91L7 38Z', 'none', outlineStroke(mix(t, '#2f6fc4', 0.5))) +
      line('M31 18.4H69', '#ffffff', 2.4) +
      glint(76, 21, 15) +
      glint(25, 58, 8),
  ),
  card: icon(gold, (t) =>
    group(
      shadedRect(-43, -28, 86, 58, 9, t) +
        line('M-34 18H-4M-34 8H8', '#fffaee', 4) +
        path('M-30 -18H-16L-9 -9L-23 4L-37 -9Z', lighter('#ef5f78', 0.1), outlineStroke('#ef5f78', 2)) +
        coinFace(22, -3, 15, cream, path(starShape(22, -3, 8), coral)),
      { x: 50, y: 50, turn: -10 },
    ),
  ),
  ingot: icon(
    gold,
    (t) =>
      shadedPath('M7 36Q20 56 50 56Q80 56 93 36Q99 80 72 85H28Q1 80 7 36Z', t) +
      path('M12 44Q26 62 50 62Q74 62 88 44Q86 55 76 61Q64 67 50 67Q36 67 24 61Q14 55 12 44Z', darker(t, 0.16)) +
      shadedEllipse(50, 42, 27, 19, lighter(t, 0.26)) +
      ellipse(45, 33, 13, 6, verticalGradient('#ffffff', '#ffffff60')) +
      glint(80, 26, 9),
  ),
  ticket: icon(coral, (t) =>
    group(
      shadedPath('M-42 -24H42V-8A9 9 0 0 0 42 10V26H-42V10A9 9 0 0 0 -42 -8Z', t) +
        line('M-16 -17V19', '#fffaee', 2.6, 'stroke-dasharray="4 6"') +
        path(starShape(13, 1, 14), verticalGradient('#fffbe0', '#ffdf8a')) +
        shine('M-33 -15H-24', 3),
      { x: 50, y: 50, turn: -14 },
    ),
  ),
};
