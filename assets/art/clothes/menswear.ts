import { type Arms, defaultArms } from '../body';
import type { LayerDrawings } from '../figure';
import { blossom } from '../ornaments';
import {
  circle,
  darker,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  path,
  rect,
  seededRandom,
  shadowColour,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { type Cloth, clothOf } from '../wardrobe';
import { drawCloth, seamStroke } from './cloth';
import { trousers } from './dresses';
import { shoeParts, shoes } from './shoes';
import { fur, sleeves } from './sleeves';

/** Colours of men's clothes: the main colour, the trimmings, and the parts below, such as a tie or tunic. */
type Dyes = readonly [main: string, trim: string, under: string];
type Garment = (dyes: Dyes, pose: Arms) => LayerDrawings;

const clothIn = (main: string, trim: string, weave: Cloth['weave'] = 'wool'): Cloth => ({
  ...clothOf(9),
  dyes: [main, darker(main, 0.2), trim, trim],
  weave,
  ornament: 'none',
});
const both = (half: string): string => half + group(half, { flip: true });
const buttons = (x: number, from: number, count: number, gap: number, tint: string): string =>
  Array.from({ length: count }, (_, i) => circle(x, from + i * gap, 4, tint, seamStroke(tint, 1.2))).join('');

const straight = { sleeve: { ease: () => 5.5, end: 'edge' }, reach: 0.95 } as const;
const padded = { sleeve: { ease: () => 9, end: 'fur' }, reach: 0.95 } as const;
const wide = { sleeve: { ease: (way: number) => 7 + way * way * 20, end: 'edge' }, reach: 0.92 } as const;
const rolled = { sleeve: { ease: () => 6.5, end: 'band' }, reach: 0.62 } as const;

/**
 * Outline of a closed garment from the neck to `hem`, where it is `half` wide to each side. In head units (see
 * `head.ts`), like all clothes in this file.
 */
const trunk = (hem: number, half: number): string =>
  `M-20 88Q0 100 20 88C40 92 62 94 70 108C70 130 63 152 62 176L${half} ${hem}Q0 ${hem + 10} ${-half} ${hem}L-62 176C-63 152 -70 130 -70 108C-62 94 -40 92 -20 88Z`;
/** Right front of a jacket that closes at y `button`. At y `hem`, it reaches from x `gap` to x `half`. */
const front = (button: number, hem: number, half: number, gap: number): string =>
  `M22 86C42 91 63 93 72 108C72 130 66 152 65 176L${half} ${hem}Q${(half + gap) / 2} ${hem + 8} ${gap} ${hem + 4}L-3 ${button}C6 ${button - 46} 20 118 22 86Z`;
/** Blossom pattern woven into silk, in the colour of the cloth. */
const damask = (tint: string): string =>
  drawMany(14, (row) =>
    drawMany(3 + (row % 2), (i) =>
      blossom(
        (i - 1 - (row % 2) / 2) * 44,
        104 + row * 40,
        11,
        withAlpha(lighter(tint, 0.5), 0.3),
        withAlpha(tint, 0.5),
      ),
    ),
  );
const folds = (tint: string, low: number): string =>
  line(`M44 132Q50 180 46 ${low}M-44 132Q-50 180 -46 ${low}`, withAlpha(darker(tint, 0.5), 0.22), 3);

const LINEN = '#fff6ea';
const shirt =
  path(trunk(270, 58), verticalGradient('#ffffff', LINEN), seamStroke(LINEN)) +
  line('M0 112V260', withAlpha(darker(LINEN, 0.5), 0.4), 1.6) +
  both(path('M22 80L0 112L17 132L42 100Q36 88 22 80Z', '#ffffff', seamStroke(LINEN, 1.6)));
const tie = (tint: string): string =>
  path('M-7 112H7L10 178L0 194L-10 178ZM-8 102H8L6 114H-6Z', tint, stroke(darker(tint, 0.3), 1.4));
const standCollar = (tint: string, trim: string): string =>
  path('M-22 66Q0 76 22 66L27 92Q0 108 -27 92Z', verticalGradient(lighter(tint, 0.3), tint), stroke(trim, 3)) +
  line('M0 78V100', darker(tint, 0.4), 1.8);
/** Frog fastening: a knotted cord. */
const frog = (x: number, y: number, trim: string): string =>
  line(`M${x - 15} ${y}H${x + 15}`, darker(trim, 0.35), 6) +
  line(`M${x - 15} ${y}H${x + 15}`, trim, 4) +
  circle(x, y, 5, trim, seamStroke(trim, 1.2));

const garments = {
  /** Western suit: a jacket over shirt and tie. */
  suit: ([main, trim, under], pose) => {
    const cloth = clothIn(main, trim);
    const lapel = path(
      'M22 84L48 96L58 126L45 132L51 144L-3 214C8 168 20 120 22 84Z',
      lighter(main, 0.2),
      seamStroke(main),
    );
    return {
      torso:
        shirt +
        tie(under) +
        both(drawCloth(front(216, 300, 65, 20), cloth) + lapel + line('M32 254L56 250', darker(main, 0.4), 3)) +
        buttons(0, 216, 2, 26, trim) +
        path('M30 158L38 150L42 158L50 152L50 164L31 168Z', under, seamStroke(under, 1)),
      sleeves: sleeves(straight, cloth, pose),
    };
  },
  /** Waistcoat over a shirt with rolled-up sleeves. */
  waistcoat: ([main, trim, under], pose) => {
    const cloth = clothIn(main, trim);
    const white = clothIn(LINEN, '#f0dcc8', 'cotton');
    const side = `M38 94C52 108 58 126 57 150C58 180 60 220 60 256L10 280L-2 262V186C18 160 32 128 38 94Z`;
    return {
      torso:
        shirt +
        tie(under) +
        both(drawCloth(side, cloth) + path('M38 94L50 118L0 190L24 134Z', lighter(main, 0.2), seamStroke(main))) +
        line('M0 188V262', darker(main, 0.45), 2) +
        buttons(8, 202, 3, 24, trim) +
        line('M-50 222L-28 226', darker(main, 0.4), 3) +
        line('M-34 228Q-16 250 6 228', trim, 2.4),
      sleeves: sleeves(rolled, white, pose),
    };
  },
  /** Long gown that closes at the side. */
  gown: ([main, trim], pose) => {
    const cloth = clothIn(main, trim, 'silk');
    return {
      skirt:
        drawCloth(trunk(590, 76), cloth, { on: damask(main) }) +
        folds(main, 560) +
        line('M-14 300Q-20 440 -22 586M22 320Q28 440 30 586', withAlpha(darker(main, 0.5), 0.26), 4) +
        line('M-75 582Q0 592 75 582', trim, 5) +
        line('M-64 400L-75 584', darker(main, 0.4), 2.4),
      neckwear:
        standCollar(main, trim) +
        line('M0 100Q-26 122 -62 124', trim, 3.6) +
        [
          [-8, 108],
          [-38, 121],
        ]
          .map(([x = 0, y = 0]) => frog(x, y, trim))
          .join(''),
      sleeves: sleeves(straight, cloth, pose),
    };
  },
  /** Wrapped robe with wide sleeves, a broad belt and a jade pendant. */
  robe: ([main, trim, under], pose) => {
    const cloth = clothIn(main, trim, 'silk');
    return {
      skirt:
        drawCloth(trunk(640, 92), cloth, { on: damask(main) }) +
        folds(main, 200) +
        line(
          'M-30 250Q-44 440 -50 636M-8 250Q-10 440 -12 640M30 250Q44 440 52 636',
          withAlpha(darker(main, 0.5), 0.24),
          4,
        ) +
        path('M-91 624Q0 634 91 624L92 640Q0 650 -92 640Z', trim, seamStroke(trim, 1.4)) +
        path('M-18 84H18L4 136Z', under, seamStroke(under, 1.4)) +
        path('M-20 84Q-12 116 8 140L-4 156Q-30 124 -37 91Z', trim, seamStroke(trim)) +
        path('M20 84Q8 144 -60 188V206H-40Q22 152 37 91Z', trim, seamStroke(trim)) +
        rect(-63, 200, 126, 26, 6, verticalGradient(lighter(under, 0.1), darker(under, 0.16)), seamStroke(under)) +
        rect(-13, 202, 26, 22, 5, '#8fd6bd', seamStroke('#8fd6bd', 1.6)) +
        line('M30 226V262', trim, 3) +
        ellipse(30, 272, 9, 11, '#8fd6bd', seamStroke('#8fd6bd', 1.6)) +
        path('M26 284H34L37 316Q30 320 23 316Z', trim, seamStroke(trim, 1.2)),
      sleeves: sleeves(wide, cloth, pose),
    };
  },
  /** Short jacket with frog fastenings. */
  jacket: ([main, trim], pose) => {
    const cloth = clothIn(main, trim, 'cotton');
    return {
      torso:
        drawCloth(trunk(292, 66), cloth) +
        folds(main, 280) +
        line('M0 100V296', darker(main, 0.4), 2.4) +
        line('M-65 286Q0 296 65 286', trim, 5) +
        both(path('M24 238H50V272Q37 278 24 272Z', withAlpha(darker(main, 0.3), 0.24), seamStroke(main, 1.8))) +
        [128, 164, 200, 236].map((y) => frog(0, y, trim)).join(''),
      neckwear: standCollar(darker(main, 0.12), trim),
      sleeves: sleeves(straight, cloth, pose),
    };
  },
  /** Long fur-lined coat, open over a belted tunic. */
  coat: ([main, trim, under], pose) => {
    const cloth = clothIn(main, trim);
    const side = 'M22 86C44 90 66 92 76 108C77 134 70 156 69 180L86 520Q62 530 40 522L30 230C28 180 26 130 22 86Z';
    const tufts = Array.from({ length: 26 }, (_, i) => [27 + i * 0.6, 96 + i * 16] as const);
    return {
      skirt:
        path(trunk(400, 60), verticalGradient(lighter(under, 0.16), darker(under, 0.1)), seamStroke(under)) +
        line('M0 100V398', withAlpha(darker(under, 0.5), 0.5), 2) +
        rect(-58, 206, 116, 20, 5, '#8a5a44', seamStroke('#8a5a44')) +
        rect(-12, 203, 24, 26, 6, 'none', stroke('#f0c060', 5)) +
        both(drawCloth(side, cloth) + line('M85 514Q62 524 41 516', trim, 6) + fur(tufts, 9, '#fff3e4')),
      neckwear: fur(
        [-34, -23, -12, 0, 12, 23, 34].map((x) => [x, 94 - (x * x) / 90] as const),
        12.5,
        '#fff3e4',
      ),
      sleeves: sleeves(padded, clothIn(main, '#fff3e4'), pose),
    };
  },
} as const satisfies Record<string, Garment>;

type Outfit = readonly [keyof typeof garments, ...Dyes];

/** Outfits of men with a fixed look. `cast.ts` refers to them by name, in `clothes`. */
const outfits: Readonly<Record<string, Outfit>> = {
  // Soulmates: men that the player can get close to
  river: ['robe', '#5fb0b4', '#f4fbf6', '#37707e'],
  capital: ['suit', '#8f3f4e', '#f6cf7a', '#f0b95a'],
  harbour: ['waistcoat', '#5fa860', '#ffe39a', '#f2854a'],
  steppe: ['coat', '#4b5f9c', '#e8eefc', '#8fa3cf'],
  // Partners: characters who work and fight for the player
  cloud: ['gown', '#4f6fae', '#e6edf8', '#ffffff'],
  ember: ['robe', '#8468b8', '#f8dfae', '#4f3f7c'],
  slate: ['waistcoat', '#4a78b8', '#f6d28a', '#c9505a'],
  maple: ['gown', '#7f9a94', '#f3ead4', '#ffffff'],
  frost: ['jacket', '#b5654f', '#ffe0b0', '#8a4438'],
  moss: ['coat', '#9a6a44', '#f6d28a', '#5f7a68'],
  // Outfits of story characters and townspeople
  plum: ['gown', '#5c3f74', '#f0c060', '#ffffff'],
  mist: ['gown', '#8a4452', '#f0c060', '#ffffff'],
  leaf: ['robe', '#5f6a9c', '#eef0fa', '#3f4670'],
  wave: ['robe', '#b07a9c', '#fff0e0', '#6f4468'],
  wolf: ['suit', '#3f4f86', '#f0c060', '#c9505a'],
  jade: ['waistcoat', '#4f8f76', '#f6d28a', '#c9505a'],
};

const suitings = ['#4f80c4', '#3f9a8c', '#a2609a', '#6a6cc0', '#d08a52'] as const;
const common = ['suit', 'waistcoat', 'gown', 'jacket'] as const;

/** Garment and colours for a man: fixed for known characters, otherwise generated from the seed. */
export function menswearOutfit(seed: string | number): Outfit {
  const roll = seededRandom(`menswear ${seed}`);
  const main = roll.pick(suitings);
  const trim = roll.pick(['#f6d28a', '#fff0cf', '#ffd9a8', '#ffe0ea', '#fff2d8']);
  return outfits[seed] ?? [roll.pick(common), main, trim, '#c9505a'];
}

export function menswearLayers(seed: string | number, pose: Arms = defaultArms): readonly LayerDrawings[] {
  const [garment, ...dyes] = menswearOutfit(seed);
  const [main, trim] = dyes;
  const dark = clothIn(darker(shadowColour(main, 0.08), 0.24), trim);
  const { toe, shaft, finish, sole } = shoeParts;
  return [
    trousers(dark, true),
    garments[garment] === garments.robe
      ? shoes({ toe: toe.round, shaft: shaft.ankle, finish: finish.bare, sole: sole.flat }, dark)
      : shoes({ toe: toe.round, shaft: shaft.tied, finish: finish.laces, sole: sole.flat }, clothIn('#7a5044', trim)),
    garments[garment](dyes, pose),
  ];
}
