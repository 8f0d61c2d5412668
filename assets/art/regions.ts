import type { Region } from './cast';
import { hills, skyline } from './scenes/nature';
import { palm, pine, willow } from './scenes/plants';
import { eaves } from './shops/parts';
import {
  circle,
  drawMany,
  group,
  horizontalGradient,
  lighter,
  line,
  mix,
  path,
  radialGradient,
  rect,
  verticalGradient,
} from './svg';

/** Pagoda with three roofs. `x` is its middle, `y` the foot of its upper roof. */
const tower = (x: number, y: number, scale: number): string =>
  group(
    rect(110, -10, 140, 480, 0, '#fff8ea') +
      eaves(0, 100, 40, '#e58a6a') +
      eaves(110, 125, 74, '#e58a6a') +
      eaves(230, 150, 96, '#e58a6a'),
    { x: x - 180 * scale, y, scale },
  );

/** Home regions of the partners, 220 x 300. Pale, because they are backgrounds for portraits. */
const views: Readonly<Record<Region, { readonly tint: string; readonly view: string }>> = {
  江南: {
    tint: '#7cc4dc',
    view:
      group(skyline(900, 0, '#fff6f2', 'water town'), { y: 190, scale: 0.34 }) +
      rect(0, 190, 220, 110, 0, verticalGradient('#8fd3de', '#c9efe6')) +
      path('M20 226Q110 130 200 226H178Q110 168 42 226Z', verticalGradient('#fffaf2', '#ecd0b8')) +
      group(willow(0, 0, 1, '#8fcf9c'), { x: 14, y: 214, scale: 0.56 }),
  },
  中原: {
    tint: '#f3b872',
    view:
      group(hills(750, 0, 200, '#f9d7ae', 'central'), { y: 210, scale: 0.4 }) +
      // Beside the head: directly behind it, the eaves would look like a part of the hair.
      tower(28, 100, 0.22) +
      tower(198, 124, 0.19),
  },
  岭南: {
    tint: '#86cba8',
    view:
      group(hills(750, 0, 260, '#b9e2c4', 'south'), { y: 216, scale: 0.4 }) +
      rect(0, 236, 220, 64, 0, '#a9dba8') +
      palm(30, 250, 0.86) +
      palm(196, 246, 0.98) +
      palm(168, 262, 0.6),
  },
  塞北: {
    tint: '#9db0e6',
    view:
      path('M-20 220L50 96L96 170L150 80L250 220Z', verticalGradient('#ffffff', '#b9c6ec@60', '#a9b9e4')) +
      rect(0, 214, 220, 90, 0, verticalGradient('#dce9c4', '#b5d3a4')) +
      pine(26, 244, 0.66, '#7fa9a0') +
      pine(200, 238, 0.74, '#7fa9a0'),
  },
};

export const regionTint = (region: Region): string => views[region].tint;

/** Background for the portrait of a partner from this region. `isPrecious` adds rays, for high-quality partners. */
export function regionBackground(region: Region, isPrecious: boolean): string {
  const { tint, view } = views[region];
  const rays = drawMany(12, (i) => group(path('M0 0L-14 -260H14Z', '#fff6c870'), { x: 110, y: 120, turn: i * 30 }));
  return (
    rect(0, 0, 220, 300, 0, verticalGradient(lighter(tint, 0.35), lighter(tint, 0.8))) +
    (isPrecious ? rays : '') +
    circle(110, 110, 120, radialGradient('#ffffffd0', '#ffffff00')) +
    group(view, { opacity: 0.8 }) +
    rect(0, 236, 220, 64, 0, verticalGradient(`${mix(tint, '#ffffff', 0.3)}00`, mix(tint, '#ffffff', 0.1))) +
    line('M0 3H220', horizontalGradient('#ffffff00', '#ffffff', '#ffffff00'), 2)
  );
}
