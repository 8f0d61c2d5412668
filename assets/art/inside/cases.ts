import { awningCloth, blossom } from '../ornaments';
import { brass, wood as oak, outlineStroke, shadedCircle, shadedLine } from '../solids';
import {
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  mix,
  path,
  rect,
  shadowColour,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { panelledBlock } from './finish';
import { floorPatch, furnitureArt, isoBlock, isoPoint, onUprightFace } from './iso';
import { type DrawFurniture, rowOfWares, wareColour, wareWithShadow } from './make';
import { wares } from './wares';

/** Shop counter with panels, a valance and goods on top. */
export const counter: DrawFurniture = (make) => {
  const { wood, cloth, trim } = make;
  const [columns, rows, high] = [1.7, 4.6, 52];
  const valance = (cells: number): string => awningCloth(cells * 32, 12, Math.round(cells * 2), cloth, '#fffaf0');
  return furnitureArt(
    columns,
    rows,
    114,
    isoBlock({
      column: 0.16,
      row: 0.16,
      columns: 1.38,
      rows: 4.28,
      height: 6,
      tint: mix(wood, shadowColour(wood), 0.6),
    }) +
      panelledBlock(make, { column: 0.1, row: 0.1, columns: 1.5, rows: 4.4, base: 6, height: high - 6 }) +
      onUprightFace(valance(4.4), isoPoint(1.6, 4.5, high), 'up') +
      onUprightFace(valance(1.5), isoPoint(0.1, 4.5, high), 'down') +
      isoBlock({
        column: 0.04,
        row: 0.04,
        columns: 1.62,
        rows: 4.52,
        base: high,
        height: 8,
        tint: cloth,
        top: '#ffeccd',
      }) +
      path(floorPatch(0.36, 0.3, 0.98, 4, high + 8), lighter(cloth, 0.46), stroke(trim, 2.4)) +
      path(floorPatch(0.46, 0.42, 0.78, 3.76, high + 8), 'none', stroke(withAlpha(cloth, 0.7), 1.4)) +
      rowOfWares(make, 4, [0.84, 4.5, high + 8], 0.43),
  );
};

/** Open shelf full of goods. Its front faces the lower right. */
export const shelf: DrawFurniture = (make) => {
  const { wood, cloth, trim, goods } = make;
  const [columns, rows, high] = [1.1, 3.8, 144];
  const width = 3.6 * 32;
  const boards = drawMany(3, (row) => {
    const top = 15 + row * 41;
    const name = goods[row % goods.length]!;
    return (
      rect(
        7,
        top,
        width - 14,
        36,
        3,
        verticalGradient(mix(wood, '#6b3348', 0.62), mix(wood, '#ffd9a8', 0.5)),
        outlineStroke(wood, 1.6),
      ) +
      drawEach([0, 1, 2], (i) =>
        group(wares[name](wareColour(cloth, i + row)), { x: 24 + i * 33.6, y: top + 36, scale: 0.365 }),
      ) +
      rect(5, top + 35, width - 10, 5, 2, lighter(wood, 0.5), outlineStroke(wood, 1.4))
    );
  });
  return furnitureArt(
    columns,
    rows,
    174,
    isoBlock({
      column: 0.14,
      row: 0.14,
      columns: 0.82,
      rows: 3.52,
      height: 5,
      tint: mix(wood, shadowColour(wood), 0.6),
    }) +
      panelledBlock(make, { column: 0.1, row: 0.1, columns: 0.9, rows: 3.6, base: 5, height: high - 5 }) +
      onUprightFace(rect(2, 2, width - 4, high - 9, 4, wood) + boards, isoPoint(1, 3.7, high), 'up') +
      onUprightFace(awningCloth(width, 14, 8, cloth, '#fffaf0'), isoPoint(1, 3.7, high), 'up') +
      isoBlock({
        column: 0.03,
        row: 0.03,
        columns: 1.04,
        rows: 3.74,
        base: high,
        height: 8,
        tint: cloth,
        top: lighter(cloth, 0.3),
      }) +
      path(floorPatch(0.16, 0.18, 0.78, 3.44, high + 8), 'none', stroke(trim, 2)) +
      wareWithShadow(goods[0]!, wareColour(cloth, 1), isoPoint(0.5, 1, high + 6), 0.4) +
      wareWithShadow('orchid', cloth, isoPoint(0.5, 2.9, high + 6), 0.4),
  );
};

const dyes = ['#f47a78', '#5fb6a4', '#a98be6', '#f5b04c', '#5a93d8', '#f79bb4'] as const;

/** Clothes rail, with other goods below it. */
export const rack: DrawFurniture = ({ wood, trim, cloth, fineness, goods: [clothes = 'dress', ...below] }) => {
  const [columns, rows, high] = [1, 4, 128];
  const post = (row: number): string => {
    const [x, y] = isoPoint(0.5, row);
    return (
      shadedLine(`M${x} ${y - 8}V${y - high}`, wood, 6) +
      shadedCircle(x, y - high - 3, 7, fineness > 2 ? brass : lighter(wood, 0.3)) +
      drawEach([0.3, 0.7], (share) => rect(x - 5, y - high * share, 10, 6, 2, trim, outlineStroke(wood, 1.4)))
    );
  };
  const [from, to] = [isoPoint(0.5, 0.24, high - 10), isoPoint(0.5, rows - 0.24, high - 10)];
  const count = 5;
  return furnitureArt(
    columns,
    rows,
    142,
    panelledBlock({ wood, trim, panel: () => '' }, { column: 0.06, row: 0.06, columns: 0.88, rows: 3.88, height: 9 }) +
      path(floorPatch(0.2, 0.2, 0.6, 3.6, 9), lighter(cloth, 0.4), stroke(trim, 2)) +
      post(0.24) +
      shadedLine(`M${from.join(' ')}L${to.join(' ')}`, fineness > 2 ? brass : oak, 4.6) +
      drawEach(below, (name, i) =>
        wareWithShadow(name, dyes[(i + 1) % dyes.length]!, isoPoint(0.5, 0.9 + i * 1.1, 8), 0.36),
      ) +
      drawMany(count, (i) => {
        const [x, y] = isoPoint(0.5, 0.72 + (i * (rows - 1.44)) / (count - 1), high - 10);
        return group(wares[clothes](dyes[(i + fineness) % dyes.length]!), { x, y: y + 64, scale: 0.72 });
      }) +
      post(rows - 0.24),
  );
};

/** Folding screen: one painting across four panels. */
export const foldingScreen: DrawFurniture = ({ wood, trim, cloth, goods: [name] }) => {
  const [columns, rows, high] = [0.5, 4, 122];
  const painted = name === 'scrolls';
  const leaf = (i: number): string => {
    const [near, far] = i % 2 ? [0.08, 0.42] : [0.42, 0.08];
    const [x, y] = isoPoint(near, rows - 0.04 - i * 0.98, high);
    const [tx, ty] = isoPoint(far, rows - 0.04 - (i + 1) * 0.98, high);
    const wide = 31;
    const picture = painted
      ? path(`M4 ${82 - i * 5}Q11 ${56 - (i % 2) * 14} 17 66T27 ${70 - i * 4}V96H4Z`, '#9cc0cc') +
        path(`M4 96V${90 - (i % 2) * 6}Q16 80 27 92V96Z`, '#6f9fa8') +
        (i === 2 ? rect(11, 22, 9, 9, 4.5, '#f4706a') : line('M10 20V40M16 20V34M22 20V44', '#7a5a6a', 2.4))
      : line(
          `M2 ${78 - i * 13}Q16 ${76 - i * 13} 29 ${65 - i * 13}M15 ${74 - i * 13}L${i % 2 ? 9 : 22} ${50 - i * 9}`,
          '#9a6a5a',
          3,
        ) +
        blossom(9, 66 - i * 13, 8, '#f47a98') +
        blossom(21, 54 - i * 10, 9.5, '#f9a5b6') +
        blossom(12 + i * 3, 86 - i * 3, 6, '#f7b6c4');
    return (
      `<g transform="matrix(${(tx - x) / wide} ${(ty - y) / wide} 0 1 ${x} ${y})">` +
      rect(
        0,
        0,
        wide,
        high - 4,
        3,
        verticalGradient(lighter(wood, i % 2 ? 0.24 : 0.02), wood),
        outlineStroke(wood, 2),
      ) +
      rect(4, 9, wide - 8, 88, 3, verticalGradient('#fffdf4', i % 2 ? '#ffefd8' : '#f7dcc4'), stroke(trim, 2)) +
      picture +
      rect(4, 101, wide - 8, 11, 2, cloth, stroke(trim, 1.6)) +
      '</g>'
    );
  };
  return furnitureArt(columns, rows, 128, drawEach([3, 2, 1, 0], leaf));
};
