import { blossom } from '../ornaments';
import {
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  horizontalGradient,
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
import type { Cloth, ClothPrint } from '../wardrobe';

/** SVG stroke for the seams and outlines of clothes, darker than the cloth. */
export const seamStroke = (tint: string, width = 1.8): string => stroke(darker(shadowColour(tint), 0.22), width);

/** Colour of the shadow that clothes cast on skin. */
export const SKIN_SHADOW = '#b4503f';

/** Light on the left and shade on the right, so that flat cloth looks round. */
const roundness = horizontalGradient('#ffffff4c', '#ffffff00@36', '#4a274000@60', '#4a274044');

const dyed: Record<Cloth['weave'], (tint: string) => string> = {
  cotton: (tint) => verticalGradient(lighter(tint, 0.22), `${tint}@55`, darker(tint, 0.1)),
  wool: (tint) => verticalGradient(lighter(tint, 0.1), `${tint}@40`, shadowColour(tint, 0.06)),
  silk: (tint) =>
    verticalGradient(lighter(tint, 0.42), `${tint}@38`, `${lighter(tint, 0.2)}@62`, shadowColour(tint, 0.04)),
  gauze: (tint) =>
    verticalGradient(
      withAlpha(lighter(tint, 0.3), 0.95),
      `${withAlpha(tint, 0.88)}@50`,
      withAlpha(lighter(tint, 0.3), 0.72),
    ),
};

const leaf = (x: number, y: number, size: number, tint: string): string =>
  group(path(`M0 ${-size}Q${size * 0.8} 0 0 ${size}Q${-size * 0.8} 0 0 ${-size}Z`, tint), { x, y, turn: 28 });
const star = (x: number, y: number, size: number, tint: string): string =>
  path(
    `M${x} ${y - size}Q${x + 1} ${y - 1} ${x + size} ${y}Q${x + 1} ${y + 1} ${x} ${y + size}Q${x - 1} ${y + 1} ${x - size} ${y}Q${x - 1} ${y - 1} ${x} ${y - size}Z`,
    tint,
  );

/** Outline of a maple leaf with its stem, 45 high. */
export const MAPLE_LEAF =
  'M0 -24Q5 -15 4 -9Q9 -14 17 -15Q14 -6 9 -2Q13 -1 16 4Q8 8 1 6L3 20L0 21L-1 6Q-8 8 -16 4Q-13 -1 -9 -2Q-14 -6 -17 -15Q-9 -14 -4 -9Q-5 -15 0 -24Z';

type Mark = (x: number, y: number, size: number, tint: string, heart: string) => string;
/** Small motifs that are printed or sewn on cloth. */
export const clothMotifs = {
  blossom: (x, y, size, tint, heart) => blossom(x, y, size * 1.15, tint, heart),
  star,
  leaf,
  maple: (x, y, size, tint) => group(path(MAPLE_LEAF, tint), { x, y, turn: (x % 5) * 12, scale: size / 18 }),
  dot: (x, y, size, tint) => circle(x, y, size * 0.45, tint),
  snow: (x, y, size, tint) =>
    drawEach([0, 60, 120], (turn) => group(line(`M0 ${-size}V${size}`, tint, size * 0.2), { x, y, turn })) +
    circle(x, y, size * 0.3, tint),
  lantern: (x, y, size, tint, heart) =>
    line(`M${x} ${y - size * 1.2}V${y + size * 1.5}`, heart, size * 0.16) +
    ellipse(x, y, size * 0.86, size * 0.74, tint) +
    rect(x - size * 0.4, y - size * 0.9, size * 0.8, size * 0.24, 1, heart) +
    rect(x - size * 0.4, y + size * 0.64, size * 0.8, size * 0.24, 1, heart),
  eye: (x, y, size, tint, heart) =>
    ellipse(x, y, size * 0.8, size * 1.2, heart) +
    ellipse(x, y + size * 0.2, size * 0.54, size * 0.74, tint) +
    circle(x, y + size * 0.3, size * 0.26, '#2f3f86'),
} as const satisfies Record<string, Mark>;

const scattered = (dx: number, dy: number, draw: (x: number, y: number, row: number) => string): string => {
  let drawn = '';
  for (let row = 0, y = 96; y < 740; y += dy, row++)
    for (let x = -190 + (row % 2) * (dx / 2); x < 200; x += dx) drawn += draw(x, y, row);
  return drawn;
};

function print({ dyes: [main, second, trim, accent], mark }: Cloth, kind: ClothPrint): string {
  switch (kind) {
    case 'scattered':
      return scattered(54, 42, (x, y, n) =>
        clothMotifs[mark](x, y, n % 2 ? 7 : 10, withAlpha(mix(trim, accent, 0.25), 0.8), withAlpha(accent, 0.85)),
      );
    case 'panels':
      return drawMany(14, (i) =>
        path(
          `M${(i - 7) * 7} 190L${(i - 7) * 30} 720H${(i - 6) * 30}L${(i - 6) * 7} 190Z`,
          withAlpha([main, second, trim, accent][i % 4]!, 0.92),
        ),
      );
    case 'stripes':
      return drawMany(20, (i) => rect(-200 + i * 21, 60, 7, 700, 0, withAlpha(trim, 0.5)));
    case 'checks':
      return drawMany(
        18,
        (i) =>
          rect(-200 + i * 24, 60, 9, 700, 0, withAlpha(trim, 0.34)) +
          rect(-200, 66 + i * 38, 400, 9, 0, withAlpha(trim, 0.34)) +
          line(`M${-184 + i * 24} 60V760`, withAlpha(shadowColour(main), 0.3), 1.4),
      );
    case 'hem':
    case 'plain':
      return '';
  }
}

/** Cuts off everything of `body` outside the outline `d`. */
export const clipToOutline = (d: string, body: string): string => clip(path(d, '#000'), body);

interface Cut {
  readonly tint?: string;
  readonly print?: ClothPrint;
  /** SVG on top of the cloth, such as folds. Clipped to the shape of the piece. */
  readonly on?: string;
  /** SVG to draw instead of the outline around the whole piece, such as an outline with a gap. */
  readonly edge?: string;
}

/** Draws a piece of cloth in the shape `d`, with its print and outline. */
export function drawCloth(
  d: string,
  cloth: Cloth,
  { tint = cloth.dyes[0], print: kind = 'plain', on = '', edge }: Cut = {},
): string {
  const inside = print(cloth, kind) + on;
  const shaded = edge === undefined ? path(d, roundness, seamStroke(tint)) : path(d, roundness) + edge;
  return path(d, dyed[cloth.weave](tint)) + (inside && clipToOutline(d, inside)) + shaded;
}

export const ribbonBow = (x: number, y: number, size: number, tint: string): string =>
  group(
    path('M-4 4L-20 46L-8 38L2 8ZM4 4L20 46L8 38L-2 8Z', darker(tint, 0.08), seamStroke(tint)) +
      path(
        'M0 0C-16 -18 -38 -14 -36 2C-38 18 -14 14 0 0C14 -18 38 -14 36 2C38 18 14 14 0 0Z',
        verticalGradient(lighter(tint, 0.34), tint),
        seamStroke(tint),
      ) +
      line('M-8 -1Q-18 -5 -27 -2M8 -1Q18 -5 27 -2', withAlpha(darker(tint, 0.4), 0.5), 1.6) +
      circle(0, 1, 6.5, lighter(tint, 0.3), seamStroke(tint)),
    { x, y, scale: size },
  );
