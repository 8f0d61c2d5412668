import { type IconName, iconArt } from '../icons';
import { nightOnly } from '../light';
import { awningCloth, blossom } from '../ornaments';
import {
  blurred,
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

/** Vertical position (y) of the ground in pictures of shops, which are 360 x 440. */
export const floor = 424;
/** SVG attributes for an outline in a dark tone of `tint`, as on buildings. */
export const rimStroke = (tint: string, width = 2.5): string => stroke(darker(tint, 0.42), width);

export const wall = (x: number, y: number, w: number, tint: string, h = floor - y): string =>
  rect(x, y, w, h, 3, horizontalGradient(lighter(tint, 0.3), `${tint}@55`, darker(tint, 0.14)), rimStroke(tint)) +
  rect(x + 1, y + 1, w - 2, 20, 0, verticalGradient(withAlpha(darker(tint, 0.6), 0.4), withAlpha(tint, 0)));

/** Roof surface with rows of round tiles between `top` and `bottom`. `d` is its outline as an SVG path. */
export function tiles(d: string, tint: string, top: number, bottom: number): string {
  let rows = '';
  for (let y = top, row = 0; y < bottom; y += 17, row++) {
    for (let x = -20 + (row % 2) * 12; x < 380; x += 24) rows += `M${x} ${y}q12 15 24 0`;
  }
  return (
    path(d, verticalGradient(lighter(tint, 0.35), tint)) +
    clip(path(d, '#000'), line(rows, withAlpha(darker(tint, 0.5), 0.38), 2.2)) +
    path(d, 'none', rimStroke(tint, 3))
  );
}

/** Gradient that fills lit windows. */
export const litGlass = emissiveGradient('#fff6cf', '#ffd98c@60', '#ffbf78');

/** Glow around a window after dark. */
const shineOf = (x: number, y: number, w: number, h: number): string =>
  nightOnly(ellipse(x + w / 2, y + h / 2, w * 1.15, h, glow('#ffd98a90', '#ffb86a00')));

/** Lit window with a crossbar, rectangular or with an arched top. */
export function pane(x: number, y: number, w: number, h: number, frame = '#fff6e8', arched = false): string {
  const shape = arched
    ? `M${x} ${y + h}V${y + w / 2}A${w / 2} ${w / 2} 0 0 1 ${x + w} ${y + w / 2}V${y + h}Z`
    : `M${x} ${y}H${x + w}V${y + h}H${x}Z`;
  return (
    shineOf(x, y, w, h) +
    path(shape, litGlass, stroke(darker(frame, 0.34), 9)) +
    path(shape, litGlass, stroke(frame, 5)) +
    line(`M${x + w / 2} ${y}V${y + h}M${x} ${y + h * 0.48}H${x + w}`, frame, 3) +
    path(
      `M${x + 4} ${y + h * 0.75}L${x + w * 0.5} ${y + (arched ? w * 0.24 : 4)}H${x + w * 0.68}L${x + 4} ${y + h * 0.95}Z`,
      '#ffffff4d',
    )
  );
}

export const flowerBox = (x: number, y: number, w: number, tint: string): string =>
  drawMany(Math.round(w / 11), (i) => circle(x + 5 + i * 11, y - 3 + (i % 2) * 3, 8, i % 2 ? '#6fb56c' : '#86c97c')) +
  drawMany(Math.round(w / 15), (i) => blossom(x + 8 + i * 15, y - 6 - (i % 2) * 5, 7, i % 3 ? tint : '#fff3ea')) +
  rect(x - 3, y + 2, w + 6, 12, 4, verticalGradient('#e0a878', '#b9785a'), rimStroke('#b9785a', 1.8));

export const door = (x: number, w: number, h: number, tint: string): string => {
  const y = floor - h - 6;
  const shape = `M${x} ${floor - 6}V${y + w / 2}A${w / 2} ${w / 2} 0 0 1 ${x + w} ${y + w / 2}V${floor - 6}Z`;
  const panel = `M${x + 9} ${floor - 40}V${y + w / 2 + 4}A${w / 2 - 9} ${w / 2 - 9} 0 0 1 ${x + w - 9} ${y + w / 2 + 4}V${floor - 40}Z`;
  return (
    nightOnly(ellipse(x + w / 2, floor, w * 1.3, 16, glow('#ffd98ab0', '#ffb86a00'))) +
    path(shape, verticalGradient(lighter(tint, 0.25), tint), stroke('#fff3e0', 7)) +
    path(shape, 'none', rimStroke(tint, 2)) +
    path(panel, litGlass, rimStroke(tint, 2)) +
    circle(x + w - 9, floor - 30, 3.4, '#ffd674') +
    rect(x - 12, floor - 8, w + 24, 12, 3, verticalGradient('#f8e4d0', '#cfab92'), rimStroke('#cfab92', 1.8))
  );
};

export const awning = (x: number, y: number, w: number, h: number, tint: string, stripes = 8): string =>
  rect(x + 6, y + h - 4, w - 12, 20, 0, verticalGradient('#4a274066', '#4a274000')) +
  group(awningCloth(w, h, stripes, tint, '#fff6e8') + rect(0, -4, w, 8, 4, lighter(tint, 0.3), rimStroke(tint, 2)), {
    x,
    y,
  });

export const badge = (x: number, y: number, r: number, name: IconName): string =>
  circle(x, y + 3, r, '#8a4b3c') +
  circle(x, y, r, verticalGradient('#ffe9b8', '#dd9a5c'), rimStroke('#dd9a5c', 2)) +
  nightOnly(circle(x, y, r * 1.7, glow('#ffe2a080', '#ffd98a00'))) +
  circle(x, y, r - 5, emissiveGradient('#fffaf0')) +
  group(iconArt(name).body, { x: x - r * 0.64, y: y - r * 0.64, scale: (r * 1.28) / 100 });

export const lantern = (x: number, y: number, size = 1): string =>
  group(
    line('M0 -14V0', '#a5603c', 2) +
      nightOnly(ellipse(0, 12, 46, 42, glow('#ffa25a90', '#ff8a4a00'))) +
      ellipse(0, 12, 22, 20, withAlpha('#ffb05a', 0.4), blurred(5)) +
      ellipse(0, 12, 13, 12, emissiveGradient('#ff9a78', '#e8534f'), rimStroke('#e8534f', 1.8)) +
      rect(-7, -2, 14, 5, 2, '#ffd674') +
      rect(-7, 22, 14, 4, 2, '#ffd674') +
      line('M0 26V36', '#e0a84e', 2.4),
    { x, y, scale: size },
  );

export const pottedBush = (x: number, size: number, bloom: string): string =>
  group(
    rect(-15, -20, 30, 22, 4, verticalGradient('#f6dfc8', '#d0a083'), rimStroke('#d0a083', 1.8)) +
      circle(-10, -30, 14, '#6db06c') +
      circle(11, -30, 14, '#5fa366') +
      circle(0, -42, 16, '#83c67a') +
      drawEach(
        [
          [-12, -32],
          [8, -42],
          [2, -28],
          [14, -28],
          [-6, -48],
        ],
        ([bx = 0, by = 0]) => blossom(bx, by, 6.5, bloom),
      ),
    { x, y: floor, scale: size },
  );

export const shopShadow = ellipse(180, floor + 2, 172, 12, '#4a274038', blurred(4));

export const tailorsDummy = (x: number, y: number, tint: string, size = 1): string =>
  group(
    line('M0 46V66M-10 66H10', '#a5705a', 3) +
      path(
        'M-9 -4Q0 2 9 -4L12 8L8 18Q24 34 26 50Q0 58 -26 50Q-24 34 -8 18L-12 8Z',
        verticalGradient(lighter(tint, 0.35), tint),
        rimStroke(tint, 1.6),
      ) +
      circle(0, -10, 5, '#e9c9a8', rimStroke('#e9c9a8', 1.4)),
    { x, y, scale: size },
  );

/** Roof with its lower edge at `y`, centred on x 180. `half` and `inner` are half its width at bottom and top. */
export const eaves = (y: number, half: number, inner: number, tint: string): string =>
  tiles(
    `M${180 - half} ${y}Q${180 - half + 30} ${y - 10} ${180 - inner} ${y - 56}H${180 + inner}Q${180 + half - 30} ${y - 10} ${180 + half} ${y}Q${180 + half + 6} ${y - 14} ${180 + half + 12} ${y - 20}Q${180 + half + 6} ${y + 10} ${180 + half - 16} ${y + 12}H${180 - half + 16}Q${180 - half - 6} ${y + 10} ${180 - half - 12} ${y - 20}Q${180 - half - 6} ${y - 14} ${180 - half} ${y}Z`,
    tint,
    y - 52,
    y + 12,
  );
