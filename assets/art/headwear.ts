import { blossom } from './ornaments';
import { goldLeaf, outlineStroke, shadedCircle, shadedPath } from './solids';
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
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

/** Draws headwear over the front hair, in head units. `tint` is its main colour. */
type Headwear = (tint: string) => string;

/** Cap that covers the head above the forehead. */
const dome = (tint: string, height = 122): string =>
  shadedPath(
    `M-66 -38C-72 -${height - 30} -44 -${height} 0 -${height}C44 -${height} 72 -${height - 30} 66 -38Q0 -66 -66 -38Z`,
    tint,
  );

const gem = (x: number, y: number, r: number, tint: string): string => shadedCircle(x, y, r, tint);

export const headwear = {
  blossoms: (tint) =>
    blossom(52, -48, 17, lighter(tint, 0.25)) +
    blossom(37, -66, 11, '#fff0e6') +
    blossom(61, -26, 9, lighter(tint, 0.6)),
  pin: (tint) =>
    line('M36 -74L76 -46', '#d9983f', 5) +
    blossom(42, -68, 13, lighter(tint, 0.2)) +
    line('M70 -48V-28M64 -51V-36', '#e9b35c', 2) +
    circle(70, -25, 4, tint) +
    circle(64, -33, 3.4, '#fff3dc'),
  ribbon: (tint) => {
    const edge = stroke(darker(tint, 0.3), 1.6);
    return group(
      path(
        'M0 0C-14 -18 -34 -16 -32 0C-34 16 -14 16 0 0C14 -18 34 -16 32 0C34 16 14 16 0 0Z',
        verticalGradient(lighter(tint, 0.3), tint),
        edge,
      ) + circle(0, 0, 6, lighter(tint, 0.2), edge),
      { x: 42, y: -70, turn: 30 },
    );
  },
  beret: (tint) =>
    path(
      'M-58 -54C-72 -108 16 -122 58 -90C78 -72 70 -50 54 -46C20 -72 -24 -70 -58 -54Z',
      verticalGradient(lighter(tint, 0.3), tint),
      stroke(darker(tint, 0.3), 1.6),
    ) +
    line('M4 -110Q6 -118 12 -120', darker(tint, 0.2), 5) +
    blossom(44, -64, 10, '#fff3dc'),
  /** Guan: a small crown with a hairpin, worn on a topknot. */
  guan: (tint) =>
    line('M-38 -104H38', '#f0b95a', 4.5) +
    shadedPath('M-17 -92L-21 -116Q-8 -112 0 -124Q8 -112 21 -116L17 -92Q0 -98 -17 -92Z', tint, 26) +
    gem(0, -105, 4.5, '#fff3dc') +
    shadedCircle(40, -104, 4, tint),
  tiara: (tint) =>
    shadedPath('M-52 -60Q-34 -74 -26 -90Q-14 -82 0 -104Q14 -82 26 -90Q34 -74 52 -60Q0 -84 -52 -60Z', goldLeaf, 20) +
    gem(0, -86, 6, tint) +
    mirrorPair(gem(27, -77, 4, '#fffaf2') + gem(42, -66, 3.2, tint)),
  phoenix: (tint) =>
    group(
      shadedPath(
        'M-4 6Q-26 -8 -24 -30Q-12 -22 -6 -12Q-8 -34 6 -44Q12 -28 6 -12Q18 -28 32 -28Q30 -8 8 6Z',
        goldLeaf,
        22,
      ) +
        gem(2, -8, 5, tint) +
        line('M-6 8V28M4 10V36M14 6V26', '#f0b95a', 2.2) +
        gem(-6, 30, 3.6, tint) +
        gem(4, 39, 4, '#fffaf2') +
        gem(14, 28, 3.6, tint),
      { x: 46, y: -58, turn: 18 },
    ),
  feather: (tint) =>
    group(shadedPath('M0 4Q-16 -30 6 -66Q20 -34 4 4Z', tint, 20) + line('M2 2Q0 -30 6 -56', lighter(tint, 0.6), 1.8), {
      x: 50,
      y: -56,
      turn: 24,
    }) +
    gem(50, -52, 7, goldLeaf) +
    line('M48 -46Q60 -26 58 -6', '#f0b95a', 2.4) +
    gem(59, -2, 4.4, tint),
  headband: (tint) =>
    shadedPath('M-61 -44Q0 -74 61 -44L59 -30Q0 -60 -59 -30Z', tint, 18) +
    shadedPath('M56 -40L86 -48L80 -32L88 -18L58 -30Z', lighter(tint, 0.1), 16) +
    gem(0, -52, 5, '#fff3dc'),
  fur: (tint) =>
    dome(tint) +
    line('M0 -120V-58M-34 -110Q-46 -84 -44 -50M34 -110Q46 -84 44 -50', withAlpha(lighter(tint, 0.6), 0.7), 3) +
    drawMany(9, (i) => shadedCircle(-68 + i * 17, -44 - Math.sin(((i + 0.5) / 9) * Math.PI) * 18, 15, '#fff3e4')) +
    gem(0, -122, 8, '#fff3e4'),
  straw: (tint) =>
    shadedPath('M-112 -54Q-60 -84 0 -84Q60 -84 112 -54Q92 -32 0 -38Q-92 -32 -112 -54Z', '#f9d68c') +
    shadedPath('M-52 -62Q-50 -124 0 -126Q50 -124 52 -62Q0 -76 -52 -62Z', '#fbdf9e') +
    shadedPath('M-53 -66Q0 -82 53 -66V-78Q0 -94 -53 -78Z', tint, 16) +
    line('M-90 -52Q0 -74 90 -52', '#d9a95c', 2) +
    blossom(38, -80, 12, '#fff6ee'),
  cap: (tint) =>
    dome(tint, 116) +
    shadedPath('M-67 -46Q0 -76 67 -46V-32Q0 -62 -67 -32Z', darker(tint, 0.25), 18) +
    shadedPath('M-54 -42Q0 -66 54 -42Q48 -20 0 -26Q-48 -20 -54 -42Z', '#5b4468', 18) +
    gem(0, -76, 9, goldLeaf),
  scholar: (tint) =>
    shadedPath('M-57 -40L-52 -112Q0 -128 52 -112L57 -40Q0 -68 -57 -40Z', tint) +
    shadedPath('M-58 -42Q0 -70 58 -42V-60Q0 -88 -58 -60Z', lighter(tint, 0.2), 20) +
    gem(0, -70, 6, '#8fd6bd'),
  toque: () =>
    drawEach([-38, 38, 0], (x) => shadedCircle(x, x ? -103 : -112, 29, '#fffaf4')) +
    shadedPath('M-54 -46Q-56 -84 -50 -104H50Q56 -84 54 -46Q0 -72 -54 -46Z', '#fffaf4') +
    line('M-26 -62V-96M0 -66V-100M26 -62V-96', '#e9cfc0', 2.4),
  helmet: (tint) =>
    dome(tint, 124) +
    shadedPath('M-12 -122Q0 -132 12 -122L10 -58H-10Z', lighter(tint, 0.3), 20) +
    shadedPath('M-78 -42Q0 -80 78 -42Q76 -28 60 -32Q0 -58 -60 -32Q-76 -28 -78 -42Z', tint, 18),
  kerchief: (tint) =>
    shadedPath('M-64 -28C-78 -90 -46 -112 0 -112C46 -112 78 -90 64 -28Q40 -66 0 -70Q-40 -66 -64 -28Z', tint) +
    drawEach(
      [
        [-40, -66],
        [-20, -92],
        [14, -96],
        [42, -70],
        [0, -80],
      ],
      ([x = 0, y = 0]) => circle(x, y, 4.4, '#fff6ea'),
    ) +
    shadedPath('M56 -36Q84 -52 92 -34Q82 -20 60 -28Z', tint, 14),
  visor: (tint) =>
    shadedPath('M-62 -44Q0 -74 62 -44V-56Q0 -88 -62 -56Z', '#8a5a4c', 14) +
    path('M-60 -46Q0 -76 60 -46Q54 -18 0 -24Q-54 -18 -60 -46Z', withAlpha(tint, 0.86), outlineStroke(tint)),
  silk: (tint) =>
    shadedPath('M-60 -44Q-64 -104 0 -108Q64 -104 60 -44Q0 -70 -60 -44Z', tint) +
    shadedPath('M-63 -40Q0 -70 63 -40V-58Q0 -88 -63 -58Z', darker(tint, 0.3), 20) +
    gem(0, -108, 8, '#f2605a') +
    gem(0, -68, 7, '#8fd6bd'),
  none: () => '',
} as const satisfies Record<string, Headwear>;

export type HeadwearName = keyof typeof headwear;
