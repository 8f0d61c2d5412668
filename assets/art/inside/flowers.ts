import { awningCloth, blossom } from '../ornaments';
import { brass, outlineStroke, shadedLine, shadedPath } from '../solids';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  ellipse,
  group,
  lighter,
  line,
  path,
  stroke,
  withAlpha,
} from '../svg';
import { finishes, panelledBlock } from './finish';
import { floorPatch, furnitureArt, isoBlock, isoPoint, onUprightFace } from './iso';

const rose = (x: number, y: number, r: number, tint: string): string =>
  group(
    drawEach([0, 72, 144, 216, 288], (turn) =>
      group(ellipse(0, -r * 0.5, r * 0.56, r * 0.5, tint, outlineStroke(tint, 1.6)), { turn }),
    ) +
      ellipse(0, 0, r * 0.62, r * 0.6, lighter(tint, 0.25), stroke(darker(tint, 0.2), 1.4)) +
      line(`M${-r * 0.3} 0Q0 ${-r * 0.5} ${r * 0.3} 0Q0 ${r * 0.4} ${-r * 0.12} ${r * 0.04}`, darker(tint, 0.25), 1.8),
    { x, y },
  );

const stem = (d: string): string => line(d, '#3f8058', 6) + line(d, '#7cc47e', 3.4);
const leaf = (x: number, y: number, turn: number): string =>
  group(path('M0 0Q-9 -14 0 -28Q9 -14 0 0Z', '#8ad08e', stroke('#3f8058', 1.6)), { x, y, turn });

/** Vase of roses that a friend gave, with a card, 96 x 150. */
export const vaseOfRoses = (): Art =>
  art(
    96,
    150,
    ellipse(48, 140, 28, 8, withAlpha('#4a2740', 0.2)) +
      stem('M46 92Q38 60 26 46M48 92V36M50 92Q58 60 72 48') +
      leaf(36, 74, -58) +
      leaf(60, 76, 56) +
      leaf(48, 66, -14) +
      rose(25, 42, 19, '#f2647c') +
      rose(72, 44, 18, '#f79bb4') +
      rose(48, 26, 22, '#ee5470') +
      shadedPath('M32 84Q48 92 64 84Q60 98 70 114Q72 138 48 140Q24 138 26 114Q36 98 32 84Z', '#8fd0e0', 40) +
      path('M29 116Q48 126 67 116', 'none', stroke('#fff6e4', 3)) +
      shadedLine('M34 92Q48 99 62 92', brass, 4) +
      group(path('M-13 -9H13V9H-13Z', '#fffaf0', stroke('#e0a860', 2)) + blossom(0, 0, 6, '#f47a78'), {
        x: 66,
        y: 108,
        turn: 10,
      }),
  );

/** Long low table for flowers from friends. Each vase has its own mat. */
export function flowerTable(): Art {
  const [columns, rows, high] = [1.6, 6.8, 32];
  const mats = [1.2, 3.4, 5.6].map((row) => {
    const [x, y] = isoPoint(columns / 2, row, high);
    const mat = circle(0, 0, 21, '#fffaf0', stroke('#f6b9b0', 3)) + blossom(0, 0, 15, '#f9b4bd', '#ffe08a');
    return `<g transform="translate(${x} ${y}) scale(1 0.5)">${mat}</g>`;
  });
  const valance = (cells: number): string => awningCloth(cells * 32, 11, Math.round(cells * 2), '#f58f92', '#fffaf0');
  return furnitureArt(
    columns,
    rows,
    high + 2,
    panelledBlock(finishes[0]!, { column: 0.1, row: 0.1, columns: 1.4, rows: 6.6, height: 26 }) +
      onUprightFace(valance(6.6), isoPoint(1.5, 6.7, 26), 'up') +
      onUprightFace(valance(1.4), isoPoint(0.1, 6.7, 26), 'down') +
      isoBlock({
        column: 0.04,
        row: 0.04,
        columns: 1.52,
        rows: 6.72,
        base: 26,
        height: 6,
        tint: '#d08c58',
        top: '#f6cc9c',
      }) +
      path(floorPatch(0.22, 0.25, columns - 0.44, rows - 0.5, high), '#f9b7ac', stroke('#fff3dc', 3)) +
      mats.join(''),
  );
}
