import { type Arms, bodyHalfWidth, legs, WAIST_Y } from '../body';
import { limbOutline, mirroredOutline, sleeveJoints } from '../curves';
import type { ChosenParts } from '../family';
import type { LayerDrawings } from '../figure';
import {
  circle,
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  mirrorPair,
  path,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import type { Cloth } from '../wardrobe';
import { belt, bodice, garmentOrnaments, necklines } from './bodices';
import { clipToOutline, clothMotifs, drawCloth, seamStroke } from './cloth';
import { backHem, hemShadow, type SkirtCut, skirt, skirtFlares, skirtHems, skirtLengths, skirtShapes } from './skirts';
import { sleeveCuts, sleeveReaches, sleeves } from './sleeves';

const waists = { high: -34, natural: 0, low: 30 } as const;
const prints = {
  plain: 'plain',
  hem: 'hem',
  scattered: 'scattered',
  stripes: 'stripes',
  checks: 'checks',
  panels: 'panels',
} as const;
const tiers = { one: 1, two: 2, three: 3 } as const;

type Over = (cloth: Cloth, skirt: SkirtCut, waist: number) => string;
/** Decoration over the skirt. */
const overlays = {
  none: () => '',
  /** Hanging end of a sash. */
  sash: ({ dyes: [, second, trim] }, { length }, waist) => {
    const end = waist + (length - waist) * 0.62;
    return (
      path(
        `M-4 ${waist}L-24 ${end}L-10 ${end - 7}L3 ${end + 3}L10 ${waist}Z`,
        verticalGradient(lighter(second, 0.2), second),
        seamStroke(second),
      ) + line(`M-23 ${end - 12}L-1 ${end - 12}`, trim, 4)
    );
  },
  /** Sheer overskirt, open in front. */
  veil: (cloth, cutting, waist) => {
    const [, second, trim] = cloth.dyes;
    const [half, end] = [cutting.flare + 14, cutting.length * 0.94];
    const middle = (waist + end) / 2;
    const top = bodyHalfWidth(waist);
    const hem = `Q${half * 0.56} ${end + 20} ${half * 0.64} ${end + 9}T${half * 0.8} ${end + 3}T${half} ${end - 14}`;
    const side = `M${top * 0.3} ${waist}Q${half * 0.36} ${middle} ${half * 0.5} ${end + 12}${hem}Q${half * 0.8} ${middle} ${top + 3} ${waist}Z`;
    const fold = (way: number): string =>
      `M${top * (0.3 + way * 0.7)} ${waist + 16}Q${half * (0.36 + way * 0.42)} ${middle} ${half * (0.5 + way * 0.48)} ${end - way * 18}`;
    const one =
      path(side, verticalGradient(withAlpha(lighter(second, 0.2), 0.92), withAlpha(second, 0.62)), stroke(trim, 3)) +
      line(fold(0.3) + fold(0.62), withAlpha(darker(second, 0.35), 0.2), 5) +
      line(fold(0.44) + fold(0.78), '#ffffff70', 4);
    return mirrorPair(one);
  },
  /** Rows of feathers or petals that point down. */
  scales: (cloth, cutting, waist) => {
    const [main, second, trim, accent] = cloth.dyes;
    const rows = Math.max(4, Math.round((cutting.length - waist) / 82));
    const end = waist + (cutting.length - waist) * 0.72;
    return drawEach(
      Array.from({ length: rows }, (_, i) => rows - 1 - i),
      (row) => {
        const y = waist + ((end - waist) * row) / rows;
        const half =
          bodyHalfWidth(y) +
          4 +
          (cutting.flare - bodyHalfWidth(waist)) * cutting.shape((y - waist) / (cutting.length - waist)) * 0.72;
        const count = 5 + (row % 2);
        const [step, long] = [(half * 2) / count, (end - waist) / rows + 36];
        return drawMany(count, (n) => {
          const x = -half + step * (n + 0.5);
          const tint = (n + row) % 2 ? main : second;
          return group(
            path(
              `M0 -14Q${-step * 0.5} -6 ${-step * 0.52} ${long * 0.4}Q${-step * 0.5} ${long * 0.74} 0 ${long}Q${step * 0.5} ${long * 0.74} ${step * 0.52} ${long * 0.4}Q${step * 0.5} -6 0 -14Z`,
              verticalGradient(tint, lighter(tint, 0.2)),
              seamStroke(tint, 1.4),
            ) +
              line(`M0 6V${long - 8}`, withAlpha(trim, 0.6), 1.4) +
              clothMotifs[cloth.mark](0, long - 20, 8, accent, trim),
            { x, y, turn: (-x / half) * 12 },
          );
        });
      },
    );
  },
} as const satisfies Record<string, Over>;

/** Aprons, bibs and braces over skirts and trousers. */
const straps = {
  /** Rounded apron with a broad border. */
  apron: (cloth, { length }, waist) => {
    const [, , trim, accent] = cloth.dyes;
    const end = waist + (length - waist) * 0.66;
    const shape = `M-34 ${waist}Q-62 ${(waist + end) / 2} -54 ${end - 30}Q-30 ${end + 12} 0 ${end + 14}Q30 ${end + 12} 54 ${end - 30}Q62 ${(waist + end) / 2} 34 ${waist}Z`;
    return (
      drawCloth(shape, cloth, { tint: trim, on: line(shape, accent, 16) }) +
      clothMotifs.blossom(0, end - 46, 20, accent, trim) +
      clothMotifs.blossom(-22, end - 84, 11, accent, trim) +
      clothMotifs.blossom(24, end - 88, 11, accent, trim)
    );
  },
  /** Bib with straps over the shoulders. */
  bib: (cloth, _, waist) => {
    const [main, , , accent] = cloth.dyes;
    const strap = `M-34 150L-44 98L-34 94L-22 150Z`;
    return (
      path(strap, main, seamStroke(main)) +
      group(path(strap, main, seamStroke(main)), { flip: true }) +
      drawCloth(`M-34 146H34L${bodyHalfWidth(waist) + 3} ${waist + 17}H${-bodyHalfWidth(waist) - 3}Z`, cloth) +
      circle(-28, 153, 4, accent, seamStroke(accent, 1)) +
      circle(28, 153, 4, accent, seamStroke(accent, 1))
    );
  },
  braces: ({ dyes: [, , trim, accent] }, _, waist) => {
    const half =
      line(`M27 ${waist}L33 150L42 100`, darker(trim, 0.35), 9) +
      line(`M27 ${waist}L33 150L42 100`, trim, 6.4) +
      circle(27, waist - 3, 4, accent, seamStroke(accent, 1));
    return mirrorPair(half);
  },
} as const satisfies Record<string, Over>;

const skirtParts = {
  shape: skirtShapes,
  flare: skirtFlares,
  length: skirtLengths,
  hem: skirtHems,
  tiers,
  print: prints,
  over: overlays,
} as const;

/** Options for each part of a dress, such as neckline and sleeves. */
export const dressParts = {
  neck: necklines,
  sleeve: sleeveCuts,
  ...skirtParts,
  reach: sleeveReaches,
  waist: waists,
} as const;

export function dress(chosen: ChosenParts<typeof dressParts>, cloth: Cloth, arms: Arms): LayerDrawings {
  const waist = WAIST_Y + chosen.waist;
  const { torso, neckwear } = bodice(chosen.neck, cloth, waist + 4, chosen.print === 'hem' ? 'plain' : chosen.print);
  return {
    behind: backHem(chosen, cloth, waist),
    legwear: hemShadow(chosen, arms),
    skirt: skirt(chosen, cloth, waist) + chosen.over(cloth, chosen, waist),
    torso: torso + belt(cloth, waist, 15),
    sleeves: sleeves(chosen, cloth, arms),
    neckwear,
  };
}

/** Options for each part of a top, such as neckline and sleeves. */
export const topParts = {
  neck: necklines,
  sleeve: sleeveCuts,
  reach: sleeveReaches,
  print: prints,
  tail: { short: 226, long: 262 },
} as const;

export function top(
  { neck, print, tail, ...chosen }: ChosenParts<typeof topParts>,
  cloth: Cloth,
  arms: Arms,
): LayerDrawings {
  const [, , trim] = cloth.dyes;
  const { torso, neckwear } = bodice(neck, cloth, tail, print);
  return {
    torso: torso + line(`M0 128V${tail - 4}`, withAlpha(darker(trim, 0.3), 0.6), 2),
    sleeves: sleeves(chosen, cloth, arms),
    neckwear: neckwear + group(garmentOrnaments[cloth.ornament](cloth), { y: 122, scale: 0.9 }),
  };
}

/** Options for each part of a skirt or trousers, such as length and print. */
export const bottomParts = {
  cut: { skirt: 'skirt', wide: 'wide', breeches: 'breeches' },
  ...skirtParts,
  over: { none: overlays.none, ...straps },
} as const;

export function bottom(chosen: ChosenParts<typeof bottomParts>, cloth: Cloth, arms: Arms): LayerDrawings {
  // Aprons and braces cover the upper garment, so they use the `coat` layer. A real coat is drawn over them.
  const coat = chosen.over(cloth, chosen, WAIST_Y);
  if (chosen.cut !== 'skirt') return { ...trousers(cloth, chosen.cut === 'wide'), coat };
  return {
    behind: backHem(chosen, cloth, WAIST_Y - 2),
    legwear: hemShadow(chosen, arms),
    skirt: skirt(chosen, cloth, WAIST_Y - 2) + waistband(cloth),
    coat,
  };
}

const waistband = ({ dyes: [main] }: Cloth): string =>
  rect(-43, WAIST_Y - 9, 86, 16, 5, darker(main, 0.16), seamStroke(main)) +
  line(`M-34 ${WAIST_Y - 1}H34`, withAlpha(lighter(main, 0.6), 0.5), 1.6);

/** Trousers. Both legs and the hips form a single shape, so that no seam shows between them. */
export function trousers(cloth: Cloth, wide: boolean): LayerDrawings {
  const [main] = cloth.dyes;
  const dark = darker(main, 0.45);
  // Negative half widths reverse the direction of the path. All shapes must have the same direction, otherwise their
  // overlaps become holes.
  const hips = mirroredOutline([
    [-42, 210],
    [-50, 244],
    [-62, 284],
    [-62, 318],
    [-30, 344],
  ]);
  const ease = wide
    ? (way: number) => 4 + way * 10
    : (way: number) => 4 + Math.sin(Math.min(1, way * 1.6) * Math.PI) * 11;
  const shape = [...legs.map((leg) => limbOutline(sleeveJoints(leg, wide ? 0.95 : 0.84, ease))), hips].join('');
  const creases = drawEach(legs, (leg) => `M${leg[1]![0]} 376L${leg[4]![0]} 560L${leg[5]![0]} 640`);
  return {
    legwear:
      path(shape, 'none', seamStroke(main, 4)) +
      path(shape, verticalGradient(lighter(main, 0.2), `${main}@50`, darker(main, 0.12))) +
      clipToOutline(
        shape,
        line('M-10 300Q-2 420 -6 700', withAlpha(dark, 0.3), 22) +
          line(creases, withAlpha(lighter(main, 0.6), 0.55), 2.4) +
          drawEach(
            legs.map(([, , , knee]) => knee!),
            ([x, y]) => line(`M${x - 22} ${y - 6}Q${x} ${y + 8} ${x + 20} ${y - 4}`, withAlpha(dark, 0.3), 2),
          ),
      ) +
      line('M0 246V300Q0 330 -2 356', withAlpha(dark, 0.6), 2) +
      line('M-48 256Q-40 278 -56 294M48 256Q40 278 56 294', withAlpha(dark, 0.5), 2) +
      waistband(cloth),
  };
}
