import type { ChosenParts } from '../family';
import type { LayerDrawings } from '../figure';
import { headParts, type Look } from '../head';
import { headwear } from '../headwear';
import { starShape } from '../kit';
import { blossom } from '../ornaments';
import { shadedCircle, shadedPath, steel } from '../solids';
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
  verticalGradient,
  withAlpha,
} from '../svg';
import type { Cloth } from '../wardrobe';
import { clothMotifs, MAPLE_LEAF, seamStroke } from './cloth';
import type { Extent } from './garmentExtents';

const named = <T extends string>(...names: readonly T[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { [K in T]: K };

export const hairParts = {
  back: named(
    'long',
    'wavy',
    'twinBuns',
    'ponytail',
    'bob',
    'bun',
    'river',
    'curls',
    'halfUp',
    'rings',
    'loops',
    'updo',
    'lowBun',
    'tower',
    'braids',
  ),
  fringe: named('airy', 'curtain', 'sweep', 'straight'),
  dye: {
    umber: '#6b4238',
    ink: '#3c3a52',
    chestnut: '#96573c',
    honey: '#d9a05c',
    black: '#44303e',
    silver: '#b9b6d6',
    plum: '#83485f',
    gold: '#e3b35e',
    teal: '#2f5960',
    rose: '#c07a80',
  },
} as const;

/** Face and hair of the dress-up figure, until the player chooses another hairstyle. */
export const heroineLook: Look = {
  man: false,
  skin: '#ffe6d5',
  hair: '#6b4238',
  eyes: '#8a5234',
  expression: 'smile',
  fringe: 'airy',
  back: 'bun',
  ornament: 'none',
  accent: '#f47a78',
  lean: 0,
};

export const heroineWithHair = ({ back, fringe, dye }: ChosenParts<typeof hairParts>): Look => ({
  ...heroineLook,
  back,
  fringe,
  hair: dye,
});

export function hair(chosen: ChosenParts<typeof hairParts>): LayerDrawings {
  const { behind, before } = headParts(heroineWithHair(chosen));
  return { behind, hair: before };
}

const wreath = (count: number, draw: (i: number, side: number) => string): string =>
  drawMany(count, (i) => {
    const side = (i / (count - 1)) * 2 - 1;
    return group(draw(i, side), { x: side * 62, y: -38 - (1 - side * side) * 34, turn: side * 40 });
  });

interface Hat {
  readonly extent: Extent;
  readonly draw: (cloth: Cloth) => string;
}
const hat = (extent: Extent, draw: Hat['draw']): Hat => ({ extent, draw });

const worn = {
  lanterns: hat({ half: 106, top: -118, bottom: 92, needsHair: true }, ({ dyes: [main, , trim, accent] }) =>
    mirrorPair(
      line('M44 -62L74 -50M74 -50V-30', '#d9983f', 4) +
        blossom(44, -62, 15, accent, trim) +
        group(clothMotifs.lantern(0, 0, 19, main, trim), { x: 74, y: -12 }) +
        line('M74 14V28', main, 5),
    ),
  ),
  tiara: hat({ half: 60, top: -112, bottom: -52 }, (cloth) => headwear.tiara(cloth.dyes[3])),
  wreath: hat({ half: 88, top: -116, bottom: -8 }, ({ dyes: [main, second, trim, accent] }) =>
    wreath(
      11,
      (i) =>
        shadedPath('M0 0Q-12 -12 -4 -25Q10 -14 0 0Z', main, 12) +
        (i % 2
          ? blossom(0, 2, 13, trim, accent)
          : circle(0, -4, 9, withAlpha(accent, 0.4)) + circle(0, -4, 4.6, lighter(second, 0.6))),
    ),
  ),
  feathers: hat(
    { half: 86, top: -148, bottom: -42 },
    ({ dyes: [main, second, , accent] }) =>
      drawEach([-2, 2, -1, 1, 0], (i) =>
        group(
          path(
            'M0 0Q-17 -38 0 -66Q17 -38 0 0Z',
            verticalGradient(main, lighter(i % 2 ? second : main, 0.16)),
            seamStroke(main, 1.6),
          ) + clothMotifs.eye(0, -44, 9, main, accent),
          { x: i * 15, y: -74 + Math.abs(i) * 7, turn: i * 24 },
        ),
      ) +
      shadedPath('M-52 -58Q0 -98 52 -58L46 -48Q0 -82 -46 -48Z', accent, 18) +
      shadedCircle(0, -80, 8, second),
  ),
  flatCap: hat(
    { half: 82, top: -136, bottom: -20 },
    ({ dyes: [main, second, , accent] }) =>
      shadedPath('M-70 -46C-90 -84 -56 -124 2 -120C60 -120 86 -88 70 -46Q0 -84 -70 -46Z', main) +
      line('M0 -120Q-34 -104 -46 -62M0 -120Q34 -104 46 -62', withAlpha(darker(main, 0.5), 0.5), 2.4) +
      shadedPath('M-66 -48Q0 -84 66 -48Q62 -26 36 -32Q0 -50 -36 -32Q-62 -26 -66 -48Z', darker(second, 0.12), 20) +
      shadedCircle(0, -120, 7, accent),
  ),
  flowers: hat(
    { half: 92, top: -118, bottom: 40 },
    ({ dyes: [main, second, trim, accent] }) =>
      wreath(9, (i, side) =>
        blossom(0, -4, 24 - Math.abs(side) * 6, i % 3 === 0 ? accent : i % 3 === 1 ? main : second, trim),
      ) +
      mirrorPair(
        line('M62 -30Q74 0 68 26', '#e0a84e', 2.4) + shadedCircle(68, 28, 5, trim) + shadedCircle(72, 8, 4, accent),
      ),
  ),
  satinBow: hat({ half: 68, top: -130, bottom: -32 }, ({ dyes: [main, , trim] }) =>
    group(
      shadedPath('M-5 4L-30 56L-12 48L4 10ZM5 4L30 56L12 48L-4 10Z', darker(main, 0.1), 16) +
        shadedPath('M0 0C-24 -34 -64 -32 -62 2C-64 32 -24 24 0 0C24 -34 64 -32 62 2C64 32 24 24 0 0Z', main) +
        shadedCircle(0, 0, 11, lighter(main, 0.2)) +
        line('M-14 -4Q-34 -14 -50 -4M14 -4Q34 -14 50 -4', trim, 2.6),
      { x: 0, y: -92 },
    ),
  ),
  peony: hat({ half: 92, top: -142, bottom: 30 }, ({ dyes: [main, second, trim, accent] }) =>
    [
      blossom(-56, -62, 20, second, trim),
      blossom(62, -44, 17, second, trim),
      blossom(16, -92, 46, main, accent),
      blossom(16, -92, 33, accent, second),
      blossom(16, -92, 19, second, trim),
      line('M66 -26Q80 0 74 22M58 -24Q66 -4 60 10', '#e0a84e', 2.4),
      shadedCircle(74, 24, 5, trim) + shadedCircle(60, 12, 4, accent),
    ].join(''),
  ),
  beret: hat({ half: 80, top: -128, bottom: -34 }, (cloth) => headwear.beret(cloth.dyes[0])),
  straw: hat({ half: 118, top: -132, bottom: -28 }, (cloth) => headwear.straw(cloth.dyes[0])),
  /** Diadem of cut stones and blossoms, with two pendants. */
  brilliants: hat(
    { half: 92, top: -122, bottom: 24 },
    ({ dyes: [main, , trim, accent] }) =>
      wreath(11, (i, side) => shadedCircle(0, 4, 9 - Math.abs(side) * 2, i % 2 ? lighter(accent, 0.45) : trim)) +
      wreath(7, (i) => group(clothMotifs.blossom(0, -18, i % 2 ? 9 : 13, i % 2 ? main : accent, trim), {})) +
      mirrorPair(line('M66 -24Q74 -6 70 12', '#d9983f', 2) + shadedCircle(70, 14, 6, accent)),
  ),
  /** Crest with tassels and two long feathers that sweep back. */
  plumes: hat({ half: 168, top: -158, bottom: 44 }, ({ dyes: [main, second, trim, accent] }) => {
    const curve = 'M30 -88C52 -166 132 -176 158 -96Q168 -40 146 14';
    const bars = [
      [62, -137],
      [92, -151],
      [122, -143],
      [146, -116],
      [158, -82],
      [160, -46],
    ].map(([x = 0, y = 0], i) => group(line('M0 -7V7', '#6b4238', 4), { x, y, turn: i * 20 - 30 }));
    const plume = line(curve, darker('#b98756', 0.35), 13) + line(curve, '#dcae74', 9) + bars.join('');
    return (
      mirrorPair(plume) +
      shadedPath('M-62 -44Q-70 -104 0 -122Q70 -104 62 -44Q0 -84 -62 -44Z', main) +
      line('M-60 -48Q0 -90 60 -48', trim, 9) +
      wreath(9, (i) => shadedCircle(0, -16, i % 2 ? 9 : 12, i % 2 ? accent : second)) +
      mirrorPair(shadedCircle(66, -40, 11, trim) + line('M66 -30V18', accent, 7))
    );
  }),
  petalHat: hat(
    { half: 122, top: -168, bottom: -30 },
    ({ dyes }) =>
      drawEach([-3, 3, -2, 2, -1, 1, 0], (i) =>
        group(shadedPath('M0 0Q-25 -42 0 -84Q25 -42 0 0Z', dyes[(i + 8) % 4]!, 16), {
          x: i * 14,
          y: -66 + Math.abs(i) * 5,
          turn: i * 17,
        }),
      ) +
      shadedPath('M-62 -46Q0 -92 62 -46L56 -34Q0 -74 -56 -34Z', dyes[2], 18) +
      drawEach([-2, -1, 0, 1, 2], (i) => shadedCircle(i * 24, -64 + i * i * 4.4, 6, dyes[3])),
  ),
  cloche: hat(
    { half: 86, top: -128, bottom: 6 },
    ({ dyes: [main, second, trim, accent] }) =>
      shadedPath(
        'M-74 -14C-80 -92 -48 -122 0 -122C48 -122 80 -92 74 -14Q64 -34 44 -38Q0 -56 -44 -38Q-64 -34 -74 -14Z',
        main,
      ) +
      line('M-71 -34Q0 -76 71 -34', trim, 12) +
      line('M-71 -34Q0 -76 71 -34', second, 3) +
      clothMotifs.star(46, -54, 19, accent) +
      group(shadedPath('M0 0Q-16 -26 4 -52Q18 -26 0 0Z', second, 14), { x: 54, y: -58, turn: 28 }),
  ),
  antlers: hat({ half: 106, top: -176, bottom: 92, needsHair: true }, ({ dyes: [main, , trim, accent] }) =>
    mirrorPair(
      line(
        'M34 -76Q40 -112 66 -126T84 -168M52 -118Q46 -140 52 -160M70 -130Q88 -134 94 -146',
        darker(accent, 0.25),
        11,
      ) +
        line(
          'M34 -76Q40 -112 66 -126T84 -168M52 -118Q46 -140 52 -160M70 -130Q88 -134 94 -146',
          lighter(accent, 0.3),
          7,
        ) +
        blossom(36, -78, 14, trim, accent) +
        blossom(58, -62, 10, lighter(main, 0.4), trim) +
        shadedPath('M16 -84Q4 -98 14 -112Q26 -100 16 -84Z', main, 12),
    ),
  ),
  branch: hat({ half: 71, top: -140, bottom: -39, x: 5 }, ({ dyes: [main, , trim, accent] }) =>
    [
      line('M-60 -44Q-20 -100 64 -112M8 -98Q24 -122 44 -126', '#a9785a', 6),
      blossom(-46, -58, 15, accent, trim),
      blossom(-12, -84, 19, main, trim),
      blossom(26, -104, 16, accent, trim),
      blossom(62, -112, 12, main, trim),
      blossom(44, -128, 9, trim, accent),
    ].join(''),
  ),
  /** Pompoms with hanging ribbons. */
  snowballs: hat({ half: 106, top: -122, bottom: 92, needsHair: true }, ({ dyes: [main, , trim, accent] }) =>
    mirrorPair(
      line('M62 -78Q80 -50 70 -18M66 -78Q94 -54 88 -24', main, 6) +
        drawEach([0, 60, 120, 180, 240, 300], (turn) =>
          group(shadedCircle(0, -11, 10, trim), { x: 62, y: -88, turn }),
        ) +
        shadedCircle(62, -88, 12, trim) +
        blossom(62, -88, 9, main, accent),
    ),
  ),
  /** The Big Dipper: seven stars, joined by a line. */
  dipper: hat({ half: 92, top: -152, bottom: -26 }, ({ dyes: [, second, trim] }) => {
    const stars = [
      [-78, -46],
      [-52, -80],
      [-22, -92],
      [10, -112],
      [18, -80],
      [62, -78],
      [72, -122],
    ] as const;
    return (
      line(`M${stars.slice(0, 4).join('L')}M${stars.slice(3).join('L')}L10 -112`, darker(second, 0.2), 6) +
      line(`M${stars.slice(0, 4).join('L')}M${stars.slice(3).join('L')}L10 -112`, trim, 3) +
      drawEach(stars, ([x, y], i) => shadedPath(starShape(x, y, i % 3 ? 13 : 17), steel, 14))
    );
  }),
  /** Maple leaves over one ear, with hanging beads. */
  maples: hat({ half: 66, top: -122, bottom: 36, x: 42 }, ({ dyes: [main, second, trim, accent] }) => {
    const leaf = (x: number, y: number, scale: number, turn: number, tint: string): string =>
      group(shadedPath(MAPLE_LEAF, tint, 16), { x, y, scale, turn });
    return (
      line('M0 -94Q44 -92 72 -40', '#d9983f', 5) +
      drawEach([-1, 0, 1], (i) => {
        const [x, y] = [70 + i * 13, 22 - Math.abs(i) * 14];
        return line(`M${x} -40V${y}`, accent, 2.4) + shadedCircle(x, y, 5.4, trim);
      }) +
      leaf(2, -92, 0.8, -40, second) +
      leaf(78, -34, 0.95, 130, second) +
      leaf(26, -92, 1.05, -14, darker(main, 0.24)) +
      leaf(74, -62, 1.05, 74, darker(main, 0.24)) +
      leaf(50, -72, 1.5, 28, main)
    );
  }),
  pin: hat(
    { half: 30, top: -92, bottom: -35, x: 55 },
    ({ dyes: [main, , , accent] }) =>
      rect(30, -80, 54, 5, 2, '#d9983f', 'transform="rotate(24 57 -78)"') +
      shadedPath(starShape(46, -68, 21), accent) +
      shadedPath(starShape(67, -47, 12), lighter(main, 0.3), 14),
  ),
} as const;

/** Headwear to choose from, in the same format as the parts of other garments. */
export const headwearParts = { worn } as const;
export const headwearLayers = ({ worn }: ChosenParts<typeof headwearParts>, cloth: Cloth): LayerDrawings => ({
  hair: worn.draw(cloth),
});
