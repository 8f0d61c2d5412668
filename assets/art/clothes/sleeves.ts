import { type Arms, armhole, hangingArms } from '../body';
import { type Joint, limbOutline, sleeveJoints } from '../curves';
import { circle, clip, darker, drawEach, group, lighter, line, path, rect, verticalGradient, withAlpha } from '../svg';
import type { Cloth } from '../wardrobe';
import { hasArmholes, necklines } from './bodices';
import { drawCloth, SKIN_SHADOW, seamStroke } from './cloth';

interface Cuff {
  /** Extra half width of the sleeve around the arm. `way` runs from 0 at the shoulder to 1 at the sleeve's end. */
  readonly ease: (way: number) => number;
  readonly end: 'band' | 'frill' | 'edge' | 'water' | 'fur';
}

const bulge = (most: number, from: number) => (way: number) => from + Math.sin(way * Math.PI) * most;

export const sleeveCuts = {
  none: null,
  cap: { ease: () => 5, end: 'edge' },
  puff: { ease: bulge(15, 5), end: 'band' },
  tight: { ease: () => 3.4, end: 'edge' },
  wide: { ease: (way) => 5 + way * way * 34, end: 'edge' },
  bishop: { ease: (way) => 4 + Math.sin(way ** 1.8 * Math.PI) * 15, end: 'band' },
  /** Water sleeve: white silk that hangs far below the hand. */
  water: { ease: (way) => 5 + way * way * 24, end: 'water' },
  trumpet: { ease: (way) => 4 + Math.max(0, way - 0.52) ** 1.2 * 74, end: 'frill' },
} as const satisfies Record<string, Cuff | null>;

/** Share of the arm that a sleeve covers. */
export const sleeveReaches = { short: 0.26, elbow: 0.52, long: 0.95 } as const;

interface SleeveCut {
  readonly sleeve: Cuff | null;
  readonly reach: number;
  readonly neck?: Parameters<typeof hasArmholes>[0];
}

/** Fur trimming: one soft tuft at each point. */
export const fur = (places: readonly (readonly [x: number, y: number])[], size: number, tint: string): string =>
  drawEach(places, ([x, y]) => circle(x, y, size, tint, seamStroke(tint, 2))) +
  drawEach(places, ([x, y]) => circle(x, y, size - 1, verticalGradient(lighter(tint, 0.8), tint)));

/** Clip path for the outlines of sleeves. It leaves out the chest, where sleeves only have a thin seam. */
const BESIDE = 'M55 40L63 104Q56 130 60 150L-400 150V900H500V40Z';

function sewn(d: string, tint: string, isLeft: boolean): string {
  const outline = clip(
    path(BESIDE, '#000', isLeft ? 'transform="scale(-1 1)"' : ''),
    path(d, 'none', seamStroke(tint)),
  );
  return line(d, withAlpha(darker(tint, 0.4), 0.3), 1.6) + outline;
}

/** Trimmed upper edge of a sleeve that leaves the shoulder bare. */
function upperEdge([[x, y, r], [nextX, nextY]]: readonly [Joint, Joint], trim: string): string {
  const d = `M${-r} 0C${-r} ${r * -0.8} ${r} ${r * -0.8} ${r} 0`;
  const turn = (Math.atan2(nextY - y, nextX - x) * 180) / Math.PI - 90;
  return group(line(d, darker(trim, 0.3), 7) + line(d, trim, 5), { x, y, turn });
}

function one(
  arm: readonly Joint[],
  { ease, end }: Cuff,
  reach: number,
  cloth: Cloth,
  tint: string,
  isSewn: boolean,
): string {
  const [, , trim] = cloth.dyes;
  // Widen short sleeves less, since they have no cloth that hangs down.
  const whole = sleeveJoints(arm, reach, (way) => 4 + (ease(way) - 4) * Math.min(1, 0.3 + reach));
  const isShort = reach < 0.4;
  const joints = isShort || isSewn ? whole : whole.slice(1);
  const [x, y, r] = joints.at(-1)!;
  const [px, py] = joints.at(-3)!;
  const turn = (Math.atan2(y - py, x - px) * 180) / Math.PI - 90;
  const fold = (side: number): string =>
    line(
      joints.slice(1).reduce((d, [jx, jy, half], i) => `${d}${i ? 'L' : 'M'}${jx + side * half * 0.4} ${jy}`, ''),
      withAlpha(darker(tint, 0.45), 0.22),
      2,
    );
  const ends = {
    band: rect(-r - 0.5, -5, r * 2 + 1, 10, 4, trim, seamStroke(trim, 1.5)),
    edge: rect(-r + 0.5, -5.5, r * 2 - 1, 6, 2.6, trim, seamStroke(trim, 1.2)),
    frill: path(
      `M${-r} -5Q0 3 ${r} -5L${r + 5} 11Q${r * 0.7} 18 ${r * 0.4} 11Q0 20 ${-r * 0.4} 11Q${-r * 0.7} 18 ${-r - 5} 11Z`,
      trim,
      seamStroke(trim, 1.5),
    ),
    fur: fur(
      [-1, -0.5, 0, 0.5, 1].map((side) => [side * r, 0] as const),
      8.5,
      trim,
    ),
    water: group(waterSleeve(r + 4, tint), { turn: -turn }),
  };
  const d = limbOutline(joints);
  const on = fold(-1) + fold(1);
  const drawn =
    isShort || !isSewn
      ? drawCloth(d, cloth, { tint, on }) + (isShort ? '' : upperEdge(joints as [Joint, Joint], trim))
      : drawCloth(d, cloth, { tint, on, edge: sewn(d, tint, arm[0]![0] < 0) });
  // Shorter water sleeves end in a plain edge: silk from the elbow down would look like a towel.
  const isCut = end === 'water' && reach < sleeveReaches.long;
  return drawn + group(ends[isCut ? 'edge' : end], { x, y, turn });
}

/** Silk end of a water sleeve. It hangs straight down, so the caller cancels the rotation of the arm. */
function waterSleeve(half: number, border: string): string {
  const silk = '#fffdf8';
  const [left, right] = [-half - 9, half + 13];
  const hem = `Q${left * 0.66} 176 ${left * 0.36} 154Q${left * 0.02} 180 ${right * 0.34} 152Q${right * 0.7} 172 ${right} 140`;
  const shape = `M${-half * 0.8} -10C${-half * 0.9} 50 ${left - 5} 96 ${left} 150${hem}C${right + 3} 90 ${half * 0.9} 50 ${half * 0.8} -10Q0 4 ${-half * 0.8} -10Z`;
  const fold = (from: number, to: number): string =>
    path(`M${from} 0Q${from * 1.1} 80 ${to} 154Q${to + 9} 158 ${to + 15} 150Q${from + 10} 80 ${from} 0Z`, '#9fb2c24a');
  return (
    path(shape, verticalGradient(silk, '#e6edf2'), seamStroke('#b9c6d2', 1.8)) +
    fold(-half * 0.4, left * 0.36) +
    fold(half * 0.2, right * 0.34) +
    group(line(`M${left} 150${hem}`, withAlpha(border, 0.7), 3), { y: -13 })
  );
}

/** Shadow of the sleeve on the arm. */
const shadow = (arm: readonly Joint[], reach: number): string =>
  path(
    limbOutline(sleeveJoints(arm, Math.min(0.98, reach + 0.13), () => 0).slice(4)),
    verticalGradient(`${SKIN_SHADOW}90@40`, `${SKIN_SHADOW}00`),
  );

export function sleeves(
  { sleeve: cuff, reach, neck }: SleeveCut,
  cloth: Cloth,
  arms: Arms,
  tint: string = cloth.dyes[0],
): string {
  if (!cuff) {
    if (!neck || !hasArmholes(neck)) return '';
    const trim = cloth.dyes[2];
    return drawEach(arms, (arm) => armhole(arm, darker(trim, 0.3), 6) + armhole(arm, trim, 4));
  }
  const shadows = arms === hangingArms ? [] : arms.map((arm) => shadow(arm, reach));
  const isSewn = (arm: readonly Joint[]): boolean =>
    !neck || hasArmholes(neck) || (neck === necklines.oneShoulder && arm[0]![0] > 0);
  return [...shadows, ...arms.map((arm) => one(arm, cuff, reach, cloth, tint, isSewn(arm)))].join('');
}
