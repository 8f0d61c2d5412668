import type { Region } from './cast';
import { regionGround } from './regions';
import { sceneHeight } from './scenes/nature';
import { type Art, art, clip, group, path, rect, stroke, vertical } from './svg';

/** From the north to the south: where each land begins, and how much of its view lies above that. */
const LANDS: readonly (readonly [region: Region, top: number, lift: number])[] = [
  ['塞北', 0, 60],
  ['中原', 590, 330],
  ['江南', 880, 420],
  ['岭南', 1170, 480],
];

const shore = (top: number): string =>
  `M0 ${top}Q120 ${top - 46} 260 ${top - 8}T500 ${top - 14}T750 ${top - 20}V${sceneHeight}H0Z`;

/** The four countries one above the other, as on a painted screen. */
export const fourLands = (): Art =>
  art(
    750,
    sceneHeight,
    LANDS.map(([region, top, lift], i) => {
      const land = group(regionGround(region, false), { y: top - lift, scale: 3.42 });
      const below = rect(0, top - lift + 1020, 750, sceneHeight, 0, '#e9f4dc');
      return i === 0
        ? land + below
        : clip(path(shore(top), '#000'), land + below) + path(shore(top), 'none', stroke('#fffaee', 10));
    }).join('') + rect(0, 0, 750, 420, 0, vertical('#5a3a8a30', '#5a3a8a00')),
  );
