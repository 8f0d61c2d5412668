import { blossom } from '../ornaments';
import { wallPaper } from '../scenes/furniture';
import { shadedRect } from '../solids';
import {
  circle,
  darker,
  drawEach,
  drawMany,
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
import type { Trade } from './goods';

const WIDTH = 720;

/** Joints between bricks. Every second row is shifted by half a brick. */
const courses = (wide: number, high: number, rows: number, tint: string): string =>
  line(
    drawMany(rows, (row) => `M0 ${row * high}H${WIDTH}`) +
      drawMany(rows, (row) =>
        drawMany(Math.ceil(WIDTH / wide) + 1, (i) => `M${i * wide + (row % 2 ? wide / 2 : 0)} ${row * high}v${high}`),
      ),
    tint,
    4,
  );

const ground = (tint: string): string =>
  rect(0, 0, WIDTH, 760, 0, verticalGradient(darker(tint, 0.04), lighter(tint, 0.35)));

/** Wall of each workshop, in the order of the trades. */
const walls: readonly ((tint: string) => string)[] = [
  // Glazed tiles with blossoms
  (tint) =>
    ground(tint) +
    line(
      drawMany(10, (i) => `M0 ${i * 80}H${WIDTH}M${i * 80} 0V760`),
      '#ffffffb0',
      6,
    ) +
    drawMany(23, (i) =>
      blossom(((i * 5 + 1) % 9) * 80 + 40, Math.floor((i * 5 + 1) / 9) * 80 + 40, 22, '#ffffffa0', '#f9a5b6'),
    ),
  // Bricks
  (tint) => ground(darker(tint, 0.12)) + courses(96, 44, 18, withAlpha(darker(tint, 0.5), 0.24)),
  // Cabinet with many small drawers
  (tint) =>
    ground(tint) +
    drawMany(9, (row) =>
      drawMany(7, (i) => {
        const [x, y] = [i * 104 - 4, row * 84 + 4];
        return (
          rect(
            x,
            y,
            98,
            78,
            8,
            verticalGradient(lighter(tint, 0.42), darker(tint, 0.06)),
            stroke(darker(tint, 0.18), 3),
          ) +
          circle(x + 49, y + 46, 8, '#f2c878', stroke('#b98a4a', 2)) +
          rect(x + 28, y + 14, 42, 16, 4, '#fffaf0')
        );
      }),
    ),
  // Wooden planks
  (tint) =>
    ground(darker(tint, 0.1)) +
    drawMany(9, (i) => rect(i * 84 - 8, 0, 80, 760, 0, horizontalGradient(lighter(tint, 0.3), darker(tint, 0.08)))) +
    drawEach([64, 640], (y) => shadedRect(-10, y, WIDTH + 20, 26, 6, darker(tint, 0.14))),
  (tint) => wallPaper(WIDTH, 760, tint),
];

/** Shelf with three finished products. */
const wares = ({ piece }: Trade, x: number, y: number): string =>
  drawEach([0, 1, 2], (i) => group(piece, { x: x + 46 + i * 84, y, scale: 0.62 })) +
  shadedRect(x - 6, y - 2, 272, 20, 6, '#dfa677') +
  path(`M${x + 24} ${y + 18}v26l24 -26ZM${x + 236} ${y + 18}v26l-24 -26Z`, '#b9785a');

/** Wall and shelves behind the master of a trade. `isLeft`: shelves on the left, master on the right. */
export const workshopWall = (number: number, trade: Trade, isLeft: boolean): string =>
  walls[(number - 1) % walls.length]!(trade.wall) +
  drawEach([236, 410, 584], (y) => wares(trade, isLeft ? 20 : 440, y));

/** Front of the table, with a cloth that shows the trade's product. */
export const tableFront = (y: number, wood: string, { piece, wall }: Trade): string =>
  rect(0, y, WIDTH, 260, 0, verticalGradient(lighter(wood, 0.16), darker(wood, 0.14))) +
  drawEach([26, 494], (x) =>
    rect(
      x,
      y + 44,
      200,
      170,
      12,
      verticalGradient(darker(wood, 0.1), lighter(wood, 0.12)),
      stroke(darker(wood, 0.3), 4),
    ),
  ) +
  drawEach([126, 594], (x) => blossom(x, y + 128, 40, lighter(wood, 0.34), '#ffe3a8')) +
  path(
    `M250 ${y}H470V${y + 190}L360 ${y + 232}L250 ${y + 190}Z`,
    verticalGradient(darker(wall, 0.06), lighter(wall, 0.3)),
    stroke(darker(wall, 0.34), 4),
  ) +
  path(`M264 ${y}V${y + 180}L360 ${y + 216}L456 ${y + 180}V${y}`, 'none', stroke('#fffaf0', 5)) +
  group(piece, { x: 360, y: y + 160, scale: 0.86 });
