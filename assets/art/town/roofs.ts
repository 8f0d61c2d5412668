import { type IconName, iconArt } from '../icons';
import { nearLamp } from '../light';
import { eaves, pane, rimStroke, tiles, wall } from '../shops/parts';
import {
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  group,
  lighter,
  line,
  path,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';

/** Draws everything above the ground floor of a city house. The ground floor begins at y 214. */
export type Roof = (tint: string) => string;

const ridge = (x: number, y: number, width: number): string =>
  rect(x, y, width, 12, 5, verticalGradient('#ffeccb', '#dba06a'), rimStroke('#dba06a'));

const flag = (x: number, y: number, tint: string): string =>
  line(`M${x} ${y}V${y - 46}`, '#8a5a50', 4) +
  path(`M${x} ${y - 46}L${x + 40} ${y - 34}L${x} ${y - 20}Z`, tint, rimStroke(tint, 2));

/** Roofs of city houses, to be combined with a ground floor from `fronts` */
export const roofs = {
  /** Two tiers of curved eaves. */
  pagoda: (tint) =>
    wall(98, 118, 164, '#f9e6c8', 84) +
    eaves(118, 128, 74, tint) +
    drawEach([118, 164, 210], (x) => pane(x, 138, 32, 42, darker(tint, 0.2))) +
    eaves(232, 160, 92, tint),

  /** Three tiers of curved eaves, each smaller than the one below. */
  tower: (tint) =>
    wall(134, 60, 92, '#fbe9d0', 60) +
    eaves(58, 78, 52, tint) +
    pane(162, 70, 36, 34, darker(tint, 0.2)) +
    wall(112, 130, 136, '#f9e6c8', 64) +
    eaves(134, 106, 56, tint) +
    drawEach([132, 190], (x) => pane(x, 146, 38, 34, darker(tint, 0.2))) +
    eaves(230, 156, 78, tint),

  dome: (tint) =>
    path('M88 184Q92 84 180 70Q268 84 272 184Z', verticalGradient(lighter(tint, 0.4), tint), rimStroke(tint, 3)) +
    line('M128 180Q132 110 170 76M232 180Q228 110 190 76', withAlpha(darker(tint, 0.5), 0.35), 3) +
    circle(180, 60, 13, verticalGradient('#ffe9b8', '#f0b060'), rimStroke('#dba06a')) +
    rect(72, 178, 216, 18, 5, verticalGradient('#ffeccb', '#dba06a'), rimStroke('#dba06a')) +
    rect(40, 194, 280, 24, 5, verticalGradient('#fff6e4', '#e6be94'), rimStroke('#dba06a')),

  /** Steep tiled roof with two flags. */
  hall: (tint) =>
    tiles('M26 222L88 104H272L334 222Z', tint, 114, 222) +
    ridge(80, 94, 200) +
    flag(96, 96, '#f47a78') +
    flag(262, 96, '#fbb437'),

  /** Stage front with light bulbs along its arch. */
  theatre: (tint) => {
    const front = 'M44 218V150Q44 132 62 132H92Q110 62 180 56Q250 62 268 132H298Q316 132 316 150V218Z';
    const bulbs = drawMany(13, (i) => {
      const turn = Math.PI * (1 + i / 12);
      return circle(180 + Math.cos(turn) * 84, 150 + Math.sin(turn) * 80, 5, emissiveGradient('#fff3b0'));
    });
    return (
      path(front, verticalGradient(lighter(tint, 0.35), tint), rimStroke(tint, 3)) +
      path(front, 'none', stroke('#fff1de', 6)) +
      bulbs
    );
  },

  /** Round tiled roof with a large window. */
  barn: (tint) =>
    tiles('M30 222Q34 112 180 96Q326 112 330 222Z', tint, 110, 222) +
    ellipse(180, 166, 34, 34, emissiveGradient('#fff6cf', '#ffd98c'), stroke('#fff6e8', 7)) +
    line('M146 166H214M180 132V200', '#fff6e8', 4),

  /** Cloth roofs of three market stalls. */
  canvas: (tint) =>
    drawEach([40, 146, 252], (x, i) => {
      const cloth = i % 2 ? '#fff3e0' : tint;
      return path(
        `M${x - 12} 222L${x + 34} 150L${x + 80} 222Z`,
        verticalGradient(lighter(cloth, 0.3), cloth),
        rimStroke(cloth, 3),
      );
    }) + drawEach([74, 180, 286], (x) => flag(x, 152, '#fbb437')),
} as const satisfies Record<string, Roof>;

/** Round sign with an icon for the purpose of a city house, centred at `x`, `y`. */
export const tradeSign = (x: number, y: number, trade: IconName): string =>
  circle(x, y + 3, 36, '#8a4b3c') +
  circle(x, y, 36, verticalGradient('#ffe9b8', '#dd9a5c'), rimStroke('#dd9a5c', 2)) +
  circle(x, y, 30, emissiveGradient('#fffaf0')) +
  nearLamp(group(iconArt(trade).body, { x: x - 25, y: y - 25, scale: 0.5 }));
