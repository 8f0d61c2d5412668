import { blossom, notchedBoard } from '../ornaments';
import { outlineStroke } from '../solids';
import {
  circle,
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
import { type BlockOptions, isoBlock, isoPoint, onUprightFace } from './iso';

/** Material of furniture. `panel` draws one panel of its sides. */
export interface FurnitureFinish {
  readonly wood: string;
  readonly trim: string;
  readonly panel: (width: number, height: number) => string;
}

const gilt = '#ffcf6b';

const plank = (tint: string) => (w: number, h: number) =>
  rect(
    0,
    0,
    w,
    h,
    5,
    verticalGradient(lighter(tint, 0.42), lighter(tint, 0.16)),
    stroke(shadowColour(tint, 0.1), 1.8),
  ) +
  line(
    `M7 ${h * 0.3}Q${w * 0.4} ${h * 0.2} ${w - 8} ${h * 0.34}M7 ${h * 0.62}Q${w * 0.5} ${h * 0.76} ${w - 8} ${h * 0.6}`,
    withAlpha(shadowColour(tint, 0.1), 0.34),
    1.6,
  );

/** Panel with a carved flower, and leaves in its corners. */
const carving = (tint: string) => (w: number, h: number) => {
  const [x, y] = [w / 2, h / 2];
  const leaf = Math.min(12, h * 0.34);
  const relief = (colour: string): string =>
    blossom(x, y, Math.min(11, h * 0.27, w * 0.42), colour, shadowColour(tint, 0.1)) +
    (w > 34
      ? drawEach(
          [
            [5, 5, 135],
            [w - 5, 5, -135],
            [5, h - 5, 45],
            [w - 5, h - 5, -45],
          ],
          ([cx = 0, cy = 0, turn = 0]) =>
            group(path(`M0 0Q-6 ${-leaf * 0.5} 0 ${-leaf}Q6 ${-leaf * 0.5} 0 0Z`, colour), { x: cx, y: cy, turn }),
        )
      : '');
  return (
    rect(
      0,
      0,
      w,
      h,
      5,
      verticalGradient(shadowColour(tint, 0.04), mix(tint, shadowColour(tint), 0.3)),
      stroke(shadowColour(tint, 0.24), 1.8),
    ) +
    group(relief(shadowColour(tint, 0.3)), { y: 1.8 }) +
    relief(lighter(tint, 0.36))
  );
};

const sheen = (w: number, h: number): string =>
  path(`M${w * 0.12} ${h - 4}L${w * 0.4} 4H${w * 0.6}L${w * 0.32} ${h - 4}Z`, '#ffffff24');

const lacquer = (tint: string) => (w: number, h: number) =>
  rect(0, 0, w, h, 4, verticalGradient(lighter(tint, 0.16), tint, shadowColour(tint, 0.04))) +
  sheen(w, h) +
  path(notchedBoard(2, 2, w - 4, h - 4, 5), 'none', stroke(gilt, 2)) +
  blossom(w / 2, h / 2, Math.min(12, h * 0.27), gilt, '#fff3c8');

/** Panel with a branch of blossoms, painted in gold. */
const painting = (tint: string) => (w: number, h: number) =>
  rect(0, 0, w, h, 4, verticalGradient(lighter(tint, 0.1), shadowColour(tint, 0.02)), stroke(gilt, 2.6)) +
  sheen(w, h) +
  line(
    `M5 ${h - 5}Q${w * 0.34} ${h * 0.74} ${w * 0.46} ${h * 0.5}T${w - 7} ${h * 0.2}M${w * 0.42} ${h * 0.6}Q${w * 0.6} ${h * 0.84} ${w * 0.82} ${h * 0.74}`,
    gilt,
    2.2,
  ) +
  blossom(w * 0.48, h * 0.46, Math.min(10, h * 0.24), '#ffe3a0', '#fff8e0') +
  blossom(w * 0.8, h * 0.24, Math.min(7, h * 0.17), '#ffb9c6', '#fff3c8') +
  blossom(w * 0.8, h * 0.74, Math.min(6, h * 0.15), '#ffe3a0', '#fff8e0') +
  circle(w * 0.24, h * 0.72, 2.4, '#ffb9c6');

/** Glass panel in a golden frame. */
const glazing = (w: number, h: number): string =>
  rect(0, 0, w, h, 5, verticalGradient('#f4fdff', '#b4e8f2', '#8fd0e8'), stroke('#f0b04a', 3)) +
  rect(0, 0, w, h, 5, 'none', stroke('#fff0b8', 1.2)) +
  blossom(w / 2, h * 0.55, Math.min(13, h * 0.3), '#f9a5c0', '#ffe08a') +
  path(`M5 ${h * 0.6}L${w * 0.42} 4H${w * 0.62}L5 ${h - 6}Z`, '#ffffff78');

const made = (wood: string, trim: string, panel: (tint: string) => FurnitureFinish['panel']): FurnitureFinish => ({
  wood,
  trim,
  panel: panel(wood),
});

/** Furniture materials by fineness, from 1 to 5: elm, carved wood, red lacquer, gold painting, glass. */
export const finishes: readonly FurnitureFinish[] = [
  made('#ecb67e', '#fff0d4', plank),
  made('#cf8450', '#ffe0b0', carving),
  made('#e0574c', gilt, lacquer),
  made('#b46ca6', gilt, painting),
  made('#5fb4cf', gilt, () => glazing),
];

/** Covers one side of furniture with panels. High sides get several rows. */
export const panelledSide = ({ panel }: FurnitureFinish, width: number, height: number): string => {
  const edge = Math.min(6, height * 0.16);
  if (width < 20) return '';
  const count = Math.max(1, Math.round(width / 52));
  const levels = Math.max(1, Math.round(height / 70));
  const [step, rise] = [(width - edge) / count, (height - edge) / levels];
  return drawMany(count * levels, (i) =>
    group(panel(step - edge, rise - edge), { x: edge + (i % count) * step, y: edge + Math.floor(i / count) * rise }),
  );
};

/** A block whose two visible sides are covered with panels. */
export function panelledBlock(finish: FurnitureFinish, form: Omit<BlockOptions, 'tint'>): string {
  const { column = 0, row = 0, columns, rows, base = 0, height } = form;
  const [right, front, high] = [column + columns, row + rows, base + height];
  return (
    isoBlock({ tint: finish.wood, ...form }) +
    onUprightFace(panelledSide(finish, columns * 32, height), isoPoint(column, front, high), 'down') +
    onUprightFace(panelledSide(finish, rows * 32, height), isoPoint(right, front, high), 'up')
  );
}

export const furnitureLeg = (tint: string, trim: string, x: number, y: number, height: number): string =>
  path(
    `M${x - 5.5} ${y - height}H${x + 5.5}L${x + 3.6} ${y - 4}H${x - 3.6}Z`,
    verticalGradient(shadowColour(tint, 0.1), lighter(tint, 0.12)),
    outlineStroke(tint, 1.8),
  ) + rect(x - 5, y - 6, 10, 6, 2.6, trim, outlineStroke(tint, 1.6));

export const furnitureLegs = ({ wood, trim }: FurnitureFinish, columns: number, rows: number, height: number): string =>
  drawEach(
    [
      [0.2, 0.2],
      [columns - 0.2, 0.2],
      [0.2, rows - 0.2],
      [columns - 0.2, rows - 0.2],
    ],
    ([column = 0, row = 0]) => furnitureLeg(wood, trim, ...isoPoint(column, row), height),
  );
