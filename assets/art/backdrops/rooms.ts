import { nearLamp, nightOnly } from '../light';
import { bunting } from '../scenes/festive';
import { bookcase } from '../scenes/fittings';
import { chandelier, floorBoards, pottedPlant, rug, wallPaper } from '../scenes/furniture';
import { hills, sceneHeight, skyline, tree } from '../scenes/nature';
import { shadedLine, shadedPath, shadedRect } from '../solids';
import {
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
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import type { BackdropSetting, Place } from './place';

const WIDTH = 750;

function curtainedWindow(
  x: number,
  y: number,
  w: number,
  h: number,
  { outside, weather, cloth }: BackdropSetting,
): string {
  const shape = `M${x} ${y + h}V${y + w / 2}A${w / 2} ${w / 2} 0 0 1 ${x + w} ${y + w / 2}V${y + h}Z`;
  const drape =
    path(
      `M0 -20H${w * 0.5}Q${w * 0.42} ${h * 0.44} ${w * 0.06} ${h * 0.6}Q${w * 0.18} ${h * 0.84} ${w * 0.16} ${h + 30}H0Z`,
      horizontalGradient(darker(cloth, 0.16), lighter(cloth, 0.3), cloth),
      stroke(darker(cloth, 0.3), 2),
    ) + shadedRect(-4, h * 0.57, w * 0.16, 16, 6, '#ffd98c');
  return (
    clip(
      path(shape, '#000'),
      outside +
        skyline(WIDTH, y + h, '#e9c9d4', 'view') +
        hills(WIDTH, y + h, 70, weather.leaf, 'view') +
        tree(x + w * 0.7, y + h + 10, 1.4, weather.leaf, weather.bloom) +
        weather.air,
    ) +
    path(shape, 'none', stroke('#cfa183', 24)) +
    path(shape, 'none', stroke('#fffaf2', 17)) +
    line(`M${x + w / 2} ${y}V${y + h}M${x} ${y + h * 0.52}H${x + w}`, '#fffaf2', 9) +
    group(drape, { x: x - w * 0.2, y }) +
    group(drape, { x: x + w * 1.2, y, flip: true }) +
    shadedRect(x - w * 0.28, y - 34, w * 1.56, 22, 10, '#fbc878')
  );
}

const column = (x: number): string =>
  rect(x - 30, 300, 60, 660, 4, horizontalGradient('#ffffff', '#fbeee0@50', '#dcbba4'), stroke('#d0a68c', 2)) +
  line(`M${x - 14} 330V930M${x} 330V930M${x + 14} 330V930`, '#d9b49c60', 4) +
  shadedRect(x - 44, 274, 88, 34, 8, '#ffe3b0') +
  shadedRect(x - 46, 944, 92, 38, 8, '#ffe3b0');

/** Floor-standing candelabra with three flames, taller than a person. */
const candelabra = (x: number, y: number): string =>
  group(
    nightOnly(circle(0, -420, 230, glow('#ffe2a0a0', '#ffb86a00'))) +
      ellipse(0, 2, 62, 11, '#4a274038') +
      shadedLine('M0 -390V-14M-62 -372Q-58 -312 0 -308Q58 -312 62 -372', '#e9b45c', 8) +
      shadedRect(-46, -18, 92, 22, 9, '#e9b45c') +
      drawEach(
        [
          [-62, -372],
          [0, -394],
          [62, -372],
        ],
        ([cx = 0, cy = 0]) =>
          rect(cx - 8, cy - 42, 16, 44, 4, '#fffaf0', stroke('#e0bb94', 2)) +
          path(
            `M${cx} ${cy - 76}Q${cx + 13} ${cy - 52} ${cx} ${cy - 44}Q${cx - 13} ${cy - 52} ${cx} ${cy - 76}Z`,
            emissiveGradient('#fff3b0', '#ffb04a'),
          ),
      ),
    { x, y },
  );

/** Chequered marble floor in perspective. */
const danceFloor = (y: number, tint: string): string => {
  const rows = [0, 46, 108, 190, 300, 446, 644];
  const across = (column: number, down: number): number => 375 + column * (96 + down * 0.26);
  const at = (column: number, down: number): string => `${across(column, down).toFixed(0)} ${y + down}`;
  // Skip tiles outside the picture: a path that reaches far out crashes the SVG renderer once something is drawn over
  // it.
  const isSeen = (column: number, down: number): boolean =>
    across(column + 1, down) > 0 && across(column, down) < WIDTH;
  return (
    rect(0, y, WIDTH, sceneHeight - y, 0, verticalGradient('#fbeee0', '#fff8ee')) +
    path(
      rows
        .slice(1)
        .flatMap((down, row) =>
          Array.from({ length: 10 }, (_, i) => i - 5)
            .filter((column) => (column + row) % 2 === 0 && isSeen(column, rows[row]!))
            .map((column) => {
              const up = rows[row]!;
              return `M${at(column, up)}L${at(column + 1, up)}L${at(column + 1, down)}L${at(column, down)}Z`;
            }),
        )
        .join(''),
      verticalGradient(lighter(tint, 0.5), lighter(tint, 0.7)),
    ) +
    rect(0, y, WIDTH, 60, 0, verticalGradient('#4a274040', '#4a274000'))
  );
};

const ballroom: Place = {
  indoors: true,
  draw: (setting) =>
    wallPaper(WIDTH, 980, lighter(setting.cloth, 0.64)) +
    curtainedWindow(255, 360, 240, 520, setting) +
    danceFloor(980, setting.cloth) +
    column(70) +
    column(680) +
    chandelier(375, 190) +
    nearLamp(candelabra(124, 1090) + candelabra(626, 1090)) +
    ellipse(375, 1290, 300, 96, glow('#fff6d0b0', '#fff6d000')),
};

const stage: Place = {
  indoors: true,
  draw: ({ cloth, weather }) => {
    const fold = (x: number, width: number): string =>
      rect(x, 130, width, 900, 0, horizontalGradient(darker(cloth, 0.2), lighter(cloth, 0.16), darker(cloth, 0.24)));
    return (
      rect(0, 0, WIDTH, sceneHeight, 0, verticalGradient(darker(cloth, 0.62), darker(cloth, 0.36))) +
      drawMany(11, (i) => fold(i * 70 - 10, 71)) +
      drawEach([140, 375, 610], (x) =>
        path(
          `M${x - 16} 150H${x + 16}L${375 + (x - 375) * 0.4 + 190} 1250H${375 + (x - 375) * 0.4 - 190}Z`,
          verticalGradient('#fff6c8a0', '#fff6c800'),
        ),
      ) +
      drawEach([-1, 1], (side) =>
        group(
          shadedPath('M0 100H190Q170 420 40 640Q86 820 74 1060H0Z', cloth) +
            line('M50 110Q56 420 20 640M110 110Q100 400 34 630M40 660V1050', withAlpha(darker(cloth, 0.5), 0.4), 6) +
            shadedRect(-6, 622, 76, 26, 10, '#fbc878'),
          side < 0 ? { x: 0 } : { x: WIDTH, flip: true },
        ),
      ) +
      drawMany(6, (i) =>
        shadedPath(
          `M${i * 130 - 20} 90H${i * 130 + 130}Q${i * 130 + 110} 210 ${i * 130 + 55} 214Q${i * 130} 210 ${i * 130 - 20} 90Z`,
          lighter(cloth, 0.12),
        ),
      ) +
      shadedRect(-20, 70, 790, 34, 10, '#fbc878') +
      rect(0, 1020, WIDTH, sceneHeight - 1020, 0, verticalGradient('#c98a62', '#f0c096@20', '#d9a078')) +
      line(
        drawMany(13, (i) => `M${375 + (i - 6) * 70} 1020L${375 + (i - 6) * 150} ${sceneHeight}`),
        '#8a5a4c50',
        4,
      ) +
      ellipse(375, 1220, 290, 80, glow('#fff6d0a0', '#fff6d000')) +
      bunting(230, WIDTH, ['#fbc04e', '#fff1df', weather.bloom])
    );
  },
};

const study: Place = {
  indoors: true,
  draw: (setting) =>
    wallPaper(WIDTH, 990, '#f3dcc0') +
    curtainedWindow(280, 390, 190, 430, setting) +
    bookcase(-6, 330, 5, 'tea and letters') +
    bookcase(546, 330, 5, 'seasons') +
    floorBoards(WIDTH, 990, '#cf9a74') +
    rug(375, 1290, 310, 100, setting.cloth) +
    circle(375, 230, 150, glow('#fff0b890', '#fff0b800')) +
    line('M375 0V170', '#c98a5a', 6) +
    shadedPath('M305 230Q315 168 375 166Q435 168 445 230Z', setting.cloth) +
    pottedPlant(250, 1030, 1.1),
};

/** Indoor places for background pictures. */
export const rooms = { ballroom, stage, study } as const;
