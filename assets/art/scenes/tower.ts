import { eaves, lantern, pane } from '../shops/parts';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  path,
  rect,
  stroke,
  verticalGradient,
} from '../svg';
import { plumBranch } from './foreground';
import { cloud, daySky, hills, petalsInAir, sceneHeight, sceneTop, tree } from './nature';

const WIDTH = 750;
const STOREY = 1719;
/** Positions of the four landings in the picture of `towerStorey`, lowest first. Must match `climbing/stairs.ts`. */
const landings = [
  [150, 1550],
  [400, 1080],
  [150, 640],
  [400, 210],
] as const;
const [LEFT, RIGHT] = [44, 706];
const [WALL, PILLAR, TILES] = ['#ffeedd', '#e2655f', '#4fae9a'];

/** Stairs with a railing on each side. The upper end leans against the floor above. */
function flight(x1: number, y1: number, x2: number, y2: number): string {
  const count = Math.round((y1 - y2) / 24);
  const half = 38;
  const steps = drawMany(count, (i) => {
    const [x, y] = [x1 + ((x2 - x1) * i) / count, y1 + ((y2 - y1) * i) / count];
    return rect(x - half, y - 22, 2 * half, 22, 3, verticalGradient('#fff6e6', '#e3b98f'), stroke('#b98058', 1.6));
  });
  const rails = drawEach([-half, half], (side) => `M${x1 + side} ${y1 - 40}L${x2 + side} ${y2 - 16}`);
  return steps + line(rails, '#a6443f', 9) + line(rails, PILLAR, 5);
}

/** Rear wall of one floor of the tower, with lit windows and a railing. */
function backWall({ y, above }: Floor): string {
  const height = y - above;
  const middle = above + 78 + height / 2;
  const posts = drawMany(17, (i) => `M${LEFT + 46 + i * 36} ${y}v-44`);
  return (
    rect(
      LEFT + 22,
      above,
      RIGHT - LEFT - 44,
      height,
      0,
      verticalGradient(darker(WALL, 0.16), `${WALL}@50`, lighter(WALL, 0.3)),
    ) +
    drawEach([120, 280, 470, 630], (x) => pane(x - 38, middle - 66, 76, 116, '#c9655c', true)) +
    drawEach([200, 550], (x) => lantern(x, above + 156, 1.5)) +
    line(posts, '#e7a08a', 6) +
    line(`M${LEFT + 40} ${y - 46}H${RIGHT - 40}`, '#d9776c', 8) +
    drawEach([LEFT + 22, RIGHT - 46], (x) =>
      rect(x, above, 24, height, 4, verticalGradient('#f08a7c', '#c54f4c'), stroke('#9c3c42', 2)),
    )
  );
}

const deck = ({ y }: Floor): string =>
  group(eaves(0, 172, 158, TILES), { x: WIDTH / 2 - 180 * 2.02, y: y + 112, scale: 2.02 }) +
  rect(LEFT - 20, y, RIGHT - LEFT + 40, 26, 7, verticalGradient('#fff3df', '#dca878'), stroke('#a96f4c', 2)) +
  line(`M${LEFT - 8} ${y + 9}H${RIGHT + 8}`, '#ffffff90', 3);

interface Floor {
  readonly y: number;
  /** Vertical position (y) of the next higher floor. */
  readonly above: number;
}

/** Section of the tower with four floors, 750 x 1719. Taller towers are stacks of these sections. */
export function towerStorey(): Art {
  const floors = landings.map(([, y], i) => ({
    y: y + 12,
    above: (landings[i + 1]?.[1] ?? landings[0][1] - STOREY) + 12,
  }));
  const { y, above } = floors.at(-1)!;
  return art(
    WIDTH,
    STOREY,
    // The back wall of the storey below reaches into the bottom of this picture.
    drawEach([{ y: y + STOREY, above: above + STOREY }, ...floors], backWall) +
      drawEach(floors, deck) +
      flight(199, 1562, 400, 1092) +
      flight(411, 1092, 150, 652) +
      flight(209, 652, 400, 222) +
      flight(418, 222, 150, 1562 - STOREY) +
      flight(418, 222 + STOREY, 150, 1562),
  );
}

/** Roof of the tower, 750 x 520, placed on top of the highest section. */
export const towerRoof = (): Art =>
  art(
    WIDTH,
    520,
    line('M375 150V40', '#d99a48', 12) +
      drawMany(3, (i) =>
        ellipse(375, 128 - i * 30, 30 - i * 7, 13, verticalGradient('#ffe7a0', '#f0a848'), stroke('#b9783a', 2)),
      ) +
      circle(375, 34, 17, verticalGradient('#fff3c0', '#f7b04c'), stroke('#b9783a', 2)) +
      group(eaves(0, 96, 26, TILES), { x: 375 - 180 * 2.4, y: 280, scale: 2.4 }) +
      rect(180, 296, 390, 70, 0, verticalGradient(darker(WALL, 0.12), WALL)) +
      drawEach([230, 375, 520], (x) =>
        circle(x, 332, 20, verticalGradient('#fff6cf', '#ffcf78'), stroke('#c9655c', 5)),
      ) +
      group(eaves(0, 156, 78, TILES), { x: 375 - 180 * 2.2, y: 474, scale: 2.2 }) +
      rect(LEFT + 22, 496, RIGHT - LEFT - 44, 24, 0, darker(WALL, 0.1)),
  );

/** Garden at the foot of the tower, where the climb begins. */
export const towerFoot = (): Art =>
  art(
    WIDTH,
    300,
    path('M0 128Q190 96 375 110T750 118V300H0Z', verticalGradient('#bfe3a8', '#8fcb98')) +
      path('M40 300Q70 150 190 138H560Q690 150 716 300Z', verticalGradient('#fff1d8', '#ecc79c')) +
      tree(30, 170, 1.3, '#86c58a', '#f9b3c2') +
      tree(724, 170, 1.2, '#86c58a', '#f9b3c2'),
  );

/** Backdrop of the tower: sky, with hills far below. */
export const towerSky = (): Art =>
  art(
    WIDTH,
    sceneHeight,
    daySky(WIDTH, true) +
      cloud(90, sceneTop + 220, 1.3) +
      cloud(690, sceneTop + 420, 1.4) +
      cloud(40, sceneTop + 700, 1.5) +
      hills(WIDTH, 1240, 230, '#b9dccb', 'tower far') +
      hills(WIDTH, 1420, 200, '#9fd3a4', 'tower near') +
      rect(0, 1400, WIDTH, 240, 0, '#9fd3a4') +
      petalsInAir(WIDTH, sceneHeight, 26, 'tower') +
      plumBranch(false),
  );

/** Plate under a figure on a landing of the tower, 260 x 56. Golden if the player has won that floor. */
export const towerFloorPlate = (isTaken: boolean): Art => {
  const tint = isTaken ? '#f5b04c' : '#b98fa0';
  return art(
    260,
    56,
    ellipse(130, 30, 126, 24, verticalGradient(lighter(tint, 0.55), tint), stroke(darker(tint, 0.25), 3)) +
      ellipse(130, 28, 104, 17, 'none', stroke(lighter(tint, 0.7), 3)),
  );
};
