import { godFlowers } from '../godFlowers';
import { blossom } from '../ornaments';
import { eaves, lantern } from '../shops/parts';
import { goldLeaf, shadedCircle } from '../solids';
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
  group,
  horizontalGradient,
  lighter,
  line,
  mirrorPair,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { cloud, daySky, hills, petalsInAir, sceneHeight, sceneTop, tree } from './nature';
import { lotus, pine } from './plants';
import { pavingJoints } from './street';

const courtWidth = 1500;

type FlowerName = keyof typeof godFlowers;

/** Pavilions of the five flower gods. `x` and `y` are the middle of the pavilion's steps. */
const pavilions: readonly (readonly [x: number, y: number, tiles: string, flower: FlowerName, petals: string])[] = [
  [250, 846, '#e2596b', 'plum', '#f47a8c'],
  [750, 846, '#4fae8d', 'orchid', '#8f7fd8'],
  [1250, 846, '#f08fae', 'lotus', '#f79bb4'],
  [500, 1330, '#ee9a3c', 'chrysanthemum', '#fbb437'],
  [1000, 1330, '#8d62c9', 'peony', '#e0609c'],
];

/** Pavilion with an open front and room for a statue. */
function pavilion(tiles: string, flower: FlowerName, petals: string): string {
  const { bloom, blooms, stalk } = godFlowers[flower];
  const bed = (x: number): string =>
    group(
      stalk('#8a5a4c', '#6cb07a') +
        drawEach(blooms, ([bx, by, size]) => bloom(bx, by, size, lighter(petals, 0.15), '#fff3c8')),
      { x, y: -46, scale: 0.94 },
    ) +
    path(
      `M${x - 34} -34H${x + 34}L${x + 26} 8H${x - 26}Z`,
      verticalGradient('#fff6e8', '#d9b898'),
      stroke('#a97a5c', 2),
    ) +
    rect(x - 38, -40, 76, 12, 5, verticalGradient('#fffaf0', '#e6c9aa'), stroke('#a97a5c', 2));
  const drape =
    path(
      'M-128 -362H-40Q-52 -250 -116 -214Q-108 -130 -122 -52H-128Z',
      verticalGradient(lighter(tiles, 0.3), tiles),
      stroke(darker(tiles, 0.3), 2),
    ) +
    line('M-104 -356Q-104 -270 -122 -222M-76 -356Q-80 -270 -114 -218', withAlpha(darker(tiles, 0.4), 0.5), 4) +
    rect(-130, -222, 24, 11, 5, goldLeaf);
  return (
    ellipse(0, 6, 222, 20, '#4a274030') +
    rect(-190, -26, 380, 32, 8, verticalGradient('#fff6e8', '#d9b898')) +
    rect(-166, -52, 332, 30, 8, verticalGradient('#fffaf0', '#e6c9aa')) +
    rect(-140, -360, 280, 312, 0, verticalGradient('#8c4a58', '#c9787a')) +
    circle(0, -230, 128, radialGradient('#fff0b8c0', '#ffd98c00')) +
    drawMany(24, (i) => group(path('M-3 -92L0 -122L3 -92Z', '#ffe6a870'), { y: -230, turn: i * 15 })) +
    circle(0, -230, 88, 'none', stroke('#ffe6a880', 4)) +
    mirrorPair(drape) +
    drawEach([-150, 126], (x) =>
      rect(x, -372, 24, 324, 6, horizontalGradient('#f59a86', '#e2655f', '#b8474f'), stroke('#8c3048', 2)),
    ) +
    mirrorPair(rect(120, -62, 36, 14, 4, verticalGradient('#fff0bf', '#e9a94c'), stroke('#a5603c', 2))) +
    rect(-164, -378, 328, 18, 4, verticalGradient('#5fae8c', '#3f7f74'), stroke('#2f5a5a', 2)) +
    drawMany(11, (i) => circle(-140 + i * 28, -369, 4, '#ffd98c')) +
    group(eaves(0, 128, 74, tiles), { x: -180, y: -424 }) +
    group(eaves(0, 236, 118, tiles), { x: -180, y: -374 }) +
    rect(-82, -488, 164, 13, 6, verticalGradient('#fff0bf', '#e9a94c'), stroke('#a5603c', 2)) +
    shadedCircle(0, -492, 12, goldLeaf) +
    shadedCircle(0, -508, 7, goldLeaf) +
    circle(0, -384, 33, verticalGradient('#fff0bf', '#e9a94c'), stroke('#a5603c', 3)) +
    circle(0, -384, 26, '#fffaf0') +
    bloom(0, -384, 22, petals, '#ffe08a') +
    drawEach([-112, 112], (x) => lantern(x, -340, 1.5)) +
    drawEach([-196, 196], bed)
  );
}

/** Incense burner in front of the pavilions. */
const censer = (x: number, y: number): string =>
  group(
    ellipse(0, 4, 92, 14, '#4a274038') +
      line('M0 -150q-22 -26 0 -52t0 -52M22 -150q20 -22 4 -44t4 -44', '#ffffff80', 8) +
      drawEach([-44, 0, 44], (at) =>
        path(
          `M${at - 9} -34H${at + 9}L${at + 6} 2H${at - 6}Z`,
          verticalGradient('#d9a04e', '#96602e'),
          stroke('#7a4a2a', 2),
        ),
      ) +
      line('M-62 -92Q-92 -96 -86 -128M62 -92Q92 -96 86 -128', '#7a4a2a', 13) +
      line('M-62 -92Q-92 -96 -86 -128M62 -92Q92 -96 86 -128', '#e0a84e', 8) +
      path(
        'M-70 -104H70Q78 -28 0 -24Q-78 -28 -70 -104Z',
        horizontalGradient('#ffe6a6', '#e0a04e@45', '#a9682e'),
        stroke('#7a4a2a', 3),
      ) +
      rect(-78, -116, 156, 17, 7, verticalGradient('#fff0bf', '#d99440'), stroke('#7a4a2a', 2.5)) +
      drawEach([-22, 0, 22], (at) => line(`M${at} -116V-150`, '#c8475c', 4) + circle(at, -152, 4, '#ffb45a')) +
      blossom(0, -66, 22, '#fff0c8', '#c9792e'),
    { x, y },
  );

const stoneLantern = (x: number, y: number): string =>
  group(
    ellipse(0, 2, 42, 8, '#4a274030') +
      rect(-30, -14, 60, 16, 4, verticalGradient('#fff6e8', '#cfae92'), stroke('#a97a5c', 2)) +
      rect(-11, -66, 22, 54, 3, horizontalGradient('#fff6e8', '#cfae92'), stroke('#a97a5c', 2)) +
      rect(-30, -78, 60, 14, 4, verticalGradient('#fff6e8', '#cfae92'), stroke('#a97a5c', 2)) +
      circle(0, -98, 44, radialGradient('#ffe2a0a0', '#ffc07a00')) +
      rect(-22, -118, 44, 40, 4, emissiveGradient('#fffbe0', '#ffc468'), stroke('#a97a5c', 4)) +
      path(
        'M-44 -116Q-18 -124 -10 -146H10Q18 -124 44 -116Z',
        verticalGradient('#fff6e8', '#cfae92'),
        stroke('#a97a5c', 2),
      ) +
      shadedCircle(0, -150, 6, '#e6c9aa'),
    { x, y },
  );

/** Backdrop of the flower gods' temple, two screens wide. */
export function templeCourt(): Art {
  const roll = seededRandom('temple court');
  const ground = `M0 770Q375 744 750 764T1500 756V${sceneHeight}H0Z`;
  const pond = (x: number, y: number, half: number): string =>
    ellipse(x, y, half + 16, 66, verticalGradient('#fff6e8', '#d9b898')) +
    ellipse(x, y - 4, half, 52, verticalGradient('#6ec3d6', '#a9e6e2')) +
    drawEach([-0.55, 0.05, 0.6], (way, i) => lotus(x + way * half, y + (i % 2) * 12, 0.7, '#f9a5b6'));
  return art(
    courtWidth,
    sceneHeight,
    daySky(courtWidth, true) +
      cloud(220, sceneTop + 120, 1.2) +
      cloud(820, sceneTop + 70, 1) +
      cloud(1270, sceneTop + 150, 1.3) +
      hills(courtWidth, 640, 230, '#b9dccb', 'temple far') +
      hills(courtWidth, 760, 150, '#9fd3a4', 'temple near') +
      drawEach([40, 500, 1000, 1470], (x, i) => tree(x, 790, 1.7 + (i % 2) * 0.2, '#86c58a', '#f9b3c2')) +
      path(ground, verticalGradient('#fdebd4', '#e9c3a0')) +
      clip(path(ground, '#000'), line(pavingJoints(800, 13, courtWidth, { width: 180, height: 66 }), '#d9ab8255', 3)) +
      drawEach(pavilions.slice(0, 3), ([x, y, ...look]) => group(pavilion(...look), { x, y })) +
      pond(750, 1000, 150) +
      pine(70, 1190, 1.7, '#7fc084') +
      pine(1430, 1190, 1.7, '#7fc084') +
      drawEach(pavilions.slice(3), ([x, y, ...look]) => group(pavilion(...look), { x, y })) +
      pond(110, 1450, 130) +
      pond(1390, 1450, 130) +
      drawEach([270, 1230], (x) => stoneLantern(x, 1470)) +
      censer(750, 1466) +
      drawMany(40, () =>
        ellipse(roll.between(0, courtWidth), roll.between(1380, 1600), 6, 3, withAlpha(lighter('#f79bb4', 0.2), 0.8)),
      ) +
      petalsInAir(courtWidth, sceneHeight, 40, 'temple'),
  );
}
