import { svgText } from '../lettering';
import { standingPerson } from '../posters';
import { eaves } from '../shops/parts';
import {
  type Art,
  art,
  clipEach,
  darker,
  drawEach,
  ellipse,
  emissiveGradient,
  group,
  horizontalGradient,
  line,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { bunting, lanterns } from './festive';
import { cloud, daySky, petalsInAir, sceneHeight, skyline, tree } from './nature';
import { paving } from './street';

const WIDTH = 750;
/** Y of the hall's floor. Views cover the area below with their panel. */
const FLOOR = 770;
const FLAGS = ['#f2716a', '#fbc04e', '#5cc4a0', '#a98be6'];

interface Occasion {
  readonly sign: string;
  readonly tiles: string;
  /** Members in front of the hall, from back to front. */
  readonly crowd: readonly (readonly [who: string, x: number, y: number, size: number])[];
}

const occasions = {
  tasks: {
    sign: '会馆',
    tiles: '#8d62c9',
    crowd: [
      ['109', 160, 522, 0.68],
      ['106', 590, 522, 0.68],
      ['112', 302, 528, 0.7],
      ['107', 448, 528, 0.7],
      ['104', 84, 584, 0.84],
      ['111', 668, 584, 0.84],
      ['116', 228, 586, 0.86],
      ['101', 524, 586, 0.86],
      ['108', 376, 590, 0.9],
    ],
  },
  naming: {
    sign: '会馆',
    tiles: '#d8556a',
    crowd: [
      ['104', 196, 526, 0.7],
      ['112', 556, 526, 0.7],
      ['109', 100, 582, 0.84],
      ['103', 650, 582, 0.84],
      ['114', 282, 588, 0.88],
      ['106', 468, 588, 0.88],
    ],
  },
  publicity: {
    sign: '宣传处',
    tiles: '#4fae8d',
    crowd: [
      ['107', 130, 524, 0.7],
      ['116', 620, 524, 0.7],
      ['111', 250, 582, 0.86],
      ['108', 500, 582, 0.86],
      ['103', 376, 590, 0.92],
    ],
  },
} as const satisfies Record<string, Occasion>;

const pillar = (x: number): string =>
  rect(x - 17, 398, 34, FLOOR - 398, 6, horizontalGradient('#f08a7c', '#c24f55'), stroke('#8c3048', 2)) +
  rect(x - 24, FLOOR - 26, 48, 26, 6, verticalGradient('#fff6e8', '#d9b898'));

const lattice = (x: number): string => {
  const bars =
    drawEach([1, 2, 3], (i) => `M${x + i * 26} 452V690`) + drawEach([1, 2, 3, 4], (i) => `M${x} ${452 + i * 48}h104`);
  return (
    rect(x, 452, 104, 238, 8, emissiveGradient('#fff2c4', '#ffd98c'), stroke('#a5603c', 5)) + line(bars, '#b9704a', 4)
  );
};

const board = ({ sign, tiles }: Occasion): string =>
  rect(243, 402, 264, 76, 14, verticalGradient('#fbd27a', '#d99a3c'), stroke('#a8662c', 3)) +
  rect(253, 411, 244, 58, 9, verticalGradient(darker(tiles, 0.22), darker(tiles, 0.42))) +
  svgText(sign, 44, 383, 455, `fill="#ffe6a0" letter-spacing="16"`);

/** Guild hall with members in front of it, for events of the guild. The view's panel covers the lower half. */
export function guildHall(kind: keyof typeof occasions): Art {
  const { tiles, crowd } = occasions[kind];
  const frame = rect(0, 0, WIDTH, sceneHeight, 0, '#000');
  const people = crowd.map(([who, x, y, size]) => group(standingPerson(who, ['hand']), { x, y, scale: size }));
  const layers = [
    daySky(WIDTH, true) + cloud(110, 300, 1) + cloud(650, 270, 1.1),
    group(skyline(WIDTH, 0, withAlpha('#e9b9c4', 0.7), 'guild hall'), { y: 640 }),
    drawEach([20, 730], (x) => tree(x, FLOOR - 10, 2, '#86c58a', '#f9b3c2')),
    rect(108, 396, 534, FLOOR - 396, 0, verticalGradient('#b7616a', '#e9a08c')) + lattice(148) + lattice(498),
    rect(272, 486, 206, FLOOR - 486, 12, emissiveGradient('#fff4cc', '#ffc978'), stroke('#a5603c', 6)),
    drawEach([116, 262, 488, 634], pillar),
    group(eaves(0, 320, 236, tiles), { x: 195, y: 396 }) + group(eaves(0, 210, 140, tiles), { x: 195, y: 342 }),
    board(occasions[kind]),
    paving(FLOOR, sceneHeight - FLOOR, WIDTH) + rect(0, FLOOR, WIDTH, 12, 0, verticalGradient('#fff0dc', '#c99b82')),
    bunting(362, WIDTH, FLAGS),
    lanterns([-20, 420], [240, 410], 3, '#f2605a') + lanterns([510, 410], [770, 420], 3, '#f2605a'),
    ellipse(375, FLOOR - 40, 420, 60, withAlpha('#5a2c4c', 0.16)),
    ...people,
    petalsInAir(WIDTH, 800, 26, kind),
  ];
  return art(WIDTH, sceneHeight, clipEach(frame, layers));
}
