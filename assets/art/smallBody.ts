import { findPerson } from './cast';
import { menswearOutfit } from './clothes/menswear';
import { suitNumberOf } from './clothes/pieces';
import type { Look } from './head';
import { blossom } from './ornaments';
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
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';
import { clothOf } from './wardrobe';

/** Body, arms and legs of a small figure: feet at 0, 0, shoulders at y -66. Animations rotate arms and legs. */
export interface SmallBody {
  readonly body: string;
  readonly arm: (side: 1 | -1) => string;
  readonly leg: (side: 1 | -1) => string;
}

type Dyes = readonly [tint: string, trim: string, accent: string];

const seam = (tint: string, width = 1.5): string => stroke(darker(tint, 0.46), width);
const cloth = (tint: string): string => verticalGradient(lighter(tint, 0.4), `${tint}@70`, darker(tint, 0.08));

const bareLeg = (skin: string): string =>
  path(
    'M-4.6 -32H4.6Q4.9 -18 3.2 -5H-3.2Q-4.9 -18 -4.6 -32Z',
    horizontalGradient(lighter(skin, 0.3), `${skin}@55`, mix(skin, '#ec8f7c', 0.42)),
    stroke(mix(skin, '#a8503f', 0.6), 1.1),
  );

const shoe = (tint: string): string =>
  path('M-5 -6.6Q-5.8 1.4 -1 1.8H7.4Q10.4 1.4 9.2 -1.8Q7.8 -5.2 3.8 -6.6Z', cloth(tint), seam(tint, 1.3)) +
  line('M3.6 -3.8Q6.4 -3.2 7.2 -1.4', '#ffffffb0', 1.2);

const hand = (skin: string): string =>
  path(
    'M-3 -43.6Q-3.4 -36 -3.6 -34Q-3.8 -29.4 0 -29.2Q3.6 -29.4 3.5 -33.6L3 -43.6Z',
    horizontalGradient(lighter(skin, 0.25), mix(skin, '#ec8f7c', 0.3)),
    stroke(mix(skin, '#a8503f', 0.6), 1.1),
  ) + line('M2.4 -35.6Q3.8 -33.8 2.6 -32.4', mix(skin, '#a8503f', 0.5), 0.9);

/** Spreads an arm slightly away from the body. */
const hanging = (drawing: string, side: 1 | -1): string =>
  group(group(drawing, { y: 65 }), { x: 14.6 * side, y: -65, turn: -13 * side });

const puff = (tint: string, trim: string): string =>
  path('M-4.4 -67.6Q-9.4 -59 -5.2 -52.2H5.2Q9.4 -59 4.4 -67.6Q0 -70.4 -4.4 -67.6Z', cloth(tint), seam(tint)) +
  line('M-1.8 -65.4Q-3.2 -60 -2 -54.6M2.4 -64.6Q3.6 -60 2.6 -54.8', withAlpha(darker(tint, 0.4), 0.4), 1) +
  rect(-5.4, -54, 10.8, 3.4, 1.6, trim, seam(trim, 0.9));

const longSleeve = (tint: string, trim: string, width: number): string =>
  path(
    `M-4.6 -68Q-6.4 -56 -${width} -41.6Q0 -39 ${width} -41.6Q6.4 -56 4.6 -68Q0 -70.4 -4.6 -68Z`,
    cloth(tint),
    seam(tint),
  ) +
  line('M2 -62Q3.6 -54 3 -45', withAlpha(darker(tint, 0.4), 0.4), 1) +
  line(`M-${width - 0.4} -42.8Q0 -40.2 ${width - 0.4} -42.8`, trim, 2.6);

const waist = -51;
/** Skirt from the waist down to `hem`, with a scalloped edge. `half` is half the skirt's width at the hem. */
function skirt(half: number, hem: number, tint: string, trim: string, print: string): string {
  const side = (x: number): string => `C${x * 0.66} ${waist + 6} ${x} ${hem - 14} ${x} ${hem}`;
  const count = 6;
  const wide = (half * 2) / count;
  const scallops = drawMany(count, () => `q${-wide / 2} 5.4 ${-wide} 0`);
  const shape = `M-11 ${waist}H11${side(half)}${scallops}C${-half} ${hem - 14} ${-half * 0.66} ${waist + 6} -11 ${waist}Z`;
  const folds = drawEach(
    [-0.62, -0.22, 0.2, 0.6],
    (x) => `M${x * 14} ${waist + 3}Q${x * half * 0.86} ${hem - 16} ${x * half * 1.06} ${hem - 1}`,
  );
  const border = `M${half} ${hem - 3.6}${scallops}`;
  return (
    path(shape, cloth(tint), seam(tint, 1.6)) +
    clip(
      path(shape, '#000'),
      print +
        line(folds, withAlpha(darker(tint, 0.5), 0.34), 1.7) +
        group(line(folds, withAlpha('#ffffff', 0.42), 1.2), { x: -2.2 }) +
        rect(-14, waist, 28, 6, 0, verticalGradient(withAlpha(darker(tint, 0.5), 0.4), withAlpha(tint, 0))) +
        line(border, trim, 3),
    )
  );
}

const flowers = (tint: string, heart: string): string =>
  drawEach(
    [
      [-14, -27, 4],
      [-3, -34, 3.2],
      [6, -25, 4.2],
      [16, -30, 3.4],
    ],
    ([x = 0, y = 0, size = 0]) => blossom(x, y, size, tint, heart),
  );
const dots = (tint: string): string =>
  drawMany(15, (i) => circle(-22 + (i % 5) * 11 + (i % 2) * 3, -42 + Math.floor(i / 5) * 10, 1.5, tint));

const bodice = (tint: string): string =>
  path(
    `M-12.6 -71Q0 -76.6 12.6 -71Q13 -60 11 ${waist + 1}Q0 ${waist + 4} -11 ${waist + 1}Q-13 -60 -12.6 -71Z`,
    cloth(tint),
    seam(tint, 1.6),
  ) + line('M-8.6 -66Q-9 -60 -8 -55', '#ffffff70', 1.6);
const sash = (tint: string): string => rect(-11.8, waist - 2.6, 23.6, 5.2, 2.2, cloth(tint), seam(tint, 1.1));
const bow = (x: number, y: number, size: number, tint: string): string =>
  group(
    path('M0 0Q-9 -7 -9.6 0Q-9 6 0 0Q9 -7 9.6 0Q9 6 0 0Z', cloth(tint), seam(tint, 1.2)) +
      circle(0, 0, 2, lighter(tint, 0.3), seam(tint, 1)),
    { x, y, scale: size },
  );

type Cut = (look: Look, dyes: Dyes, print: string) => SmallBody;

const pumps =
  (skin: string, shoes: string, socks?: string): SmallBody['leg'] =>
  (side) =>
    group(bareLeg(skin) + (socks ? path('M-4.2 -15H4.2L3.5 -4H-3.5Z', socks, seam(socks, 0.9)) : '') + shoe(shoes), {
      x: 6.8 * side,
    });

/** Dress with a round collar. */
const frock: Cut = ({ skin }, [tint, trim, accent], print) => ({
  body:
    skirt(25, -20, tint, trim, print) +
    bodice(lighter(tint, 0.12)) +
    path(
      'M0 -68Q-5 -62 -10.6 -64.4Q-13.4 -69 -8.6 -74.6L0 -71L8.6 -74.6Q13.4 -69 10.6 -64.4Q5 -62 0 -68Z',
      trim,
      seam(trim, 1.1),
    ) +
    bow(0, -65.4, 0.56, accent) +
    sash(accent),
  arm: (side) =>
    hanging(hand(skin) + path('M-2.8 -52H2.8L2.6 -42H-2.6Z', skin) + puff(lighter(tint, 0.12), trim), side),
  leg: pumps(skin, mix(tint, '#7a4a48', 0.6), trim),
});

/** Pinafore dress over a blouse. */
const pinafore: Cut = ({ skin }, [tint, trim, accent], print) => ({
  body:
    skirt(23, -19, tint, accent, print) +
    bodice(trim) +
    path(`M-7.4 -62H7.4L8.6 ${waist}H-8.6Z`, cloth(tint), seam(tint, 1.3)) +
    line('M-7 -62L-8.6 -72M7 -62L8.6 -72', darker(tint, 0.4), 4.2) +
    line('M-7 -62L-8.6 -72M7 -62L8.6 -72', tint, 2.6) +
    drawEach([-5.4, 5.4], (x) => circle(x, -59.4, 1.3, accent)) +
    bow(0, -67.4, 0.62, accent) +
    sash(darker(tint, 0.12)),
  arm: (side) => hanging(hand(skin) + longSleeve(trim, accent, 5.4), side),
  leg: pumps(skin, '#8c5a48', '#fffaf2'),
});

/** Wrapped robe with a long sash. */
const robe: Cut = ({ skin }, [tint, trim, accent], print) => ({
  body:
    skirt(22, -12, lighter(tint, 0.3), tint, print) +
    bodice(tint) +
    line('M-9.4 -73.4L6 -54', darker(trim, 0.3), 5.4) +
    line('M-9.4 -73.4L6 -54', trim, 3.8) +
    line('M9.4 -73.4L-6 -54', darker(trim, 0.3), 5.4) +
    line('M9.4 -73.4L-6 -54', trim, 3.8) +
    path(`M-2 ${waist}L-4.6 -25L0 -27L3.4 -25L2.6 ${waist}Z`, cloth(accent), seam(accent, 1)) +
    sash(accent) +
    blossom(0, waist, 4, trim, accent),
  arm: (side) => hanging(hand(skin) + longSleeve(tint, trim, 9), side),
  leg: pumps(skin, accent),
});

const trousers =
  (tint: string): SmallBody['leg'] =>
  (side) =>
    group(
      shoe('#7a4f48') +
        path(
          'M-6 -32H6L5 -5.4Q0 -3.6 -5 -5.4Z',
          horizontalGradient(lighter(tint, 0.18), darker(tint, 0.12)),
          seam(tint, 1.2),
        ) +
        line('M0.8 -26V-7', withAlpha(darker(tint, 0.5), 0.4), 1),
      { x: 6.6 * side },
    );

/** Open jacket over a waistcoat. */
const jacket: Cut = ({ skin }, [tint, trim, accent]) => ({
  body:
    path('M-14 -71.4Q0 -77 14 -71.4L16 -27Q0 -22.6 -16 -27Z', cloth(tint), seam(tint, 1.6)) +
    path('M-6.4 -74H6.4L3.6 -33H-3.6Z', cloth(trim), seam(trim, 1)) +
    path('M-5 -62L0 -57L5 -62L4.4 -33.4H-4.4Z', cloth(accent), seam(accent, 1)) +
    line('M0 -55V-36', withAlpha(darker(accent, 0.5), 0.5), 1) +
    drawEach([-51, -45, -39], (y) => circle(1.8, y, 1, trim)) +
    path(
      'M-7 -74.4L-11.6 -66L-8.4 -63.4L-3.4 -52L-4.6 -64ZM7 -74.4L11.6 -66L8.4 -63.4L3.4 -52L4.6 -64Z',
      lighter(tint, 0.22),
      seam(tint, 1.1),
    ) +
    bow(0, -69, 0.52, darker(accent, 0.2)) +
    line('M-12.4 -41H-7M7 -41H12.4', darker(tint, 0.4), 1.4),
  arm: (side) => hanging(hand(skin) + longSleeve(tint, trim, 5.2), side),
  leg: trousers(mix(darker(tint, 0.4), '#5b4a5e', 0.4)),
});

/** Long gown that closes at the side. */
const gown: Cut = ({ skin }, [tint, trim, accent]) => ({
  body:
    path('M-14 -71.4Q0 -77 14 -71.4L17.4 -17Q0 -12.6 -17.4 -17Z', cloth(tint), seam(tint, 1.6)) +
    line('M-17 -19.4Q0 -15 17 -19.4', accent, 2) +
    line('M-7 -40Q-8.4 -28 -9 -18M6 -44Q8 -30 8.4 -18', withAlpha(darker(tint, 0.5), 0.32), 1.6) +
    path('M-6 -75.6Q0 -73 6 -75.6L6.6 -70.6Q0 -67.6 -6.6 -70.6Z', trim, seam(trim, 1)) +
    line('M0 -69Q-3 -61 -12.6 -60.4', trim, 1.8) +
    drawEach(
      [
        [-2.6, -64.4],
        [-9.6, -60.6],
        [-13.4, -52],
      ],
      ([x = 0, y = 0]) => line(`M${x - 2.4} ${y}H${x + 2.4}`, accent, 2.2),
    ) +
    ellipse(12, -43, 2.4, 3.6, accent, seam(accent, 0.9)) +
    line('M12 -39V-33', accent, 1.6),
  arm: (side) => hanging(hand(skin) + longSleeve(tint, trim, 6.4), side),
  leg: trousers('#6d5a70'),
});

/** Dress colours of the player's small figure: `owner` in the opening animation, `heroine` in the game. */
const ownDyes: Readonly<Record<string, Dyes>> = {
  owner: ['#f295ab', '#fffaf4', '#f2b53c'],
  heroine: ['#6fa0d8', '#fffaee', '#ffe0a0'],
};

/** Draws the body of a small figure, without the head. The same `seed` always gives the same clothes. */
export function smallBody(look: Look, seed: string | number): SmallBody {
  const own = ownDyes[seed];
  if (own) return frock(look, own, flowers(own[1], own[2]));
  const clothes = findPerson(seed)?.clothes ?? seed;
  if (look.man) {
    const [garment, ...worn] = menswearOutfit(clothes);
    return (garment === 'gown' || garment === 'robe' ? gown : jacket)(look, worn, '');
  }
  const [main, , trim, accent] = clothOf(suitNumberOf(clothes)).dyes;
  const roll = seededRandom(`walker ${seed}`);
  const print = roll.pick(['', flowers(trim, accent), dots(withAlpha(trim, 0.85))]);
  return roll.pick<Cut>([frock, frock, pinafore, robe])(look, [main, trim, accent], print);
}
