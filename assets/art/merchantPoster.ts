import { awningCloth, blossom } from './ornaments';
import { placedIcon, standingPerson } from './posters';
import { cloud, hills, tree } from './scenes/nature';
import { brass, shadedCircle, shadedLine, shadedPath, shadedRect, wood } from './solids';
import {
  type Art,
  art,
  circle,
  clip,
  clipEach,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  line,
  path,
  radialGradient,
  rect,
  verticalGradient,
  withAlpha,
} from './svg';

const [WIDTH, HEIGHT] = [660, 880];
const [LEFT, RIGHT] = [78, 582];

const wheel = (x: number, y: number, r: number): string =>
  drawMany(8, (i) => group(shadedLine(`M0 0V${-r + 10}`, wood, 8), { x, y, turn: i * 45 })) +
  shadedLine(`M${x - r} ${y}a${r} ${r} 0 1 0 ${r * 2} 0a${r} ${r} 0 1 0 ${-r * 2} 0`, darker(wood, 0.16), 16) +
  shadedCircle(x, y, 19, brass);

const sack = (x: number, y: number, tint: string): string =>
  shadedPath(
    `M${x - 54} ${y}Q${x - 66} ${y - 70} ${x - 18} ${y - 88}H${x + 18}Q${x + 66} ${y - 70} ${x + 54} ${y}Z`,
    tint,
  ) + shadedLine(`M${x - 22} ${y - 86}H${x + 22}`, '#f2606a', 8);

/** Striped awning on two poles, with lanterns. */
const roof = (): string =>
  drawEach([LEFT + 20, RIGHT - 20], (x) => shadedLine(`M${x} 700V200`, wood, 13)) +
  group(awningCloth(RIGHT - LEFT + 48, 92, 11, '#f2716a', '#fff6e8'), { x: LEFT - 24, y: 164 }) +
  shadedRect(LEFT - 32, 154, RIGHT - LEFT + 64, 22, 11, brass) +
  placedIcon('lantern', LEFT + 18, 320, 0.9) +
  placedIcon('lantern', RIGHT - 18, 320, 0.9);

/** Wares on the cart. */
const load = (): string =>
  sack(134, 668, '#f4d9a8') +
  sack(528, 668, '#e9c2d6') +
  placedIcon('silk', 214, 620, 1.25, -8) +
  placedIcon('chest', 440, 616, 1.35, 5) +
  placedIcon('tea', 280, 650, 0.95, 4) +
  placedIcon('fan', 372, 648, 1, -12) +
  placedIcon('gift', 328, 634, 1.15);

const cart = (): string =>
  shadedLine('M560 716L652 668', wood, 14) +
  shadedRect(LEFT - 22, 656, RIGHT - LEFT + 44, 34, 14, darker(wood, 0.08)) +
  drawMany(3, (row) => shadedRect(LEFT, 686 + row * 30, RIGHT - LEFT, 32, 8, wood)) +
  drawEach([LEFT + 34, WIDTH / 2, RIGHT - 34], (x) => shadedRect(x - 11, 682, 22, 98, 7, darker(wood, 0.14))) +
  drawEach([264, 396], (x) => blossom(x, 731, 24, '#ffd3dc', brass)) +
  wheel(LEFT + 92, 796, 62) +
  wheel(RIGHT - 92, 796, 62);

const board = (): string =>
  shadedRect(112, 26, 436, 100, 32, brass) +
  shadedPath('M152 38H508Q536 38 536 66V86Q536 114 508 114H152Q124 114 124 86V66Q124 38 152 38Z', '#3f9d84', 50) +
  drawEach([112, 548], (x) => blossom(x, 76, 40, '#ffc6d2', '#fff1ee'));

/**
 * Poster of the travelling merchant behind a loaded cart, 660 x 880. The board at the top is left empty for a title.
 */
export function merchantPoster(): Art {
  const frame = rect(0, 0, WIDTH, HEIGHT, 26, '#000');
  const layers = [
    rect(0, 0, WIDTH, HEIGHT, 0, verticalGradient('#8fd3ee', '#d8f1f2@45', '#fff1d0@70')),
    circle(560, 250, 190, radialGradient('#fff8d8', withAlpha('#fff3c0', 0))) +
      cloud(96, 250, 0.9) +
      cloud(596, 200, 0.7),
    hills(WIDTH + 60, 640, 170, '#9fd3a4', 'merchant'),
    tree(26, 700, 1.1, '#86c58a', '#ffc6d2') + tree(640, 700, 0.95, '#78bb86'),
    path('M0 690Q330 640 660 690V880H0Z', verticalGradient('#f3d9a9', '#dcb27e')) +
      line('M-10 850Q330 800 670 850', withAlpha('#b98655', 0.35), 12) +
      ellipse(330, 856, 290, 22, withAlpha('#7a4a3c', 0.32)),
    clip(rect(0, 0, WIDTH, 700, 0, '#000'), group(standingPerson('115'), { x: 330, y: 356, scale: 1.36 })),
    roof(),
    load() + cart() + board(),
  ];
  return art(WIDTH, HEIGHT, clipEach(frame, layers));
}
