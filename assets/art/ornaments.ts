import {
  circle,
  clip,
  darker,
  drawMany,
  ellipse,
  group,
  horizontalGradient,
  lighter,
  line,
  lit,
  type Placement,
  path,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';
import { colour, type ScreenMood } from './tokens';

type Draw = (width: number, height: number) => string;

/** Plum blossom, the game's emblem: on signs, corners and backgrounds. */
export function blossom(x: number, y: number, size: number, petal: string, heart: string = colour.sun): string {
  const petals = [0, 72, 144, 216, 288].map((turn) =>
    group(ellipse(0, -size * 0.52, size * 0.36, size * 0.46, petal), { turn }),
  );
  return group(petals.join('') + circle(0, 0, size * 0.2, heart), { x, y });
}

/** Fill and outline of gilded wood and brass. */
export const giltFill = verticalGradient('#ffe6a6', '#e0a04e');
export const giltEdge = stroke('#a96a2c', 2);

/** Rays from one point in all directions. `reach` is their length, `half` is half their width at the outer end. */
export const rays = (
  count: number,
  half: number,
  reach: number,
  fill: string,
  { x = 0, y = 0, turn = 0 }: Placement = {},
): string =>
  drawMany(count, (i) =>
    group(path(`M0 0L${-half} ${-reach}H${half}Z`, fill), { x, y, turn: turn + (i * 360) / count }),
  );

/** Striped awning with a scalloped lower edge, which ends at `height`. */
export function awningCloth(width: number, height: number, stripes: number, main: string, other: string): string {
  const step = width / stripes;
  const drop = step / 2;
  const cloth = Array.from({ length: stripes }, (_, index) => {
    const x = index * step;
    const tint = index % 2 ? other : main;
    const shape = `M${x} 0H${x + step}V${height - drop}A${drop} ${drop} 0 0 1 ${x} ${height - drop}Z`;
    return (
      path(shape, verticalGradient(darker(tint, 0.03), tint, `${darker(tint, 0.07)}@80`, lighter(tint, 0.12))) +
      path(shape, horizontalGradient('#ffffff2c', '#ffffff00@42', '#8a465000@60', '#8a465022')) +
      line(
        `M${x + 5} ${height - drop}A${drop - 5} ${drop - 5} 0 0 0 ${x + step - 5} ${height - drop}`,
        withAlpha('#ffffff', 0.55),
        2.5,
      )
    );
  });
  return cloth.join('');
}

/** Leaf that grows upwards from its stalk at `x`, `y`. */
const leaf = (x: number, y: number, size: number, turn: number, tint = '#7cc48f'): string =>
  group(
    path(
      `M0 0C${-size * 0.5} ${-size * 0.3} ${-size * 0.42} ${-size * 0.86} 0 ${-size}C${size * 0.42} ${-size * 0.86} ${size * 0.5} ${-size * 0.3} 0 0Z`,
      verticalGradient(lighter(tint, 0.3), darker(tint, 0.14)),
    ) + line(`M0 ${-size * 0.14}V${-size * 0.72}`, withAlpha(darker(tint, 0.4), 0.5), 1.2),
    { x, y, turn },
  );

/** Twig with plum blossoms that grows to the left from `x`, `y`. */
const sprig = (x: number, y: number): string =>
  group(
    line('M6 4C-16 4 -36 -8 -50 -28M-22 -1C-32 10 -42 16 -54 15', '#8a5a4c', 5) +
      leaf(-4, 0, 34, -42) +
      leaf(-2, 6, 34, -150) +
      leaf(-36, -14, 25, 8, '#96d19c') +
      leaf(-44, 16, 24, -128, '#96d19c') +
      circle(-52, -31, 5, '#ff8fa4') +
      blossom(-54, 12, 13.5, '#fff1ee', '#ffc34d') +
      blossom(-38, -18, 15, '#ffd7de', '#ffc34d') +
      blossom(-24, 8, 21, '#ff9db1', '#ffe08a'),
    { x, y },
  );

/** Outline of a board with notched corners. */
export const notchedBoard = (x: number, y: number, w: number, h: number, r: number): string =>
  `M${x + r} ${y}H${x + w - r}A${r} ${r} 0 0 0 ${x + w} ${y + r}V${y + h - r}A${r} ${r} 0 0 0 ${x + w - r} ${y + h}H${x + r}A${r} ${r} 0 0 0 ${x} ${y + h - r}V${y + r}A${r} ${r} 0 0 0 ${x + r} ${y}Z`;

/** Sign behind the title of a page or dialog. */
export const signBoard =
  ({ board: [light, main, deep] }: ScreenMood): Draw =>
  (w, h) => {
    const [x, width] = [62, w - 124];
    const knob = (x: number, y: number): string =>
      circle(x, y + 1.5, 6.5, '#a3542f') + circle(x, y, 6.5, lit('#fffbe0', '#ffd27a', '#e08f3c'));
    return (
      sprig(68, 52) +
      group(sprig(68, 52), { x: w, flip: true }) +
      path(notchedBoard(x, 8, width, h - 12, 15), darker(deep, 0.5)) +
      path(notchedBoard(x, 3, width, h - 13, 15), verticalGradient('#fff0bf', '#ffcf7d@40', '#d98a45')) +
      path(notchedBoard(x + 5, 8, width - 10, h - 23, 13), verticalGradient(light, `${main}@48`, deep)) +
      path(notchedBoard(x + 5, 8, width - 10, (h - 23) * 0.5, 13), verticalGradient('#ffffff66', '#ffffff08')) +
      path(notchedBoard(x + 11, 14, width - 22, h - 35, 10), 'none', stroke('#ffdca0b0', 1.8)) +
      knob(x + 4, 7) +
      knob(w - x - 4, 7) +
      knob(x + 4, h - 14) +
      knob(w - x - 4, h - 14)
    );
  };

/** Awning inside the upper edge of a dialog. */
export const dialogAwning =
  ({ cloth }: ScreenMood): Draw =>
  (w, h) =>
    clip(
      path(`M0 ${h}V32Q0 0 32 0H${w - 32}Q${w} 0 ${w} 32V${h}Z`, '#000'),
      rect(0, 0, w, h, 0, verticalGradient('#8a465060@70', '#8a465000')) +
        awningCloth(w, h - 12, 17, cloth, '#fff4e4') +
        rect(0, 0, w, 24, 0, verticalGradient('#8a465050', '#8a465000')),
    );

/** Flowers at the lower corners of a dialog. */
export const dialogFlowers: Draw = (w, h) =>
  leaf(34, 62, 34, -62) +
  leaf(40, 60, 38, -20, '#96d19c') +
  leaf(48, 66, 40, 52) +
  leaf(32, 70, 28, -96, '#96d19c') +
  leaf(56, 74, 30, 92, '#96d19c') +
  blossom(62, h - 22, 13, '#fff1ee', '#ffc34d') +
  blossom(20, h - 38, 15, '#ffd7de', '#ffc34d') +
  blossom(40, h - 30, 22, '#ff9db1', '#ffe08a') +
  blossom(w - 16, h - 14, 8, '#ffd7de', '#ffc34d');
