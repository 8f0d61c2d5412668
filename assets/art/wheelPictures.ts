import { blossom } from './ornaments';
import {
  type Art,
  art,
  circle,
  darker,
  drawMany,
  group,
  lighter,
  path,
  radialGradient,
  stroke,
  verticalGradient,
} from './svg';

const SIZE = 640;
const MIDDLE = SIZE / 2;
const SECTORS = 12;
const CLOTH = 278;
const turn = 360 / SECTORS;

/** Sector of the lottery wheel. Points up, with its tip at 0, 0. */
function slice(reach: number, fill: string, more = ''): string {
  const half = (turn / 2 / 180) * Math.PI;
  const x = Math.sin(half) * reach;
  const y = -Math.cos(half) * reach;
  return path(`M0 0L${-x} ${y}A${reach} ${reach} 0 0 1 ${x} ${y}Z`, fill, more);
}

const around = (count: number, body: (index: number) => string): string =>
  drawMany(count, (i) => group(body(i), { x: MIDDLE, y: MIDDLE, turn: (i * 360) / count }));

/** Lottery wheel with twelve sectors and a rim of lamps. The view adds the prizes. */
function wheel(): Art {
  const cloths = ['#ffd9cf', '#fff6e6', '#ffe6b8', '#fff6e6'];
  return art(
    SIZE,
    SIZE,
    circle(MIDDLE, MIDDLE + 8, 312, darker('#d79a4a', 0.35)) +
      circle(MIDDLE, MIDDLE, 312, verticalGradient('#ffe09a', '#f0a84a', '#d98733')) +
      circle(MIDDLE, MIDDLE, 300, verticalGradient('#f58d84', '#e0596a')) +
      around(24, (i) => circle(0, -289, 8, i % 2 ? '#fff3c4' : '#ffffff', stroke('#ffd36e', 3))) +
      circle(MIDDLE, MIDDLE, CLOTH, '#fff6e6', stroke('#e9a64e', 6)) +
      around(SECTORS, (i) => slice(CLOTH - 3, cloths[i % cloths.length]!, stroke('#f3c58a', 2))) +
      circle(MIDDLE, MIDDLE, CLOTH, radialGradient('#ffffffa0', '#ffffff00@60')) +
      around(SECTORS, () => blossom(0, -150, 9, '#ffb9b9', '#fff3c4')),
  );
}

/** Highlight for one sector. The view rotates the picture around the middle of the wheel. */
const wheelLight = (): Art =>
  art(
    SIZE,
    SIZE,
    group(slice(CLOTH - 3, verticalGradient('#ffd35ed0', '#fff0a840'), stroke('#ff9f3a', 7)), { x: MIDDLE, y: MIDDLE }),
  );

/** Button in the middle of the lottery wheel that makes the wheel spin. */
const hub = (): Art =>
  art(
    180,
    180,
    path('M90 0L116 52H64Z', verticalGradient('#ff9f8c', '#e0596a'), stroke('#fff3c4', 5)) +
      circle(90, 98, 74, darker('#d79a4a', 0.3)) +
      circle(90, 94, 74, verticalGradient('#ffe6a6', '#f0a84a')) +
      circle(90, 94, 62, verticalGradient(lighter('#ef626d', 0.25), '#d2475c'), stroke('#fff3c4', 4)),
  );

/** Pictures of the lottery wheel, by the name in `ui/kit/board/<name>`. */
export const wheelPictures: Readonly<Record<string, () => Art>> = { wheel, wheelLight, hub };
