import { type IconName, iconArt } from '../icons';
import { applyLight, lights } from '../light';
import { blossom, giltEdge } from '../ornaments';
import { type ShopName, shop } from '../shops';
import { eaves, lantern, pane } from '../shops/parts';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  glow,
  group,
  horizontalGradient,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { lanterns } from './festive';
import { chandelier, floorBoards, pottedPlant, rug, sofa, tallWindow, wallPaper } from './furniture';
import { daySky, PETAL_SHAPE, sceneHeight, skyline, tree } from './nature';
import { pavingJoints } from './street';

const WIDTH = 1000;
const FLOOR = 850;

const pillar = (x: number): string =>
  rect(
    x - 17,
    470,
    34,
    FLOOR - 460,
    6,
    horizontalGradient('#f28b7c', '#dd5a58@55', '#a93d4c'),
    stroke('#7d2c40', 2.5),
  ) +
  rect(x - 24, 486, 48, 20, 6, verticalGradient('#ffe6a6', '#e9a94e'), giltEdge) +
  rect(x - 26, FLOOR - 14, 52, 26, 6, verticalGradient('#fff4e0', '#d9b492'), stroke('#a9785a', 2));

/** Side wing of the house, open to the courtyard. */
const wing = (flip: boolean): string =>
  group(
    rect(-20, 500, 330, FLOOR - 496, 0, verticalGradient('#8c4a58', '#c97a70')) +
      drawEach([26, 118, 210], (x) => pane(x, 590, 66, 170, '#fff0d8')) +
      drawEach([8, 102, 196, 290], pillar) +
      rect(-30, 478, 350, 26, 6, verticalGradient('#ffe0a2', '#d9944c'), giltEdge) +
      group(eaves(0, 200, 130, '#4fa595'), { x: -36, y: 484 }) +
      drawEach([54, 148, 244], (x) => lantern(x, 520, 1.5)),
    flip ? { x: WIDTH, flip: true } : {},
  );

/** Folding screen behind the host, painted with a blossoming branch. */
const screen = (): string =>
  drawEach([-1, 0, 1], (side) =>
    group(
      rect(-58, -250, 116, 250, 8, verticalGradient('#c4474f', '#8c2f45'), stroke('#ffd98c', 6)) +
        rect(-45, -236, 90, 196, 4, verticalGradient('#fff8e8', '#ffe6c4')) +
        line(`M-40 -60Q-10 -110 ${-20 + side * 14} -150T34 -220`, '#a5705a', 5) +
        drawEach(
          [
            [-24, -96],
            [-8, -142],
            [16, -176],
            [4, -118],
            [30, -214],
            [-30, -168],
          ] as const,
          ([x, y], i) => blossom(x, y, 11 + (i % 3) * 2, i % 3 ? '#f79bb4' : '#ffd3da'),
        ),
      { x: 500 + side * 118, y: FLOOR + (side ? 10 : 0) },
    ),
  );

const dais = (): string =>
  ellipse(500, FLOOR + 62, 250, 34, '#4a274050') +
  path(`M286 ${FLOOR + 6}H714L742 ${FLOOR + 52}H258Z`, verticalGradient('#f7c9a0', '#dda070'), stroke('#8c4f3c', 3)) +
  rect(258, FLOOR + 52, 484, 20, 4, verticalGradient('#e0645f', '#a83c4c'), stroke('#7d2c40', 2.5)) +
  drawEach([320, 410, 500, 590, 680], (x) => circle(x, FLOOR + 62, 5, '#ffd98c'));

/** Courtyard on the evening of a feast. Leaves room for tables and guests, and for fireworks above the roofs. */
export function banquetCourtyard(): Art {
  const roll = seededRandom('banquet');
  return art(
    WIDTH,
    sceneHeight,
    applyLight(
      daySky(WIDTH) +
        skyline(WIDTH, FLOOR - 90, '#e9c9d4', 'banquet town') +
        drawEach([330, 430, 570, 670], (x, i) =>
          tree(x, FLOOR + 4, 1.7 + (i % 2) * 0.3, '#7fc58c', i % 2 ? '#f9b3c2' : '#ffd9c8'),
        ),
      lights.night,
    ) +
      applyLight(
        wing(false) +
          wing(true) +
          rect(0, FLOOR, WIDTH, sceneHeight - FLOOR, 0, verticalGradient('#d99a78', '#f3c59c@45', '#e0a27c')) +
          line(pavingJoints(FLOOR, 11, WIDTH, { width: 150, height: 72 }), '#a5614a38', 3) +
          path(`M420 ${FLOOR + 70}H580L700 ${sceneHeight}H300Z`, verticalGradient('#d94f55', '#b93a4c')) +
          line(`M432 ${FLOOR + 70}L322 ${sceneHeight}M568 ${FLOOR + 70}L678 ${sceneHeight}`, '#ffd98c', 7) +
          screen() +
          dais() +
          rect(0, FLOOR, WIDTH, 40, 0, verticalGradient('#4a274050', '#4a274000')) +
          drawEach(
            [
              [265, 1060],
              [735, 1060],
              [265, 1330],
              [735, 1330],
              [500, 930],
            ] as const,
            ([x, y]) => ellipse(x, y, 250, 100, glow('#ffe6a090', '#ffc86a00')),
          ) +
          lanterns([-40, 330], [520, 372], 8, '#f2605a') +
          lanterns([480, 372], [1040, 330], 8, '#fbb04e') +
          lanterns([-60, 190], [1060, 190], 12, '#e8739a') +
          pottedPlant(40, FLOOR + 60, 1) +
          pottedPlant(960, FLOOR + 60, 1) +
          drawMany(60, () =>
            group(path(PETAL_SHAPE, roll.pick(['#f7a8bd', '#ffd3da', '#ffe3c0'])), {
              x: roll.between(0, WIDTH),
              y: roll.between(FLOOR + 90, sceneHeight),
              turn: roll.between(0, 360),
              scale: roll.between(0.7, 1.3),
            }),
          ),
        lights.candles,
      ),
  );
}

const plate = (x: number, y: number, icon: IconName, size = 0.62): string =>
  ellipse(x, y + 6, 42 * size * 1.5, 15 * size * 1.5, '#4a274040') +
  ellipse(x, y, 42 * size * 1.5, 15 * size * 1.5, verticalGradient('#ffffff', '#e6d9e6'), stroke('#b99ab0', 2)) +
  group(iconArt(icon).body, { x: x - 50 * size, y: y - 78 * size, scale: size });

/** Round banquet table, 320 x 210, with or without dishes. */
export const banquetTable = (isLaid: boolean): Art =>
  art(
    320,
    210,
    ellipse(160, 186, 150, 20, '#4a274048') +
      path(
        'M14 86Q10 150 30 180Q60 192 84 178Q112 198 142 184Q170 200 200 184Q232 196 256 176Q280 186 292 176Q310 150 306 86Z',
        verticalGradient('#e7605f', '#b93a4c'),
        stroke('#7d2c40', 3),
      ) +
      line(
        'M60 120Q54 156 62 182M118 130Q114 160 118 186M202 130Q206 160 202 186M262 120Q268 156 260 178',
        '#8c2f4560',
        5,
      ) +
      line('M20 146Q160 196 300 146', '#ffd98c', 6) +
      ellipse(160, 86, 147, 58, verticalGradient('#fff8ea', '#ffe0bd'), stroke('#c98a5a', 3)) +
      ellipse(160, 84, 118, 44, 'none', stroke('#f2a08a', 3)) +
      (isLaid
        ? plate(92, 76, 'fish') + plate(226, 78, 'cake') + plate(160, 62, 'fruit', 0.56) + plate(160, 110, 'tea', 0.56)
        : blossom(160, 84, 20, '#f9a5b6') +
          drawEach([-70, 70], (x) => ellipse(160 + x, 86, 20, 8, '#ffffff', stroke('#d9b9a0', 2)))),
  );

const tints = [
  ['#f9cfc8', '#f08f8c', '#ee8f8c'],
  ['#d9e8d0', '#7fc0a4', '#6fb99a'],
  ['#e0d6f4', '#a98be6', '#9c86d8'],
  ['#fbe0bb', '#f5b04c', '#eda24a'],
] as const;

/** Living room in the preview of a player's home, 750 x 620. `family` is the number of its colour scheme. */
export function homePreview(family: number): Art {
  const [wall, drapes, carpet] = tints[family % tints.length]!;
  const [width, height] = [750, 620];
  return art(
    width,
    height,
    clip(
      rect(0, 0, width, height, 28, '#000'),
      group(wallPaper(width, 440, wall), {}) +
        tallWindow(60, 90, 130, 270, drapes) +
        tallWindow(560, 90, 130, 270, drapes) +
        rect(0, 440, width, 180, 0, verticalGradient(darker('#dba57c', 0.06), lighter('#dba57c', 0.35))) +
        clip(rect(0, 440, width, 180, 0, '#000'), group(floorBoards(width, 440, '#dba57c'), {})) +
        circle(375, 300, 300, radialGradient('#fff6d880', '#fff6d800')) +
        chandelier(375, 40) +
        lanterns([-20, 46], [300, 70], 4, '#f2605a') +
        lanterns([450, 70], [770, 46], 4, '#f2605a') +
        group(sofa(0, 0), { x: 150, y: 500, scale: 0.62 }) +
        rug(375, 560, 210, 40, carpet) +
        pottedPlant(650, 520, 1) +
        rect(0, 0, width, height, 28, 'none', stroke(withAlpha('#fff6e8', 0.9), 14)),
    ),
  );
}

/** Exploding firework. The outer sparks already fall. */
export const fireworkBurst = (x: number, y: number, size: number, tint: string): string =>
  group(
    circle(0, 0, size * 1.5, glow(withAlpha(tint, 0.6), withAlpha(tint, 0))) +
      drawEach(
        [
          [20, 1, tint],
          [14, 0.64, '#fff3c8'],
          [9, 0.34, lighter(tint, 0.5)],
        ] as const,
        ([count, reach, spark]) =>
          drawMany(count, (i) => {
            const turn = ((i + reach) * 2 * Math.PI) / count;
            const [dx, dy] = [Math.cos(turn) * size * reach, Math.sin(turn) * size * reach];
            const fall = size * reach * 0.12;
            return (
              line(`M${dx * 0.5} ${dy * 0.5}Q${dx * 0.8} ${dy * 0.8} ${dx} ${dy + fall}`, withAlpha(spark, 0.75), 2) +
              circle(dx, dy + fall, reach > 0.9 ? 3 : 2.4, lighter(spark, 0.4))
            );
          }),
      ) +
      circle(0, 0, size * 0.12, '#fffbe8'),
    { x, y },
  );

/** Fireworks over the roofs of the town, 592 x 190. */
export function fireworkSky(): Art {
  const [width, height] = [592, 190];
  const roll = seededRandom('fireworks');
  const roofs: readonly (readonly [ShopName, x: number, y: number])[] = [
    ['teahouse', -30, 104],
    ['patisserie', 92, 112],
    ['boutique', 206, 110],
    ['florist', 316, 96],
    ['jeweller', 420, 106],
    ['emporium', 512, 118],
  ];
  return art(
    width,
    height,
    clip(
      rect(0, 0, width, height, 24, '#000'),
      rect(0, 0, width, height, 0, verticalGradient('#2f2f78', '#6a4a9c@50', '#c9749a')) +
        drawMany(50, () => circle(roll.between(0, width), roll.between(0, 120), roll.between(0.8, 1.8), '#fff8dcd0')) +
        fireworkBurst(206, 38, 32, '#9fd8ff') +
        fireworkBurst(392, 34, 30, '#a8f0c0') +
        fireworkBurst(112, 62, 56, '#ff8f7a') +
        fireworkBurst(302, 66, 50, '#ffcf5a') +
        fireworkBurst(484, 60, 58, '#f98fd0') +
        applyLight(
          drawEach(roofs, ([name, x, y]) => group(shop(name).body, { x, y, scale: 0.36 })),
          lights.night,
        ),
    ) + rect(3, 3, width - 6, height - 6, 22, 'none', stroke('#ffe3a8', 6)),
  );
}
