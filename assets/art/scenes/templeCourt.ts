import { eaves } from '../shops/parts';
import { goldLeaf } from '../solids';
import {
  type Art,
  art,
  circle,
  clip,
  dice,
  each,
  ellipse,
  fade,
  group,
  lighter,
  line,
  many,
  path,
  radial,
  rect,
  stroke,
  vertical,
} from '../svg';
import { cloud, daySky, hills, petalsInAir, sceneHeight, sceneTop, tree } from './nature';
import { lotus, pine } from './plants';
import { joints } from './street';

const courtWidth = 1500;

/** Where the gods' pavilions stand: the middle of their steps, and the colour of their tiles. */
const pavilions: readonly (readonly [x: number, y: number, tiles: string])[] = [
  [250, 846, '#e2596b'],
  [750, 846, '#4fae8d'],
  [1250, 846, '#f08fae'],
  [500, 1330, '#ee9a3c'],
  [1000, 1330, '#8d62c9'],
];

/** Open to the front, with room for a statue. */
const pavilion = (tiles: string): string =>
  ellipse(0, 6, 210, 20, '#4a274030') +
  rect(-190, -26, 380, 32, 8, vertical('#fff6e8', '#d9b898')) +
  rect(-166, -52, 332, 30, 8, vertical('#fffaf0', '#e6c9aa')) +
  rect(-140, -360, 280, 312, 0, vertical('#8c4a58', '#c9787a')) +
  circle(0, -230, 128, radial('#fff0b8c0', '#ffd98c00')) +
  each([-150, 126], (x) => rect(x, -372, 24, 324, 6, vertical('#e8716a', '#b9474c'), stroke('#8c3048', 2))) +
  group(eaves(0, 236, 118, tiles), { x: -180, y: -374 }) +
  each(
    [-112, 112],
    (x) =>
      line(`M${x} -362V-334`, '#8c3048', 3) +
      ellipse(x, -314, 19, 22, radial('#ffe7a8', '#f2605a')) +
      rect(x - 9, -338, 18, 6, 2, goldLeaf) +
      line(`M${x} -292V-272`, goldLeaf, 4),
  );

/** The court of the flower gods, larger than the screen. */
export function templeCourt(): Art {
  const roll = dice('temple court');
  const ground = `M0 770Q375 744 750 764T1500 756V${sceneHeight}H0Z`;
  const pond = (x: number, y: number, half: number): string =>
    ellipse(x, y, half + 16, 66, vertical('#fff6e8', '#d9b898')) +
    ellipse(x, y - 4, half, 52, vertical('#6ec3d6', '#a9e6e2')) +
    each([-0.55, 0.05, 0.6], (way, i) => lotus(x + way * half, y + (i % 2) * 12, 0.7, '#f9a5b6'));
  return art(
    courtWidth,
    sceneHeight,
    daySky(courtWidth, true) +
      cloud(220, sceneTop + 120, 1.2) +
      cloud(820, sceneTop + 70, 1) +
      cloud(1270, sceneTop + 150, 1.3) +
      hills(courtWidth, 640, 230, '#b9dccb', 'temple far') +
      hills(courtWidth, 760, 150, '#9fd3a4', 'temple near') +
      each([40, 500, 1000, 1470], (x, i) => tree(x, 790, 1.7 + (i % 2) * 0.2, '#86c58a', '#f9b3c2')) +
      path(ground, vertical('#fdebd4', '#e9c3a0')) +
      clip(path(ground, '#000'), line(joints(800, 13, courtWidth, { width: 180, height: 66 }), '#d9ab8255', 3)) +
      each(pavilions.slice(0, 3), ([x, y, tiles]) => group(pavilion(tiles), { x, y })) +
      pond(750, 1000, 150) +
      pine(70, 1190, 1.7, '#7fc084') +
      pine(1430, 1190, 1.7, '#7fc084') +
      each(pavilions.slice(3), ([x, y, tiles]) => group(pavilion(tiles), { x, y })) +
      pond(110, 1450, 130) +
      pond(1390, 1450, 130) +
      many(40, () =>
        ellipse(roll.between(0, courtWidth), roll.between(1380, 1600), 6, 3, fade(lighter('#f79bb4', 0.2), 0.8)),
      ) +
      petalsInAir(courtWidth, sceneHeight, 40, 'temple'),
  );
}
