import { blossom } from '../ornaments';
import { brass, outlineStroke, shadedEllipse, shadedPath } from '../solids';
import {
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  mix,
  path,
  shadowColour,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { furnitureLeg, furnitureLegs, panelledBlock } from './finish';
import { floorPatch, furnitureArt, isoBlock, isoPoint, onUprightFace, roundShadow } from './iso';
import { type DrawFurniture, type FurnitureOptions, rowOfWares, wareWithShadow } from './make';

/** Table with a strip of cloth that hangs over its front end. */
const tableWithRunner = (make: FurnitureOptions, columns: number, rows: number, high: number): string => {
  const { wood, cloth, trim } = make;
  const [wide, long] = [columns - 0.08, rows - 0.08];
  const runner = columns * 0.5;
  const side = (columns - runner) / 2;
  return (
    furnitureLegs(make, columns, rows, high - 12) +
    panelledBlock(make, {
      column: 0.14,
      row: 0.14,
      columns: wide - 0.2,
      rows: long - 0.2,
      base: high - 18,
      height: 14,
    }) +
    isoBlock({ column: 0.04, row: 0.04, columns: wide, rows: long, base: high - 6, height: 6, tint: wood }) +
    path(
      floorPatch(side, 0.04, runner, long, high),
      verticalGradient(lighter(cloth, 0.4), lighter(cloth, 0.2)),
      stroke(trim, 2),
    ) +
    onUprightFace(
      path(
        `M0 0H${runner * 32}V18L${runner * 16} 26L0 18Z`,
        verticalGradient(lighter(cloth, 0.16), cloth),
        stroke(trim, 2),
      ) + blossom(runner * 16, 12, 6, '#fff6e4', trim),
      isoPoint(side, rows - 0.04, high),
      'down',
    )
  );
};

export const desk: DrawFurniture = (make) =>
  furnitureArt(1.5, 3.2, 100, tableWithRunner(make, 1.5, 3.2, 50) + rowOfWares(make, 3, [0.76, 3.2, 50], 0.45));

/** Table for two. It has cake on it while it is in use (`busy`). */
export const table: DrawFurniture = (make) => {
  const { goods, cloth, busy } = make;
  const high = 42;
  const [main = 'teapot', left = 'tea', right = left] = goods;
  return furnitureArt(
    1.9,
    1.9,
    88,
    tableWithRunner(make, 1.9, 1.9, high) +
      wareWithShadow(main, cloth, isoPoint(0.82, 0.82, high), 0.5) +
      wareWithShadow(left, cloth, isoPoint(0.4, 1.52, high - 3), 0.28) +
      wareWithShadow(right, cloth, isoPoint(1.52, 0.4, high - 3), 0.28) +
      (busy
        ? wareWithShadow('cake', cloth, isoPoint(1.12, 1.62, high - 3), 0.27) +
          wareWithShadow('cake', cloth, isoPoint(1.62, 1.12, high - 3), 0.27)
        : ''),
  );
};

/** Round table, set for six. */
export const round: DrawFurniture = ({ wood, cloth, trim, busy }) => {
  const size = 3.4;
  const [x, floor] = isoPoint(size / 2, size / 2);
  const y = floor - 42;
  const folds = drawMany(11, (i) => {
    const along = -80 + i * 16;
    const top = y + 44 * Math.sqrt(1 - (along / 93) ** 2);
    return `M${x + along} ${top + 4}l${along * 0.02} 9`;
  });
  const place = (turn: number): readonly [number, number] => {
    const angle = (turn * Math.PI) / 180;
    return [x + Math.cos(angle) * 66, y + Math.sin(angle) * 30];
  };
  const setting = ([px, py]: readonly [number, number]): string =>
    ellipse(px, py, 14, 7.4, '#fffaf0', outlineStroke('#e6c8b0', 1.4)) +
    (busy ? wareWithShadow('cake', cloth, [px, py + 2], 0.24) : ellipse(px, py, 8.6, 4.2, 'none', stroke(cloth, 1.3)));
  return furnitureArt(
    size,
    size,
    88,
    drawEach([172, 8, 128, 52], (turn) => {
      const angle = (turn * Math.PI) / 180;
      const [lx, ly] = [x + Math.cos(angle) * 76, floor + Math.sin(angle) * 36];
      return furnitureLeg(wood, trim, lx, ly, 38);
    }) +
      shadedPath(`M${x - 92} ${y}V${y + 14}A92 44 0 0 0 ${x + 92} ${y + 14}V${y}Z`, cloth) +
      line(folds, withAlpha(shadowColour(cloth), 0.6), 2.2) +
      line(`M${x - 90} ${y + 12}A90 43 0 0 0 ${x + 90} ${y + 12}`, trim, 3) +
      ellipse(x, y, 92, 44, verticalGradient(lighter(cloth, 0.8), lighter(cloth, 0.62)), outlineStroke(cloth, 2)) +
      ellipse(x, y, 84, 39.4, 'none', stroke(trim, 2.4)) +
      drawEach([200, 270, 340], (turn) => setting(place(turn))) +
      ellipse(x, y + 2, 38, 17, mix(wood, shadowColour(wood), 0.4)) +
      ellipse(x, y - 1, 38, 17, verticalGradient(lighter(wood, 0.5), lighter(wood, 0.2)), outlineStroke(wood, 1.8)) +
      wareWithShadow('teapot', cloth, [x - 14, y + 1], 0.46) +
      wareWithShadow('oranges', cloth, [x + 18, y + 4], 0.36) +
      drawEach([150, 30, 90], (turn) => setting(place(turn))),
    roundShadow([x, floor], 94, 42),
  );
};

/** Porcelain stool with a cushion. */
export const stool: DrawFurniture = ({ wood, cloth, trim }) => {
  const [x, floor] = isoPoint(0.425, 0.425);
  const y = floor - 20;
  return furnitureArt(
    0.85,
    0.85,
    24,
    shadedPath(
      `M${x - 17} ${y}Q${x - 26} ${y + 13} ${x - 16} ${y + 25}Q${x} ${y + 31} ${x + 16} ${y + 25}Q${x + 26} ${y + 13} ${x + 17} ${y}Z`,
      wood,
      22,
    ) +
      line(`M${x - 18} ${y + 20}Q${x} ${y + 28} ${x + 18} ${y + 20}`, trim, 2) +
      blossom(x, y + 15, 5.6, trim, cloth) +
      shadedEllipse(x, y, 20, 9.4, cloth) +
      ellipse(x, y - 0.6, 13, 5.2, 'none', stroke(trim, 1.4)),
    roundShadow([x + 1, floor + 4], 22, 7),
  );
};

/** Bench with a backrest, cushions and tea. */
export const bench: DrawFurniture = (make) => {
  const { wood, cloth, fineness } = make;
  const [columns, rows] = [1.3, 4.6];
  const cushion = (row: number, tint: string): string =>
    isoBlock({ column: 0.34, row, columns: 0.9, rows: 1.4, base: 18, height: 8, tint, top: lighter(tint, 0.2) }) +
    path(floorPatch(0.44, row + 0.12, 0.7, 1.16, 26), 'none', stroke(withAlpha('#fff6e4', 0.8), 1.5));
  const pillow = (row: number, tint: string): string => {
    const [x, y] = isoPoint(0.46, row, 28);
    return group(
      shadedPath('M-15 10Q-18 -4 -15 -17Q0 -21 15 -17Q18 -4 15 10Q0 14 -15 10Z', tint, 30) +
        blossom(0, -3, 7, '#fff6e4', tint),
      { x, y, turn: -20 },
    );
  };
  return furnitureArt(
    columns,
    rows,
    70,
    panelledBlock(make, { column: 0.04, row: 0.04, columns: 0.26, rows: 4.52, height: 58 }) +
      panelledBlock(make, { column: 0.3, row: 0.04, columns: 0.96, rows: 4.52, height: 18 }) +
      cushion(0.12, cloth) +
      cushion(1.6, fineness > 2 ? brass : lighter(cloth, 0.34)) +
      cushion(3.08, cloth) +
      pillow(0.76, '#f9a5b6') +
      pillow(3.7, fineness > 2 ? brass : '#ffe2ae') +
      isoBlock({ column: 0.5, row: 1.84, columns: 0.6, rows: 0.9, base: 26, height: 7, tint: wood }) +
      wareWithShadow('tea', cloth, isoPoint(0.8, 2.3, 32), 0.28),
  );
};
