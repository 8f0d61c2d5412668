import { type Arms, bodyHalfWidth, hangingArms, legs } from '../body';
import { limbBetween, limbOutline, mirroredOutline, type Point, wavyHem } from '../curves';
import {
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  path,
  shadowColour,
  verticalGradient,
  withAlpha,
} from '../svg';
import type { Cloth, ClothPrint } from '../wardrobe';
import { clothMotifs, drawCloth, SKIN_SHADOW, seamStroke } from './cloth';

/** Silhouettes of skirts: how much of the hem's extra width is reached at `way`, from 0 (waist) to 1 (hem). */
export const skirtShapes = {
  aline: (way) => way ** 0.95,
  bell: (way) => Math.sin((way * Math.PI) / 2) ** 0.8,
  slim: (way) => way ** 1.6,
  mermaid: (way) => Math.max(0, way - 0.56) ** 1.3 * 2.9,
  tulip: (way) => Math.sin(way ** 0.7 * Math.PI * 0.72) * 1.05,
} as const satisfies Record<string, (way: number) => number>;

/** Widths of skirts: half the width of the hem, in head units (see `head.ts`). */
export const skirtFlares = { sleek: 56, easy: 88, full: 122, wide: 152, grand: 196 } as const;
/** Lengths of skirts: position (y) of the hem, in head units (see `head.ts`). */
export const skirtLengths = { mini: 356, knee: 430, calf: 540, ankle: 640, floor: 704 } as const;

type Hem = (half: number, y: number) => string;
const zigzag =
  (depths: readonly number[]): Hem =>
  (half, y) =>
    drawEach(depths, (depth, i) => {
      const step = (half * 2) / depths.length;
      const right = half - i * step;
      return `L${right - step / 2} ${y + depth}L${right - step} ${y + (i === depths.length - 1 ? 0 : 8)}`;
    });

/** Positions of the folds, from -1 at the left edge to 1 at the right one. Unevenly spaced, to look natural. */
const foldsOf = (half: number): readonly number[] => {
  const count = Math.max(4, Math.round(half / 15));
  return Array.from({ length: count }, (_, i) => ((i + [0.5, 0.62, 0.42, 0.56][i % 4]!) / count) * 2 - 1);
};

/** Path commands of a hem, from its right end to its left one. */
export const skirtHems = {
  /** Smooth hem that hangs lower between the folds. Slim skirts have no folds. */
  even: (half, y) => {
    if (half < 70) return `Q0 ${y + 6 + half * 0.12} ${-half} ${y}`;
    const rims = [-1, ...foldsOf(half), 1]
      .map((side): Point => [side * half, y + (1 - side * side) * half * 0.14])
      .reverse();
    return drawEach(rims.slice(1), ([x, low], i) => {
      const [from, above] = rims[i]!;
      const [step, deep] = [from - x, Math.min(12, (from - x) * 0.42)];
      return `C${from - step * 0.16} ${above + deep} ${x + step * 0.16} ${low + deep} ${x} ${low}`;
    });
  },
  waves: (half, y) => wavyHem(half, y, Math.round(half / 15) + 1, 10),
  scallops: (half, y) => wavyHem(half, y, Math.round(half / 10) + 1, 16),
  uneven: zigzag([92, 26, 58, 18, 74]),
  petals: (half, y) =>
    drawMany(5, (i) => {
      const [step, right] = [(half * 2) / 5, half - (i * half * 2) / 5];
      return `Q${right - step * 0.1} ${y + 34} ${right - step / 2} ${y + 40}Q${right - step * 0.9} ${y + 34} ${right - step} ${y}`;
    }),
} as const satisfies Record<string, Hem>;

export interface SkirtCut {
  readonly shape: (way: number) => number;
  readonly flare: number;
  readonly length: number;
  readonly hem: Hem;
  readonly tiers: number;
  readonly print: ClothPrint;
}

/**
 * Edge of a skirt from the waist to `end`, as pairs of half width and y. `ease` is extra width, added gradually towards
 * `end`.
 */
function outline({ shape, flare, length }: SkirtCut, waist: number, end: number, ease: number): Point[] {
  const steps = Math.max(3, Math.round((end - waist) / 45));
  const start = bodyHalfWidth(waist) + 2;
  return Array.from({ length: steps + 1 }, (_, i) => {
    const y = waist + ((end - waist) * i) / steps;
    const wide = start + (flare - start) * shape((y - waist) / (length - waist));
    return [Math.max(bodyHalfWidth(y) + 4, wide) + (ease * i) / steps, y];
  });
}

/** Shadow and light of the folds, as soft wedges from the waist to the hem. */
const folds = (top: number, waist: number, half: number, end: number, tint: string): string => {
  const sides = foldsOf(half);
  return drawEach(sides, (side, i) => {
    const [x, middle, low] = [side * top * 0.9, side * (top + half) * 0.52, side * half];
    const [from, width] = [waist + 6 + ((i * 2) % 5) * 15, half / sides.length / 2];
    const wedge = (shift: number, wide: number, fill: string): string =>
      path(
        `M${x} ${from}Q${middle + shift} ${(waist + end) / 2} ${low + shift - wide} ${end + 40}H${low + shift + wide}Q${middle + shift + wide * 0.5} ${(waist + end) / 2} ${x} ${from}Z`,
        fill,
      );
    return (
      wedge(0, width, withAlpha(darker(tint, 0.5), 0.13)) +
      wedge(width * 0.2, width * 0.5, withAlpha(shadowColour(tint, 0.4), 0.2)) +
      wedge(-width * 1.7, width * 0.7, withAlpha(lighter(tint, 0.8), 0.22))
    );
  });
};

const alongHem = ({ dyes: [main, , trim, accent], mark }: Cloth, half: number, y: number): string => {
  const count = Math.max(3, Math.round(half / 22));
  return drawMany(count, (i) => {
    const side = ((i + 0.5) / count) * 2 - 1;
    return clothMotifs[mark](
      side * half * 0.98,
      y - 20 + (1 - side * side) * half * 0.07,
      12,
      main === accent ? trim : accent,
      trim,
    );
  });
};

/** Inside of the skirt's back, visible below the front hem. Empty for skirts that reach the floor. */
export function backHem(shape: SkirtCut, cloth: Cloth, waist: number): string {
  if (shape.length > skirtLengths.ankle) return '';
  const [half, y] = [outline(shape, waist, shape.length, shape.tiers > 1 ? 7 : 0).at(-1)![0] - 1.5, shape.length];
  const inside = shadowColour(cloth.dyes[0], 0.36);
  const low = half < 70 ? 12 : 9 + half * 0.29;
  const d = `M${-half} ${y}Q0 ${y - 8} ${half} ${y}Q0 ${y + low} ${-half} ${y}Z`;
  return cloth.weave === 'gauze'
    ? path(d, withAlpha(inside, 0.34))
    : path(d, verticalGradient(darker(inside, 0.36), inside), seamStroke(inside, 1.4));
}

/** Shadow of the hem on the legs. Empty for skirts that reach the floor, and for icons, which have no legs. */
export const hemShadow = ({ length }: SkirtCut, arms: Arms): string =>
  length > skirtLengths.ankle || arms === hangingArms
    ? ''
    : drawEach(legs, (leg) =>
        path(
          limbOutline(limbBetween(leg, length - 20, length + 46)),
          verticalGradient(`${SKIN_SHADOW}a0@40`, `${SKIN_SHADOW}00`),
        ),
      );

/** Draws the tiers of a skirt from the lowest to the highest, each with its own hem. */
export function skirt(shape: SkirtCut, cloth: Cloth, waist: number): string {
  const [main, second, trim] = cloth.dyes;
  return drawEach(
    Array.from({ length: shape.tiers }, (_, i) => shape.tiers - i),
    (tier) => {
      const end = waist + ((shape.length - waist) * tier) / shape.tiers;
      const sides = outline(shape, waist, end, shape.tiers > 1 ? 7 : 0);
      const half = sides.at(-1)![0];
      const hem = shape.hem(half, end);
      const tint = tier % 2 ? main : second;
      const edge = group(line(`M${half} ${end}${hem}`, trim, 9), { y: -2 });
      const sewn = shape.print === 'hem' && tier === shape.tiers ? alongHem(cloth, half, end) : '';
      const on = folds(bodyHalfWidth(waist), waist, half, end, tint) + edge + sewn;
      return drawCloth(mirroredOutline(sides, hem), cloth, { tint, print: shape.print, on });
    },
  );
}
