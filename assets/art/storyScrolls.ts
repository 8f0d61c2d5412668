import { svgText } from './lettering';
import { blossom } from './ornaments';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  glow,
  group,
  lighter,
  path,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
} from './svg';

/** State of a story level: completed, current or locked. */
export type LevelState = 'told' | 'now' | 'closed';

interface Silk {
  readonly border: string;
  readonly paper: string;
  readonly wood: string;
}

const silks: Readonly<Record<LevelState, Silk>> = {
  told: { border: '#e98f8a', paper: '#fff6e6', wood: '#a2603f' },
  now: { border: '#f7b544', paper: '#fffaf0', wood: '#c9574d' },
  closed: { border: '#b79ab0', paper: '#eadfe3', wood: '#8c7184' },
};

const WIDTH = 210;
const HEIGHT = 420;

const rod = (y: number, wood: string): string =>
  rect(4, y, 202, 20, 10, verticalGradient(lighter(wood, 0.3), wood, darker(wood, 0.3)), stroke(darker(wood, 0.4), 2)) +
  drawEach([10, 200], (x) =>
    circle(x, y + 10, 11, radialGradient('#ffe7a6', '#f0b13f', '#b9772a'), stroke('#8d5522', 2)),
  );

/** Scroll behind a story level, 210 x 420. Views stretch only its middle, as if the scroll unrolled. */
export function scroll(kind: LevelState): Art {
  const { border, paper, wood } = silks[kind];
  const edge = darker(border, 0.25);
  const flowers = kind === 'closed' ? '#ffffff30' : '#ffffff70';
  return art(
    WIDTH,
    HEIGHT,
    path('M92 2H118', 'none', stroke(darker(wood, 0.3), 4)) +
      rect(14, 16, 182, 390, 4, verticalGradient(lighter(border, 0.2), border), stroke(edge, 2)) +
      drawEach(
        [
          [28, 46],
          [182, 46],
          [28, 376],
          [182, 376],
        ],
        ([x = 0, y = 0]) => blossom(x, y, 17, flowers),
      ) +
      rect(30, 64, 150, 294, 8, paper, stroke('#fff0c8', 4)) +
      rect(30, 64, 150, 294, 8, 'none', stroke(`${edge}90`, 1.5)) +
      rod(8, wood) +
      rod(394, wood),
  );
}

/** Glow around the scroll of the current level. */
export const scrollLight = (): Art =>
  art(
    WIDTH,
    HEIGHT,
    rect(2, 6, 206, 408, 14, 'none', stroke('#fff3b8', 8)) + circle(105, 70, 100, glow('#fff6c8b0', '#fff0a800')),
  );

/** Frame around the portrait on a story level's scroll, 132 x 132. */
export const portraitRing = (isNow: boolean): Art =>
  art(
    132,
    132,
    rect(10, 10, 112, 112, 20, 'none', stroke('#a8613f', 18)) +
      rect(10, 10, 112, 112, 20, 'none', stroke(isNow ? '#f7b544' : '#f0a39c', 14)) +
      rect(15, 15, 102, 102, 16, 'none', stroke('#fff3d2', 3)) +
      (isNow ? drawEach([20, 112], (x) => blossom(x, 112, 19, '#ff9db1')) : ''),
  );

/** Background of a story level's name, 180 x 48. */
export const levelNamePlate = (isNow: boolean): Art =>
  art(
    180,
    48,
    path(
      'M14 4H166Q176 24 166 44H14Q4 24 14 4Z',
      isNow ? verticalGradient('#f2716c', '#d84a52') : verticalGradient('#c98a6a', '#a5674a'),
    ) + path('M20 9H160Q167 24 160 39H20Q13 24 20 9Z', 'none', stroke('#ffe2a4', 2)),
  );

/** Seal with two Chinese characters for the kind of a story level: clothes contest or battle. */
export const levelSeal = (text: string, tint: string): Art =>
  art(
    56,
    84,
    group(
      rect(4, 4, 48, 76, 9, verticalGradient(lighter(tint, 0.12), tint), stroke(darker(tint, 0.3), 2)) +
        rect(9, 9, 38, 66, 5, 'none', stroke('#fff2e0', 2)) +
        drawEach([...text], (letter, i) => svgText(letter, 28, 28, 37 + i * 31, 'fill="#fff6e6"')),
    ),
  );

/** Round background behind the icon of an on/off switch, 92 x 92. */
export const switchDisc = (isOn: boolean): Art => {
  const [light, rim] = isOn ? ['#fff0a8', '#f0a63a'] : ['#f6b3b6', '#d58095'];
  return art(
    92,
    92,
    circle(46, 46, 44, verticalGradient(lighter(rim, 0.3), rim), stroke(darker(rim, 0.25), 2)) +
      circle(46, 45, 36, verticalGradient('#fffdf2', light)),
  );
};

/** Part of a circular progress bar, 358 x 358: the golden ring if `isDone`, otherwise the background. */
export const errandProgressRing = (isDone: boolean): Art => {
  const [fill, rim] = isDone ? ['#ffc34d', '#e08a2c'] : ['#f3e4d2', '#d9c2ac'];
  const disc = isDone ? '' : circle(179, 179, 162, verticalGradient('#fffdf2', '#ffeccb'));
  const ring = circle(179, 179, 162, 'none', stroke(rim, 30)) + circle(179, 179, 162, 'none', stroke(fill, 20));
  return art(358, 358, disc + ring);
};

/** Frame around the head of a story level's last opponent, 88 x 88, at the end of the level's progress bar. */
export const rivalFrame = (): Art =>
  art(
    88,
    88,
    circle(44, 44, 39, 'none', stroke('#d8504c', 9)) +
      circle(44, 44, 39, 'none', stroke('#ffd98c', 3)) +
      path('M44 0L52 12H36Z', '#ffd98c', stroke('#a8613f', 2)),
  );
