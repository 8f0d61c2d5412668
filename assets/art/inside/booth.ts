import { awningCloth, blossom } from '../ornaments';
import { brass, outlineStroke, shadedCircle, shadedLine, shadedPath } from '../solids';
import {
  circle,
  clip,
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
import { furnitureArt, isoBlock, isoPoint, onUprightFace, polygonPath } from './iso';
import type { DrawFurniture } from './make';
import { wares } from './wares';

/** Painted views on the walls of tea-house booths, 70 x 66. Each booth is named after its picture. */
export const boothPictures = {
  rain: () =>
    path('M0 66V50Q18 34 36 48T70 44V66Z', '#8fc0b8') +
    line(
      drawMany(7, (i) => `M${9 + i * 10} ${8 + (i % 3) * 9}l-4 13M${4 + i * 11} ${34 + (i % 2) * 8}l-3 9`),
      '#6fa0d0',
      2,
    ) +
    path('M26 50Q28 34 45 33Q60 35 62 50Q53 46 45 50Q35 46 26 50Z', '#f47a78', stroke('#a8485e', 1.5)),
  pine: () =>
    line('M8 66Q24 50 26 34T46 12', '#9a6a50', 5) +
    drawEach(
      [
        [20, 38],
        [46, 34],
        [38, 14],
        [56, 18],
      ],
      ([x = 0, y = 0]) =>
        path(
          `M${x - 14} ${y + 5}Q${x - 11} ${y - 7} ${x} ${y - 7}Q${x + 11} ${y - 7} ${x + 14} ${y + 5}Z`,
          '#5fa884',
          stroke('#38785a', 1.4),
        ),
    ),
  bamboo: () =>
    drawEach([12, 27, 60], (x, i) => {
      const tint = i === 1 ? '#7cc48f' : '#4f9a66';
      return (
        line(`M${x} 68Q${x + 1} 30 ${x + 7 - i * 5} -4`, tint, 6) + line(`M${x - 2} 44h5M${x} 20h5`, '#e4f6d0', 2.4)
      );
    }) +
    drawEach(
      [
        [31, 16, 100],
        [31, 16, 140],
        [32, 17, 64],
        [58, 30, -110],
        [58, 30, -150],
        [58, 29, -72],
        [16, 44, 120],
        [16, 44, 160],
      ],
      ([x = 0, y = 0, turn = 0]) =>
        group(path('M0 0Q-7 -11 0 -25Q7 -11 0 0Z', '#8fd08e', stroke('#3f8058', 1.4)), { x, y, turn }),
    ),
  moon: () =>
    rect(0, 0, 70, 66, 0, verticalGradient('#5f78c0', '#c0a8e0')) +
    circle(42, 26, 17, '#fff3c0') +
    path('M0 66V54Q18 44 34 54T70 50V66Z', '#4f5a9c') +
    drawEach([10, 22, 62], (x, i) => circle(x, 12 + i * 9, 1.8, '#fffbe6')),
  lotus: () =>
    path('M0 66V48H70V66Z', '#8fd0e0') +
    drawEach([-50, 50, -26, 26, 0], (turn, i) =>
      group(path('M0 0Q-11 -16 0 -34Q11 -16 0 0Z', i === 4 ? '#ffd3de' : '#f79bb4', stroke('#b8587a', 1.4)), {
        x: 36,
        y: 48,
        turn,
      }),
    ) +
    path('M6 54Q18 44 32 54Q20 62 6 54Z', '#5fb07c'),
  plum: () =>
    line('M2 62Q22 52 30 34T64 8M28 40Q44 44 58 36', '#8a5a4c', 4.4) +
    blossom(30, 32, 11, '#f4587a') +
    blossom(52, 18, 9, '#f79bb4') +
    blossom(56, 38, 8, '#f4587a') +
    blossom(14, 52, 7, '#f79bb4') +
    drawEach([12, 34, 62, 20], (x, i) => circle(x, [14, 10, 56, 26][i]!, 2.6, '#ffffff')),
} satisfies Record<string, () => string>;

/** Name of a picture on the wall of a tea-house booth. */
export type BoothPictureName = keyof typeof boothPictures;

/** Pavilion for one party of guests. Its curtains are closed while it is in use (`busy`). */
export const booth =
  (view: BoothPictureName): DrawFurniture =>
  (make) => {
    const { wood, cloth, trim, busy } = make;
    const [size, high] = [2.9, 112];
    const [inset, wide] = [0.2, 2.5];
    const width = wide * 32;
    const end = inset + wide;
    const curtain = (x: number, span: number): string =>
      rect(x, 6, span, high - 16, 4, verticalGradient(lighter(cloth, 0.36), cloth), outlineStroke(cloth, 1.8)) +
      line(
        drawMany(Math.max(1, Math.floor(span / 10)), (i) => `M${x + 6 + i * 10} 12V${high - 14}`),
        withAlpha(shadowColour(cloth), 0.5),
        2.2,
      );
    const inside =
      rect(0, 0, width, high - 6, 0, verticalGradient('#a85f5c', '#ffd9a0')) +
      circle(width / 2, 38, 24, '#fff0b060') +
      group(wares.lantern('#f47a78'), { x: width / 2, y: 48, scale: 0.3 }) +
      rect(width / 2 - 17, 80, 34, 6, 2, lighter(wood, 0.2), outlineStroke(wood, 1.4)) +
      rect(width / 2 - 3, 86, 6, 20, 1, wood) +
      group(wares.tea(cloth), { x: width / 2, y: 81, scale: 0.24 });
    const drawn = busy ? width / 2 - 4 : 17;
    const entrance =
      inside +
      curtain(4, drawn) +
      curtain(width - 4 - drawn, drawn) +
      (busy ? '' : line(`M4 62h17M${width - 21} 62h17`, trim, 4));
    const eaves = (column: number, row: number): readonly [number, number] => isoPoint(column, row, high - 2);
    const [back, left, near, right] = [
      eaves(0.03, 0.03),
      eaves(0.03, size - 0.03),
      eaves(size - 0.03, size - 0.03),
      eaves(size - 0.03, 0.03),
    ];
    const [tx, ty] = isoPoint(size / 2, size / 2, high + 46);
    const top = [tx, ty] as const;
    const side = (
      from: readonly [number, number],
      to: readonly [number, number],
      light: string,
      deep: string,
    ): string => {
      const d = `M${from.join(' ')}Q${(from[0] + to[0]) / 2} ${(from[1] + to[1]) / 2 + 3} ${to.join(' ')}Q${tx + (to[0] - tx) * 0.36} ${ty + (to[1] - ty) * 0.56} ${top.join(' ')}Q${tx + (from[0] - tx) * 0.36} ${ty + (from[1] - ty) * 0.56} ${from.join(' ')}Z`;
      const ribs = drawMany(6, (i) => {
        const share = (i + 1) / 7;
        const [x, y] = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
        return `M${x} ${y}Q${tx + (x - tx) * 0.4} ${ty + (y - ty) * 0.58} ${tx} ${ty}`;
      });
      return (
        path(d, verticalGradient(light, deep)) +
        clip(path(d, '#000'), line(ribs, withAlpha(shadowColour(cloth), 0.45), 2)) +
        path(d, 'none', outlineStroke(cloth, 2))
      );
    };
    const ridge = (to: readonly [number, number]): string =>
      shadedLine(`M${to.join(' ')}Q${tx + (to[0] - tx) * 0.36} ${ty + (to[1] - ty) * 0.56} ${top.join(' ')}`, trim, 3);
    return furnitureArt(
      size,
      size,
      176,
      isoBlock({ column: 0.06, row: 0.06, columns: 2.78, rows: 2.78, height: 7, tint: mix(wood, '#f0d6b8', 0.4) }) +
        panelledBlock(
          { ...make, panel: () => '' },
          { column: inset, row: inset, columns: wide, rows: wide, base: 7, height: high - 7 },
        ) +
        onUprightFace(clip(rect(2, 2, width - 4, high - 10, 0, '#000'), entrance), isoPoint(end, end, high), 'up') +
        onUprightFace(
          rect(4, 18, width - 8, high - 32, 4, lighter(wood, 0.2), outlineStroke(wood, 1.6)) +
            group(
              clip(
                rect(0, 0, 70, 66, 3, '#000'),
                rect(0, 0, 70, 66, 3, verticalGradient('#fffdf4', '#ffe9cc')) + boothPictures[view](),
              ) + rect(0, 0, 70, 66, 3, 'none', stroke(trim, 3)),
              { x: 5, y: 23 },
            ),
          isoPoint(inset, end, high),
          'down',
        ) +
        onUprightFace(awningCloth(width, 15, 7, lighter(cloth, 0.12), '#fffaf0'), isoPoint(end, end, high), 'up') +
        onUprightFace(awningCloth(width, 15, 7, lighter(cloth, 0.12), '#fffaf0'), isoPoint(inset, end, high), 'down') +
        path(polygonPath(back, left, near, right), shadowColour(cloth)) +
        side(back, left, cloth, cloth) +
        side(back, right, cloth, cloth) +
        side(left, near, lighter(cloth, 0.1), mix(cloth, shadowColour(cloth), 0.4)) +
        side(near, right, lighter(cloth, 0.5), cloth) +
        ridge(left) +
        ridge(right) +
        ridge(near) +
        shadedCircle(tx, ty - 4, 7, brass) +
        shadedPath(`M${tx - 3} ${ty - 10}L${tx} ${ty - 19}L${tx + 3} ${ty - 10}Z`, brass, 12),
    );
  };
