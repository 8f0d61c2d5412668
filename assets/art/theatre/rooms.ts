import { heroineInSuit } from '../clothes/suits';
import { figureLayers } from '../figure';
import { iconArt } from '../icons';
import { applyLight, lights } from '../light';
import { blossom, giltEdge, giltFill } from '../ornaments';
import { lanterns } from '../scenes/festive';
import { dressingTable, floorBoards, rug } from '../scenes/furniture';
import { PETAL_SHAPE, sceneHeight } from '../scenes/nature';
import { lantern } from '../shops/parts';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  horizontalGradient,
  lighter,
  line,
  path,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { curtains, pelmet, pillar } from './playhouse';

const WIDTH = 750;
/** Vertical position (y) at which the wall meets the floor. */
const FLOOR = 880;

/** Entrance to the stage, with bright light behind its curtain. */
const portal = (half: number, height: number, open: number): string =>
  rect(-half - 22, -height - 26, half * 2 + 44, height + 26, 10, giltFill, stroke('#a96a2c', 3)) +
  rect(-half, -height, half * 2, height, 0, emissiveGradient('#fff6c8', '#ffd27c', '#f08a5a')) +
  ellipse(0, -8, half * 0.9, 26, emissiveGradient('#fffbe0')) +
  curtains(half, height, open) +
  group(pelmet(half, 40), { y: -height + 4 }) +
  drawEach([-1, 1], (side) => blossom(side * (half + 12), -height - 12, 24, '#ff9db1'));

/** Pool of light in the dim room, which marks a place that the player can tap. */
const pool = (x: number, y: number, reach: number): string =>
  ellipse(x, y, reach, reach * 0.42, glow('#ffe2a0a0', '#ffc07a00'));

// Foyer, with its furniture

const steam = (x: number, y: number): string =>
  line(`M${x} ${y}q-16 -22 0 -44t0 -44`, '#ffffff70', 9) +
  line(`M${x + 3} ${y - 4}q-16 -22 0 -44t0 -40`, '#ffffff60', 4);

/** Warm bath between stones, with a folding screen behind it, 300 wide. */
export const bath = (): string =>
  drawEach([-1, 0, 1], (side) =>
    group(
      rect(-46, -196, 92, 190, 6, verticalGradient('#7d4a8c', '#5a3470'), stroke('#ffd98c', 5)) +
        rect(-36, -184, 72, 132, 3, verticalGradient('#fff6ea', '#ffdcc8')) +
        line(`M-30 -66Q-6 -104 ${side * 8} -130T28 -172`, '#a5705a', 4) +
        drawMany(4, (i) => blossom(-22 + i * 15, -92 - i * 22, 9 + (i % 2) * 3, i % 2 ? '#f79bb4' : '#ffb3c2')),
      { x: side * 94, y: side ? 4 : -6 },
    ),
  ) +
  ellipse(0, 24, 156, 62, '#3a1c4a70') +
  ellipse(0, 14, 152, 58, verticalGradient('#f2e2d6', '#b99aa0'), stroke('#8c6478', 3)) +
  ellipse(0, 10, 124, 42, verticalGradient('#58c0c4', '#a5ece0')) +
  ellipse(-14, 4, 84, 20, '#ffffff48') +
  drawEach(
    [
      [-132, 30],
      [-96, 54],
      [-40, 66],
      [30, 66],
      [90, 56],
      [134, 28],
    ] as const,
    ([x, y], i) =>
      ellipse(x, y, 26, 15, verticalGradient('#e6d6dc', i % 2 ? '#a98ca0' : '#bda2ae'), stroke('#7d5a72', 2)),
  ) +
  drawEach([-70, -24, 20, 62, 4, 88], (x, i) => blossom(x, 2 + (i % 3) * 12, 10, i % 2 ? '#ff9db1' : '#fff0ee')) +
  drawEach([-66, 6, 72], (x) => steam(x, -12));

const celadon = verticalGradient('#d4f2dc', '#6fb99a');
const glazeEdge = stroke('#3f7a66', 2);

const teacup = (x: number, y: number): string =>
  group(
    ellipse(0, 2, 15, 5, '#8c4a4450') +
      path('M-11 -12H11Q10 2 0 2Q-10 2 -11 -12Z', celadon, glazeEdge) +
      ellipse(0, -12, 11, 3.6, '#c98a4a', glazeEdge),
    { x, y },
  );

const teapot = (x: number, y: number): string =>
  group(
    ellipse(0, 4, 34, 8, '#8c4a4450') +
      line('M26 -20Q50 -34 44 -10Q40 2 24 0', '#3f7a66', 9) +
      line('M26 -20Q50 -34 44 -10Q40 2 24 0', '#8fcfae', 5) +
      path('M-22 -2Q-38 -10 -40 -34L-30 -36Q-28 -22 -20 -18Z', celadon, glazeEdge) +
      path('M-20 -32H20Q34 -18 22 2Q0 10 -22 2Q-34 -18 -20 -32Z', celadon, glazeEdge) +
      path('M-20 -32Q0 -48 20 -32Q0 -26 -20 -32Z', verticalGradient('#e6f9ea', '#8fcfae'), glazeEdge) +
      circle(0, -43, 5, '#ffd98c', giltEdge) +
      blossom(0, -12, 11, '#fff1ee', '#ffc34d'),
    { x, y },
  );

const cakes = (x: number, y: number): string =>
  group(
    line('M0 6V-8', '#d99440', 6) +
      ellipse(0, -10, 30, 8, verticalGradient('#ffffff', '#f0d4c8'), stroke('#c98a5a', 2)) +
      drawEach([-15, 15, 0], (at, i) =>
        rect(
          at - 9,
          i === 2 ? -36 : -24,
          18,
          14,
          6,
          verticalGradient(i === 2 ? '#ffb3c2' : '#fff0c8', '#f2a08a'),
          stroke('#b3605c', 1.6),
        ),
      ) +
      circle(0, -40, 5, '#e8434c', stroke('#8c3048', 1.4)),
    { x, y },
  );

/** Tea table with two stools. */
export const teaTable = (): string =>
  ellipse(0, 30, 150, 34, '#3a1c4a70') +
  drawEach([-106, 106], (x) =>
    group(
      rect(-30, -20, 60, 46, 18, verticalGradient('#e8707a', '#a83c58'), stroke('#7d2c40', 2.5)) +
        ellipse(0, -20, 32, 13, verticalGradient('#ffd3c8', '#f29a92'), stroke('#7d2c40', 2.5)),
      { x, y: 10 },
    ),
  ) +
  rect(-12, -40, 24, 74, 4, '#8c4a44') +
  ellipse(0, 34, 46, 12, '#8c4a44') +
  ellipse(0, -44, 92, 32, verticalGradient('#f0b088', '#c9746a'), stroke('#7d2c40', 3)) +
  ellipse(0, -49, 80, 25, verticalGradient('#ffe3c4', '#f2b896')) +
  cakes(58, -56) +
  teapot(-20, -56) +
  teacup(-64, -42) +
  teacup(24, -36) +
  steam(-60, -92);

/** Large drum between two spears. */
export const drum = (): string =>
  rug(0, 16, 190, 52, '#8d62c9') +
  drawEach([-134, 134], (x) =>
    group(
      line(`M0 8L${x < 0 ? -14 : 14} -176`, '#c98a5a', 8) +
        group(
          path('M-10 0L0 -34L10 0Z', verticalGradient('#ffffff', '#b8c4da'), stroke('#6f7fa6', 2)) +
            path('M-14 2Q0 -8 14 2Q18 30 6 44Q0 30 -6 44Q-18 30 -14 2Z', '#e8434c'),
          { x: x < 0 ? -14 : 14, y: -176 },
        ),
      { x, y: 8 },
    ),
  ) +
  line('M-74 14L-46 -52M74 14L46 -52', '#8c3048', 14) +
  circle(0, -92, 84, verticalGradient('#f2605a', '#a8304a'), stroke('#7d2c40', 4)) +
  circle(0, -92, 68, verticalGradient('#fffaee', '#f6d9b4'), stroke('#ffd98c', 6)) +
  drawMany(16, (i) => {
    const turn = (i * Math.PI) / 8;
    return circle(Math.cos(turn) * 76, -92 + Math.sin(turn) * 76, 4, '#ffd98c');
  }) +
  blossom(0, -92, 34, '#f2707a', '#ffd98c') +
  line('M30 -20L96 -64M-30 -20L-96 -64', '#e0a878', 9) +
  drawEach([-96, 96], (x) => circle(x, -64, 9, '#e8434c', stroke('#8c3048', 2)));

/** Round window with a view of the garden at night. */
export const moonWindow = (x: number, y: number, r: number): string =>
  circle(x, y, r + 12, giltFill, stroke('#a96a2c', 3)) +
  clip(
    circle(x, y, r, '#000'),
    rect(x - r, y - r, 2 * r, 2 * r, 0, verticalGradient('#3f3a86', '#8a62b0@60', '#f0a0a0')) +
      circle(x + r * 0.36, y - r * 0.4, r * 0.5, glow('#fff4c8a0', '#ffe6a000')) +
      circle(x + r * 0.36, y - r * 0.4, r * 0.2, '#fff6d0') +
      line(
        `M${x - r} ${y + r * 0.1}Q${x - r * 0.3} ${y - r * 0.1} ${x - r * 0.1} ${y - r * 0.7}M${x - r * 0.46} ${y - r * 0.08}Q${x} ${y - r * 0.1} ${x + r * 0.3} ${y + r * 0.1}`,
        '#5c3450',
        7,
      ) +
      drawMany(9, (i) =>
        blossom(
          x - r * 0.8 + i * r * 0.16,
          y - r * (0.1 + (i % 3) * 0.24),
          9 + (i % 2) * 4,
          i % 2 ? '#ffb3c2' : '#ff8fa4',
        ),
      ),
  );

export const theatreWall = (tint: string): string =>
  rect(0, 0, WIDTH, FLOOR, 0, verticalGradient(darker(tint, 0.42), tint)) +
  drawMany(60, (i) =>
    blossom(
      (i % 8) * 104 + (Math.floor(i / 8) % 2) * 52,
      130 + Math.floor(i / 8) * 86,
      11,
      `${lighter(tint, 0.3)}60`,
      `${lighter(tint, 0.4)}60`,
    ),
  ) +
  rect(0, FLOOR - 96, WIDTH, 96, 0, verticalGradient('#8c3f54', '#b35a5c')) +
  rect(0, FLOOR - 102, WIDTH, 10, 0, '#ffd98c');

const balcony = (): string =>
  rect(-10, 470, WIDTH + 20, 26, 0, giltFill, giltEdge) +
  drawMany(26, (i) => rect(i * 30 + 4, 404, 9, 68, 4, verticalGradient('#f28b7c', '#a93d4c'))) +
  rect(-10, 394, WIDTH + 20, 16, 6, verticalGradient('#f28b7c', '#b9474c'), stroke('#7d2c40', 2));

const fallen = (seed: string): string => {
  const roll = seededRandom(seed);
  return drawMany(34, () =>
    group(path(PETAL_SHAPE, emissiveGradient(roll.pick(['#f7a8bd', '#ffd3da', '#ffe3c0']))), {
      x: roll.between(0, WIDTH),
      y: roll.between(FLOOR + 30, sceneHeight),
      turn: roll.between(0, 360),
      scale: roll.between(0.7, 1.3),
    }),
  );
};

/** Foyer of the theatre, where the player can rest at the bath, the tea table and the drum. */
export const theatreFoyer = (): Art =>
  art(
    WIDTH,
    sceneHeight,
    applyLight(
      theatreWall('#8a4a86') +
        balcony() +
        floorBoards(WIDTH, FLOOR, '#d0906c') +
        path(`M285 ${FLOOR}H465L580 ${sceneHeight}H170Z`, verticalGradient('#d94f55', '#a8344c')) +
        line(`M296 ${FLOOR}L190 ${sceneHeight}M454 ${FLOOR}L560 ${sceneHeight}`, '#ffd98c', 7) +
        drawEach([48, 702], (x) => group(pillar(0, FLOOR - 60, 52), { x, y: FLOOR + 10 })) +
        group(portal(148, 306, 0.58), { x: 375, y: FLOOR }),
      lights.candles,
    ) +
      pool(375, FLOOR + 30, 260) +
      pool(182, 1130, 210) +
      pool(568, 1130, 210) +
      pool(375, 1390, 240) +
      applyLight(
        group(bath(), { x: 180, y: 1120, scale: 0.98 }) +
          group(teaTable(), { x: 572, y: 1134, scale: 1.06 }) +
          group(drum(), { x: 375, y: 1390 }) +
          drawEach([140, 610], (x) => lantern(x, 560, 2.6)) +
          lanterns([-30, 330], [780, 330], 9, '#f2605a'),
        lights.candles,
      ) +
      fallen('foyer'),
  );

// Backstage

/** Outfit on a stand. */
function costume(suit: number): string {
  const { worn } = heroineInSuit(suit);
  const cloth = drawEach(
    figureLayers.filter((layer) => !['behind', 'body', 'shoes', 'legwear', 'face', 'hair', 'hand'].includes(layer)),
    (layer) => drawEach(worn, (piece) => piece[layer] ?? ''),
  );
  return (
    ellipse(0, 712, 120, 18, '#3a1c4a70') +
    line('M0 70V706M-70 712Q0 690 70 712', '#c98a5a', 14) +
    cloth +
    circle(0, 60, 20, giltFill, stroke('#a96a2c', 3))
  );
}

const bulbs = (x: number, y: number, reach: number): string =>
  drawMany(11, (i) => {
    const turn = Math.PI * (0.86 + (i * 1.28) / 10);
    const [bx, by] = [x + Math.cos(turn) * reach, y + Math.sin(turn) * reach];
    return (
      circle(bx, by, 22, glow('#fff0b0a0', '#ffd98a00')) + circle(bx, by, 8, emissiveGradient('#fffbe0', '#ffe08a'))
    );
  });

/** Table piled with scripts. */
const scripts = (): string =>
  ellipse(0, 26, 150, 22, '#3a1c4a70') +
  drawEach([-108, 108], (x) => rect(x - 8, -60, 16, 84, 4, '#8c4a44')) +
  rect(-134, -78, 268, 26, 8, verticalGradient('#f0b088', '#c9746a'), stroke('#7d2c40', 3)) +
  rect(-120, -54, 240, 30, 4, verticalGradient('#c9746a', '#9c4a54'), stroke('#7d2c40', 2)) +
  drawEach(['#f2807a', '#fbc46a', '#62b79c', '#a48be0', '#6fa8dc'], (tint, i) =>
    rect(
      -116 + (i % 2) * 9,
      -96 - i * 18,
      92,
      18,
      4,
      horizontalGradient(lighter(tint, 0.3), tint),
      stroke(darker(tint, 0.4), 2),
    ),
  ) +
  path('M-8 -82Q24 -100 54 -84Q84 -100 118 -82V-94Q84 -112 54 -96Q24 -112 -8 -94Z', '#fffaee', stroke('#c9a07a', 2)) +
  group(iconArt('brush').body, { x: 66, y: -168, scale: 0.8 }) +
  group(iconArt('tea').body, { x: -6, y: -150, scale: 0.56 });

/** Room behind the stage, with mirrors and costumes. */
export const theatreBackstage = (): Art =>
  art(
    WIDTH,
    sceneHeight,
    applyLight(
      rect(0, 0, WIDTH, FLOOR, 0, verticalGradient('#4a2c5c', '#7a4a7c')) +
        drawMany(13, (i) => rect(i * 60 - 14, 0, 61, FLOOR, 0, horizontalGradient('#5c2c50', '#96486c', '#54284a'))) +
        rect(-10, 366, WIDTH + 20, 24, 0, verticalGradient('#c98a5a', '#8c5a44'), stroke('#6f4038', 2)) +
        drawEach([92, 226, 530, 664], (x, i) => line(`M${x} 0V${330 + (i % 2) * 40}`, '#d9b48c', 5)) +
        floorBoards(WIDTH, FLOOR, '#b9805f') +
        path(`M250 ${FLOOR}H500L640 1260H110Z`, verticalGradient('#ffe6a8b0', '#ffe6a800')) +
        group(portal(166, 380, 0.44), { x: 375, y: FLOOR }),
      lights.candles,
    ) +
      pool(375, FLOOR + 20, 300) +
      pool(182, 1140, 210) +
      pool(568, 1140, 210) +
      applyLight(
        drawEach(
          [
            [122, 74],
            [121, 676],
          ] as const,
          ([suit, x]) => group(costume(suit), { x, y: 610, scale: 0.44 }),
        ) +
          group(dressingTable(0, 0), { x: 62, y: 884, scale: 1.2 }) +
          group(scripts(), { x: 576, y: 1126, scale: 1.04 }) +
          rug(387, 1440, 210, 56, '#c9587f') +
          group(costume(123), { x: 387, y: 1118, scale: 0.46 }) +
          lanterns([-30, 300], [780, 300], 9, '#fbb04e'),
        lights.candles,
      ) +
      bulbs(176, 812, 100) +
      fallen('backstage'),
  );
