import { svgText } from '../lettering';
import { blossom, giltEdge, giltFill } from '../ornaments';
import { eaves, lantern, pane } from '../shops/parts';
import {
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
} from '../svg';

/** Red pillar with a golden top. Stands on y 0, centred at `x`. */
export const pillar = (x: number, height: number, width = 24): string =>
  rect(
    x - width / 2,
    -height,
    width,
    height,
    4,
    horizontalGradient('#f28b7c', '#dd5a58@55', '#a93d4c'),
    stroke('#7d2c40', 2),
  ) +
  rect(x - width * 0.7, -height, width * 1.4, 14, 4, giltFill, giltEdge) +
  rect(x - width * 0.75, -14, width * 1.5, 16, 4, verticalGradient('#fff4e0', '#d9b492'), stroke('#a9785a', 2));

/** Roof with curved eaves. `half` is half its width. */
export const theatreRoof = (y: number, half: number, tint = '#2f9a9c'): string =>
  group(
    group(eaves(0, 170, 112, tint), { x: -180 }) +
      line('M-172 6Q0 12 172 6', '#ffd98c', 4) +
      rect(-116, -62, 232, 9, 4, giltFill, giltEdge),
    { y, scale: half / 182 },
  );

/** Stage curtains. `half` is half the stage's width. `open` ranges from 0 (closed) to 1 (fully open). */
export function curtains(half: number, height: number, open: number, tint = '#d8434f'): string {
  const reach = half * (1 - open);
  const side =
    path(
      `M0 ${-height}H${half * 0.98}Q${reach * 1.5} ${-height * 0.62} ${reach * 0.72} ${-height * 0.36}Q${reach * 0.94} ${-height * 0.16} ${reach} 0H0Z`,
      horizontalGradient(darker(tint, 0.3), tint, lighter(tint, 0.22), tint, darker(tint, 0.22)),
      stroke(darker(tint, 0.5), 2.5),
    ) +
    line(
      drawEach(
        [0.2, 0.42, 0.66],
        (at) =>
          `M${half * at} ${-height}Q${reach * at * 1.4} ${-height * 0.6} ${reach * at * 0.8} ${-height * 0.36}Q${reach * at} ${-height * 0.18} ${reach * at} -4`,
      ),
      `${darker(tint, 0.5)}70`,
      4,
    ) +
    rect(-2, -height * 0.38, reach * 0.78, 12, 6, giltFill, giltEdge) +
    line(`M${reach * 0.7} ${-height * 0.36}v26`, '#ffd98c', 5);
  return group(side, { x: -half }) + group(side, { x: half, flip: true });
}

/** Short wavy curtain along the top of a stage. `half` is half the stage's width, `drop` the curtain's length. */
export const pelmet = (half: number, drop: number, tint = '#c23a48'): string => {
  const count = Math.max(3, Math.round((half * 2) / 76));
  const step = (half * 2) / count;
  const waves = Array.from({ length: count }, (_, i) => {
    const x = -half + i * step;
    return (
      path(
        `M${x} 0H${x + step}Q${x + step * 0.94} ${drop} ${x + step / 2} ${drop}Q${x + step * 0.06} ${drop} ${x} 0Z`,
        verticalGradient(lighter(tint, 0.16), darker(tint, 0.14)),
        stroke(darker(tint, 0.5), 2),
      ) +
      line(`M${x + 4} ${drop * 0.5}Q${x + step / 2} ${drop * 1.2} ${x + step - 4} ${drop * 0.5}`, '#ffd98c', 4) +
      line(`M${x + step / 2} ${drop}v16`, '#ffd98c', 4)
    );
  });
  return waves.join('') + rect(-half - 8, -10, half * 2 + 16, 16, 7, giltFill, giltEdge);
};

/** Name board of the theatre: gold characters on plum lacquer. */
const board = (text: string, y: number, width: number, height = 62): string =>
  rect(-width / 2, y - height / 2 + 4, width, height, 10, '#5c2036') +
  rect(-width / 2, y - height / 2, width, height, 10, giltFill, giltEdge) +
  rect(-width / 2 + 7, y - height / 2 + 7, width - 14, height - 14, 6, verticalGradient('#7a3560', '#4e1f42')) +
  svgText(text, height * 0.62, 0, y + height * 0.22, `fill="${emissiveGradient('#fff6c8', '#ffc95a')}"`) +
  drawEach([-1, 1], (side) => blossom((side * width) / 2, y + height * 0.3, 15, '#ff9db1'));

const banner = (x: number, y: number, tint: string): string =>
  rect(x - 24, y, 48, 8, 4, giltFill, giltEdge) +
  path(
    `M${x - 19} ${y + 6}H${x + 19}V${y + 128}L${x} ${y + 112}L${x - 19} ${y + 128}Z`,
    verticalGradient(lighter(tint, 0.3), tint),
    stroke(darker(tint, 0.4), 2),
  ) +
  drawMany(3, (i) => blossom(x, y + 30 + i * 30, 11, '#fff3dc'));

const lattice = (x: number, w: number, h: number): string =>
  rect(x - w / 2, -h - 16, w, h, 3, emissiveGradient('#fff2bd', '#ffc46e'), stroke('#9c4a44', 5)) +
  line(`M${x} ${-h - 16}v${h}M${x - w / 2} ${-h * 0.66 - 16}h${w}M${x - w / 2} ${-h * 0.33 - 16}h${w}`, '#b5605a', 3);

/** Theatre from outside, 640 wide and 590 high, with a bright stage behind its open curtain. */
export const playhouse = (name: string): string =>
  ellipse(0, 6, 320, 22, '#2a1c4a60') +
  // Top storey
  rect(-66, -516, 132, 62, 2, verticalGradient('#f6d2ae', '#e0a58a'), stroke('#8c4a50', 2)) +
  drawEach([-36, 0, 36], (x) => pane(x - 12, -508, 24, 40, '#a8505a')) +
  theatreRoof(-512, 122) +
  path('M-13 -548Q0 -572 13 -548ZM-4 -560L0 -590L4 -560Z', '#ffd98c', giltEdge) +
  // Gallery
  rect(-176, -398, 352, 102, 2, verticalGradient('#fbdcb8', '#e6ad8c'), stroke('#8c4a50', 2)) +
  drawEach([-140, -96, 96, 140], (x) => pane(x - 17, -380, 34, 58, '#a8505a')) +
  theatreRoof(-392, 226) +
  drawEach([-208, 208], (x) => lantern(x, -374, 1.2)) +
  line(
    `M-196 -302H196M-196 -322H196${drawEach([-180, -140, -100, 100, 140, 180], (x) => `M${x} -302v-20`)}`,
    '#c4474f',
    5,
  ) +
  board(name, -346, 156, 72) +
  // Ground floor
  rect(-254, -196, 508, 196, 2, verticalGradient('#c96a5c', '#f0b088'), stroke('#7d2c40', 2)) +
  rect(-104, -190, 208, 190, 0, emissiveGradient('#fff6c8', '#ffd27c', '#f59a5a')) +
  ellipse(0, -20, 96, 26, emissiveGradient('#fffbe0')) +
  curtains(104, 186, 0.62) +
  group(pelmet(104, 26), { y: -184 }) +
  drawEach([-178, 178], (x) => lattice(x, 84, 128)) +
  drawEach([-250, -112, 112, 250], (x) => pillar(x, 206)) +
  theatreRoof(-206, 318) +
  drawEach([-212, 212], (x) => banner(x, -186, x < 0 ? '#e2596b' : '#8d62c9')) +
  drawEach([-296, -148, 148, 296], (x) => lantern(x, -176, Math.abs(x) > 200 ? 1.7 : 1.5)) +
  // Steps and carpet
  rect(-286, -2, 572, 16, 5, verticalGradient('#fff0dc', '#c99b8c'), stroke('#8c5a60', 2)) +
  path('M-70 0H70L96 44H-96Z', verticalGradient('#e2505a', '#b8344a')) +
  line('M-62 0L-86 44M62 0L86 44', '#ffd98c', 5) +
  ellipse(0, 20, 210, 34, glow('#ffe2a0b0', '#ffc07a00'));
