import { known } from './cast';
import { type Joint, limb, mirrored, type Point, sleeve, wavyHem } from './curves';
import { headParts, type Look } from './head';
import { blossom } from './ornaments';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  dice,
  fade,
  group,
  horizontal,
  lighter,
  line,
  mix,
  path,
  rect,
  stroke,
  vertical,
} from './svg';

/**
 * The dress-up figure: a body in one standing pose and garments that fit it, each split into the layers
 * it needs. All parts share one canvas, so any outfit is a matter of stacking pictures.
 */

export const figureLayers = [
  'behind',
  'body',
  'legwear',
  'shoes',
  'skirt',
  'torso',
  'arms',
  'sleeves',
  'coat',
  'neckwear',
  'face',
  'hair',
  'hand',
] as const;
export type FigureLayer = (typeof figureLayers)[number];
export type Layers = Partial<Record<FigureLayer, string>>;

export const figureSize = { width: 460, height: 880 } as const;
/** Where the head's origin stands on the canvas. */
const origin = { x: 230, y: 128 } as const;

// ---- Body

const relaxedArm: readonly Joint[] = [
  [57, 112, 14],
  [73, 152, 13],
  [84, 204, 10.5],
  [93, 248, 9],
  [102, 288, 6.5],
];
const hipArm: readonly Joint[] = [
  [-57, 112, 14],
  [-78, 152, 13],
  [-97, 196, 11],
  [-82, 229, 9],
  [-58, 246, 7],
];
const legs: readonly (readonly Joint[])[] = [
  [
    [27, 296, 32],
    [27, 376, 28],
    [24, 462, 20.5],
    [24, 508, 18.5],
    [24, 556, 19],
    [22, 626, 12.5],
    [21, 690, 8.5],
  ],
  [
    [-27, 296, 32],
    [-28, 376, 28],
    [-27, 462, 20.5],
    [-28, 508, 18.5],
    [-29, 556, 19],
    [-29, 626, 12.5],
    [-29, 690, 8.5],
  ],
];
const trunk: readonly Point[] = [
  [15, 60],
  [16, 80],
  [30, 95],
  [60, 103],
  [67, 116],
  [57, 146],
  [53, 172],
  [44, 194],
  [39, 214],
  [44, 240],
  [56, 276],
  [59, 306],
  [48, 336],
];

const slip: readonly Point[] = [
  [46, 134],
  [54, 150],
  [51, 172],
  [42, 194],
  [37, 214],
  [42, 240],
  [54, 276],
  [58, 306],
  [60, 372],
];

const skinShade = (look: Look): string => mix(look.skin, '#e8836f', 0.5);

function bareBody(look: Look): Layers {
  const shade = skinShade(look);
  const edge = stroke(fade(shade, 0.8), 1.4);
  const foot = (x: number, turn: number): string =>
    group(path('M-9 0C-10 16 -15 26 -13 34Q0 42 13 34C15 26 10 16 9 0Z', look.skin, edge), { x, y: 686, turn });
  const finger = (...joints: Joint[]): string => path(limb(joints), look.skin, edge);
  const hand =
    finger([5, 5, 3.6], [11, 12, 3.1], [12.4, 20, 1.8]) +
    [
      [6, 25],
      [2.2, 29],
      [-5.4, 25],
      [-1.8, 29],
    ]
      .map(([x = 0, y = 0]) => finger([x * 0.9, 12, 2.9], [x, 20, 2.7], [x * 0.8 + 0.6, y, 1.6]))
      .join('') +
    path('M-6 -5C-9 5 -9.4 11 -7.6 17Q0 20.6 8 16.6C8.8 9 8 3 6 -5Z', look.skin);
  return {
    body:
      foot(21, -4) +
      foot(-29, 4) +
      legs.map((leg) => path(limb(leg), vertical(look.skin, mix(look.skin, shade, 0.3)), edge)).join('') +
      path(mirrored(trunk), look.skin) +
      path('M-16 50Q0 76 16 50V64Q0 94 -16 66Z', fade(shade, 0.75)) +
      line('M-42 106Q-22 112 -9 107M42 106Q22 112 9 107', fade(shade, 0.8), 1.6) +
      // A plain white slip, under whatever is worn
      path(mirrored(slip), vertical('#ffffff', '#f6ebe4'), stroke('#e6d3c6', 1.4)),
    arms:
      [relaxedArm, hipArm].map((arm) => path(limb(arm), look.skin, edge)).join('') +
      group(hand, { x: 103, y: 290, turn: -12 }) +
      group(hand, { x: -56, y: 246, turn: -62, scale: 0.92 }),
  };
}

// ---- Cloth

type Pattern = 'plain' | 'blossoms' | 'dots' | 'stripes' | 'checks';

interface Cloth {
  readonly main: string;
  readonly trim: string;
  readonly pattern: Pattern;
}

const dyed = ({ main }: Cloth): string => vertical(lighter(main, 0.3), `${main}@60`, darker(main, 0.12));
const seam = (tint: string, width = 1.8): string => stroke(darker(tint, 0.3), width);

function print({ trim, pattern }: Cloth): string {
  const ink = fade(trim, 0.5);
  const spots = (dx: number, dy: number, draw: (x: number, y: number, n: number) => string): string => {
    let marks = '';
    for (let row = 0, y = 96; y < 800; y += dy, row++)
      for (let x = -190 + (row % 2) * (dx / 2); x < 200; x += dx) marks += draw(x, y, row);
    return marks;
  };
  switch (pattern) {
    case 'plain':
      return '';
    case 'blossoms':
      return spots(58, 44, (x, y, n) => blossom(x, y, n % 2 ? 8 : 11, ink, fade('#fff3c8', 0.8)));
    case 'dots':
      return spots(26, 20, (x, y) => circle(x, y, 3, ink));
    case 'stripes':
      return Array.from({ length: 26 }, (_, i) => rect(-200 + i * 16, 80, 5, 720, 0, fade(trim, 0.4))).join('');
    case 'checks':
      return Array.from(
        { length: 22 },
        (_, i) =>
          rect(-200 + i * 20, 80, 8, 720, 0, fade(trim, 0.26)) + rect(-200, 80 + i * 33, 400, 8, 0, fade(trim, 0.26)),
      ).join('');
  }
}

/** Light from the left, shade on the right: gives flat cloth its roundness. */
const roundness = horizontal('#ffffff40', '#ffffff00@36', '#4a274000@60', '#4a274038');

/** A piece cut from the cloth, with its print and outline. */
const cut = (d: string, cloth: Cloth): string =>
  path(d, dyed(cloth)) +
  (cloth.pattern === 'plain' ? '' : clip(path(d, '#000'), print(cloth))) +
  path(d, roundness, seam(cloth.main));

const folds = (waist: number, top: number, hem: number, bottom: number, count: number, tint: string): string =>
  Array.from({ length: count }, (_, i) => {
    const side = (i + 0.5) / count - 0.5;
    return line(
      `M${(side * waist * 1.6).toFixed(1)} ${top + 14 + (i % 2) * 16}Q${(side * (waist + hem)).toFixed(1)} ${(top + bottom) / 2} ${(side * hem * 1.9).toFixed(1)} ${bottom - 4}`,
      fade(darker(tint, 0.4), 0.28),
      2,
    );
  }).join('');

interface Neckline {
  readonly upper: readonly Point[];
  readonly neck: string;
}
const high: Neckline = {
  upper: [
    [17, 82],
    [32, 94],
    [62, 102],
    [69, 116],
  ],
  neck: '',
};
const vee: Neckline = {
  upper: [
    [31, 92],
    [62, 102],
    [69, 116],
  ],
  neck: 'L0 126',
};
const bare: Neckline = {
  upper: [
    [50, 130],
    [58, 134],
  ],
  neck: '',
};

/** The part of a garment over the trunk, down to `low`. */
function bodice({ upper, neck }: Neckline, low: number): string {
  const lower: readonly Point[] = [
    [58, 146],
    [55, 172],
    [46, 194],
    [41, 214],
    [46, 240],
    [58, 276],
    [61, 306],
  ];
  return mirrored([...upper, ...lower.filter(([, y]) => y <= low)], '', neck);
}

// ---- Sleeves

type SleeveCut = 'none' | 'cap' | 'puff' | 'long' | 'wide';

function sleeves(kind: SleeveCut, cloth: Cloth): string {
  const shapes: Record<SleeveCut, readonly [number, (way: number) => number]> = {
    none: [0, () => 0],
    cap: [0.22, () => 4],
    puff: [0.34, (way) => 5 + Math.sin(way * Math.PI) * 13],
    long: [0.96, () => 4],
    wide: [0.94, (way) => 4 + way * way * 26],
  };
  if (kind === 'none') return '';
  const [share, ease] = shapes[kind];
  return [hipArm, relaxedArm]
    .map((arm) => {
      const joints = sleeve(arm, share, ease);
      const [x, y, r] = joints[joints.length - 1] ?? [0, 0, 0];
      const [px, py] = joints[joints.length - 3] ?? [0, 0];
      const turn = (Math.atan2(y - py, x - px) * 180) / Math.PI - 90;
      const cuff = group(rect(-r - 1, -6, r * 2 + 2, 9, 4, cloth.trim, seam(cloth.trim, 1.4)), { x, y, turn });
      return cut(limb(joints), { ...cloth, pattern: 'plain' }) + cuff;
    })
    .join('');
}

// ---- Garments

export const garmentKinds = [
  'dress',
  'top',
  'skirt',
  'trousers',
  'coat',
  'shoes',
  'socks',
  'necklace',
  'handheld',
  'train',
] as const;
export type GarmentKind = (typeof garmentKinds)[number];

const dyes: readonly [readonly [string, string], ...(readonly [string, string])[]] = [
  ['#ee6f74', '#ffe3b0'],
  ['#f7a6b4', '#fff3e6'],
  ['#5fb6a4', '#fff0cf'],
  ['#8f7bd6', '#ffe0ea'],
  ['#5a93d8', '#fff2d8'],
  ['#f5b04c', '#fff6e2'],
  ['#fff1df', '#e8838a'],
  ['#4f6fa8', '#f6d28a'],
  ['#b9577f', '#ffd9a8'],
  ['#7fbf7a', '#fff7d8'],
];

const bow = (x: number, y: number, size: number, tint: string): string =>
  group(
    path(
      'M0 0C-16 -16 -36 -12 -34 2C-36 16 -14 14 0 0C14 -16 36 -12 34 2C36 16 14 14 0 0Z',
      vertical(lighter(tint, 0.3), tint),
      seam(tint),
    ) +
      path('M-4 4L-18 42L-4 36L3 8ZM4 4L18 42L4 36Z', tint, seam(tint)) +
      circle(0, 1, 6, lighter(tint, 0.3), seam(tint)),
    { x, y, scale: size },
  );

const standCollar = ({ main, trim }: Cloth): string =>
  path('M-19 68Q0 78 19 68L24 92Q0 106 -24 92Z', vertical(lighter(main, 0.3), main), stroke(trim, 3)) +
  line('M0 97Q28 116 62 118', trim, 3.5) +
  blossom(15, 107, 7, trim, '#f6b04c') +
  blossom(42, 116, 7, trim, '#f6b04c');

const crossCollar = ({ trim }: Cloth): string =>
  path('M-32 90L6 154L-8 172L-50 100Z', trim, seam(trim)) +
  path('M32 90L-34 204L-14 212L50 100Z', vertical('#ffffff', trim), seam(trim));

const pointCollar = path(
  'M-30 88L0 116L-16 130L-42 100ZM30 88L0 116L16 130L42 100Z',
  '#fffaf0',
  stroke('#e0c4ac', 1.6),
);

type Make = (cloth: Cloth) => Layers;

const dresses: readonly Make[] = [
  // Fitted, high collar, long and slim
  (cloth) => ({
    torso:
      cut(
        mirrored([
          ...high.upper,
          [58, 146],
          [55, 172],
          [46, 194],
          [41, 214],
          [50, 244],
          [62, 284],
          [62, 330],
          [55, 450],
          [51, 580],
        ]),
        cloth,
      ) +
      line('M47 400L51 576', cloth.trim, 4) +
      line('M-51 578Q0 588 51 578', cloth.trim, 5),
    neckwear: standCollar(cloth),
    sleeves: sleeves('cap', cloth),
  }),
  // Tight bodice, wide ruffled skirt
  (cloth) => ({
    skirt:
      cut(
        mirrored(
          [
            [40, 212],
            [62, 240],
            [104, 330],
            [138, 430],
            [156, 516],
          ],
          wavyHem(156, 516, 9, 16),
        ),
        { ...cloth, main: darker(cloth.main, 0.06), pattern: 'plain' },
      ) +
      cut(
        mirrored(
          [
            [40, 210],
            [60, 236],
            [96, 306],
            [124, 380],
            [136, 426],
          ],
          wavyHem(136, 426, 8, 15),
        ),
        cloth,
      ) +
      folds(40, 216, 136, 426, 7, cloth.main),
    torso:
      cut(bodice(bare, 214), cloth) +
      Array.from({ length: 5 }, (_, i) =>
        circle(
          -44 + i * 22,
          134 + (2 - Math.abs(i - 2)) * 2,
          13,
          vertical('#ffffff', cloth.trim),
          seam(cloth.trim, 1.3),
        ),
      ).join('') +
      rect(-42, 206, 84, 13, 6, cloth.trim, seam(cloth.trim)),
    neckwear: bow(0, 214, 0.8, cloth.trim),
    sleeves: sleeves('puff', cloth),
  }),
  // Crossed collar, broad sash, flowing to the ground
  (cloth) => ({
    skirt:
      cut(
        mirrored(
          [
            [40, 212],
            [58, 250],
            [80, 350],
            [102, 490],
            [118, 654],
          ],
          wavyHem(118, 654, 6, 10),
        ),
        { ...cloth, main: lighter(cloth.main, 0.35) },
      ) +
      folds(42, 220, 116, 654, 6, cloth.main) +
      path('M-12 222L-20 430Q-6 440 6 430L12 222Z', cloth.main, seam(cloth.main)),
    torso: cut(bodice(vee, 214), cloth),
    neckwear:
      crossCollar(cloth) +
      rect(-44, 196, 88, 30, 6, vertical(lighter(cloth.trim, 0.2), cloth.trim), seam(cloth.trim)) +
      line('M-43 211H43', mix(cloth.main, cloth.trim, 0.3), 4) +
      blossom(0, 211, 11, cloth.main),
    sleeves: sleeves('wide', cloth),
  }),
  // Day dress with collar and pleats
  (cloth) => ({
    skirt:
      cut(
        mirrored(
          [
            [41, 212],
            [60, 244],
            [86, 324],
            [106, 432],
          ],
          wavyHem(106, 432, 7, 8),
        ),
        cloth,
      ) +
      folds(42, 214, 106, 432, 8, cloth.main) +
      line('M-102 420Q0 444 102 420', cloth.trim, 5),
    torso: cut(bodice(vee, 214), cloth),
    neckwear: pointCollar + bow(0, 122, 0.62, cloth.trim) + rect(-42, 205, 84, 12, 5, cloth.trim, seam(cloth.trim)),
    sleeves: sleeves('long', cloth),
  }),
];

const tops: readonly Make[] = [
  (cloth) => ({
    torso: cut(bodice(vee, 240), cloth),
    neckwear: pointCollar + bow(0, 122, 0.7, cloth.trim),
    sleeves: sleeves('puff', cloth),
  }),
  (cloth) => ({ torso: cut(bodice(high, 240), cloth), neckwear: standCollar(cloth), sleeves: sleeves('cap', cloth) }),
  (cloth) => ({
    torso: cut(bodice(bare, 240), cloth) + line('M-52 134Q0 146 52 134', cloth.trim, 7),
    sleeves: sleeves('wide', cloth),
  }),
  (cloth) => ({
    torso:
      cut(bodice(vee, 240), { main: '#fffaf2', trim: '#e8838a', pattern: 'plain' }) + line('M0 120V238', '#e3c8b0', 2),
    neckwear:
      pointCollar +
      path('M-6 114H6L9 176L0 190L-9 176Z', vertical(lighter(cloth.main, 0.2), cloth.main), seam(cloth.main)),
    sleeves: sleeves('long', { main: '#fffaf2', trim: '#f0dcc8', pattern: 'plain' }),
  }),
];

const skirts: readonly Make[] = [
  (cloth) => ({
    skirt:
      cut(
        mirrored(
          [
            [41, 212],
            [58, 240],
            [84, 320],
            [100, 400],
          ],
          wavyHem(100, 400, 9, 7),
        ),
        cloth,
      ) +
      folds(42, 214, 100, 400, 9, cloth.main) +
      rect(-43, 206, 86, 16, 6, cloth.trim, seam(cloth.trim)),
  }),
  (cloth) => ({
    skirt:
      cut(
        mirrored(
          [
            [41, 212],
            [56, 250],
            [76, 370],
            [96, 576],
          ],
          wavyHem(96, 576, 5, 9),
        ),
        cloth,
      ) +
      folds(42, 214, 96, 576, 5, cloth.main) +
      rect(-43, 206, 86, 16, 6, cloth.trim, seam(cloth.trim)),
  }),
  (cloth) => ({
    skirt:
      cut(
        mirrored([
          [41, 212],
          [52, 246],
          [64, 290],
          [62, 350],
          [57, 420],
        ]),
        cloth,
      ) + rect(-43, 206, 86, 14, 6, cloth.trim, seam(cloth.trim)),
  }),
];

const jacket: Make = (cloth) => {
  const front =
    'M24 88C44 96 62 100 71 112C64 140 60 160 60 176C52 196 48 208 48 220C52 240 60 262 68 296L20 300C14 250 8 220 10 190C20 150 28 116 24 88Z';
  const lapel = path(
    'M24 88L46 100L58 130L44 136L50 146L10 196Q22 140 24 88Z',
    vertical(lighter(cloth.main, 0.4), lighter(cloth.main, 0.1)),
    seam(cloth.main),
  );
  const half = cut(front, cloth) + lapel;
  return {
    coat: half + group(half, { flip: true }) + blossom(-46, 152, 8, cloth.trim),
    sleeves: sleeves('long', cloth),
  };
};

const coats: readonly Make[] = [
  jacket,
  (cloth) => ({
    coat:
      path('M-62 178Q0 214 62 178L56 214Q0 226 -56 214Z', '#4a274026') +
      cut(
        'M-30 88C-70 94 -96 116 -110 196Q-52 222 -3 196L0 142L3 196Q52 222 110 196C96 116 70 94 30 88L0 142Z',
        cloth,
      ) +
      line('M-104 186Q-54 210 -12 186M12 186Q54 210 104 186', cloth.trim, 3.5, 'stroke-dasharray="1 9"') +
      blossom(0, 144, 12, cloth.trim),
  }),
];

const trousers: Make = (cloth) => {
  // One shape, so that no seam runs across the hips. All pieces turn the same way round, hence the swapped sides.
  const hips: readonly Point[] = [
    [-42, 214],
    [-50, 244],
    [-62, 284],
    [-62, 318],
    [-30, 344],
  ];
  const shape = [...legs.map((leg) => limb(sleeve(leg, 0.93, (way) => 4 + way * 5))), mirrored(hips)].join('');
  return {
    legwear:
      path(shape, 'none', seam(cloth.main, 3.6)) +
      path(shape, dyed(cloth)) +
      (cloth.pattern === 'plain' ? '' : clip(path(shape, '#000'), print(cloth))) +
      path(shape, roundness) +
      line('M0 252V300Q0 330 -2 356', fade(darker(cloth.main, 0.4), 0.6), 2) +
      line('M-48 262Q-40 282 -54 296M48 262Q40 282 54 296', fade(darker(cloth.main, 0.4), 0.4), 1.8) +
      line('M27 380V650M-28 380V650', fade(lighter(cloth.main, 0.5), 0.5), 2) +
      rect(-43, 208, 86, 13, 5, darker(cloth.main, 0.3)),
  };
};

const shoe = (heel: boolean, cloth: Cloth): string => {
  const half = heel
    ? path(
        'M-10 -6C-13 12 -17 24 -14 36Q0 46 14 36C17 24 13 12 10 -6Q0 22 -10 -6Z',
        vertical(lighter(cloth.main, 0.3), cloth.main),
        seam(cloth.main),
      ) + blossom(0, 24, 6, cloth.trim)
    : path(
        'M-15 -80H15L12 0C17 12 18 26 15 36Q0 46 -15 36C-18 26 -17 12 -12 0Z',
        vertical(lighter(cloth.main, 0.3), cloth.main),
        seam(cloth.main),
      ) +
      rect(-16, -84, 32, 12, 5, cloth.trim, seam(cloth.trim)) +
      line('M-6 -40H6M-6 -26H6M-6 -12H6', cloth.trim, 2.5);
  return group(half, { x: 21, y: 688, turn: -4 }) + group(half, { x: -29, y: 688, turn: 4 });
};

const handhelds: readonly Make[] = [
  (cloth) => ({
    hand: group(
      path('M0 6L-52 -34Q0 -84 52 -34Z', vertical(lighter(cloth.main, 0.4), cloth.main), seam(cloth.main)) +
        line('M0 6L-34 -48M0 6L-12 -58M0 6L12 -58M0 6L34 -48', fade(darker(cloth.main, 0.4), 0.4), 1.6) +
        blossom(0, -38, 12, cloth.trim) +
        circle(0, 6, 4, '#e0a84e'),
      { x: 108, y: 312, turn: 128 },
    ),
  }),
  (cloth) => ({
    hand:
      line('M92 318Q108 286 124 318', darker(cloth.main, 0.3), 4) +
      rect(78, 316, 62, 46, 12, vertical(lighter(cloth.main, 0.35), cloth.main), seam(cloth.main)) +
      path(
        'M78 330Q109 352 140 330V326Q140 316 130 316H88Q78 316 78 326Z',
        lighter(cloth.main, 0.3),
        seam(cloth.main),
      ) +
      circle(109, 342, 5, '#f6c56a', seam('#f6c56a', 1.4)),
  }),
  (cloth) => ({
    hand: group(
      path('M-24 -8L0 54L24 -8Z', '#fff3dc', stroke('#dcbd9c', 1.8)) +
        [
          [-16, -20],
          [16, -20],
          [0, -32],
          [-2, -12],
        ]
          .map(([x = 0, y = 0], i) => blossom(x, y, 15, i % 2 ? cloth.main : lighter(cloth.main, 0.4)))
          .join('') +
        bow(0, 14, 0.45, cloth.main),
      { x: 106, y: 296, turn: 12 },
    ),
  }),
];

const makers: Record<GarmentKind, readonly Make[]> = {
  dress: dresses,
  top: tops,
  skirt: skirts,
  trousers: [trousers],
  coat: coats,
  shoes: [(cloth) => ({ shoes: shoe(true, cloth) }), (cloth) => ({ shoes: shoe(false, cloth) })],
  socks: [
    (cloth) => ({
      legwear:
        legs
          .map((leg) =>
            path(limb(sleeve(leg.slice(2), 1, () => 1.5)), vertical('#ffffff', '#f3e6dc'), stroke('#dcc4b4', 1.4)),
          )
          .join('') + line('M4 470H44M-47 470H-8', cloth.main, 4),
    }),
  ],
  necklace: [
    (cloth) => ({
      neckwear: line('M-20 84Q0 124 20 84', '#e0a84e', 2.2) + circle(0, 106, 6, cloth.main, stroke('#fff0c8', 1.8)),
    }),
    () => ({
      neckwear: Array.from({ length: 9 }, (_, i) =>
        circle(-22 + i * 5.5, 86 + Math.sin((i / 8) * Math.PI) * 15, 3.6, '#fffaf2', stroke('#dcc4b4', 1)),
      ).join(''),
    }),
  ],
  handheld: handhelds,
  train: [
    (cloth) => ({
      behind: path(
        mirrored(
          [
            [52, 118],
            [100, 300],
            [146, 480],
            [168, 676],
          ],
          wavyHem(168, 676, 7, 14),
        ),
        vertical(fade(lighter(cloth.main, 0.5), 0.9), fade(cloth.main, 0.55)),
        stroke(fade(cloth.trim, 0.9), 3),
      ),
    }),
  ],
};

/** One garment. The same seed always gives the same piece; endless pieces exist. */
export function garment(kind: GarmentKind, seed: string | number): Layers {
  const roll = dice(`${kind} ${seed}`);
  const [main, trim] = roll.pick(dyes);
  const pattern = roll.pick<Pattern>(['plain', 'blossoms', 'plain', 'dots', 'stripes', 'checks']);
  const styles = makers[kind];
  const make = styles[Math.floor(roll.between(0, styles.length))];
  return make?.({ main, trim, pattern: kind === 'shoes' || kind === 'handheld' ? 'plain' : pattern }) ?? {};
}

/** A man's outfit: suit, long tunic or waistcoat. */
function menswear(seed: string | number): readonly Layers[] {
  const roll = dice(`menswear ${seed}`);
  const [main, trim] = roll.pick<readonly [string, string]>([
    ['#5a7fb8', '#f6d28a'],
    ['#4f8f86', '#fff0cf'],
    ['#8a5a78', '#ffd9a8'],
    ['#6a6fa8', '#ffe0ea'],
    ['#b5705a', '#fff2d8'],
  ]);
  const cloth: Cloth = { main, trim, pattern: 'plain' };
  const white: Cloth = { main: '#fffaf2', trim: '#f0dcc8', pattern: 'plain' };
  const legwear = trousers({ ...cloth, main: darker(main, 0.25) });
  const shoes = { shoes: shoe(true, { ...cloth, main: '#7a5044' }) };
  const tie =
    path('M-7 108H7L10 178L0 194L-10 178Z', vertical(lighter('#e0606a', 0.2), '#c9505a')) +
    path('M-8 100H8L6 114H-6Z', '#b9474c');
  const shirt: Layers = { torso: cut(bodice(vee, 240), white), sleeves: sleeves('long', white) };
  const style = Math.floor(roll.between(0, 3));
  if (style === 0)
    return [
      legwear,
      shoes,
      shirt,
      jacket(cloth),
      { neckwear: path('M20 78L32 90L6 118ZM-20 78L-32 90L-6 118Z', '#fffaf2', stroke('#dcc4b0', 1.5)) + tie },
    ];
  if (style === 1) {
    return [
      legwear,
      shoes,
      {
        skirt: cut(
          mirrored([
            [43, 212],
            [54, 250],
            [66, 320],
            [68, 520],
          ]),
          { ...cloth, pattern: 'blossoms' },
        ),
        torso: cut(bodice(high, 240), { ...cloth, pattern: 'blossoms' }),
        sleeves: sleeves('long', cloth),
        neckwear:
          path('M-20 68Q0 78 20 68L26 92Q0 106 -26 92Z', vertical(lighter(main, 0.25), main), stroke(trim, 3)) +
          line('M0 100V330', trim, 3) +
          [126, 158, 190, 222].map((y) => line(`M-13 ${y}H13`, trim, 5) + circle(0, y, 4, '#f6c56a')).join(''),
      },
    ];
  }
  return [
    legwear,
    shoes,
    shirt,
    {
      coat:
        cut('M-46 98C-58 130 -60 170 -46 214L-52 262L0 276L52 262L46 214C60 170 58 130 46 98L0 190Z', cloth) +
        line('M0 192V274', darker(main, 0.3), 2) +
        [208, 228, 248].map((y) => circle(7, y, 3.4, trim)).join(''),
      neckwear:
        path('M20 78L34 92L6 122ZM-20 78L-34 92L-6 122Z', '#ffffff', stroke('#d9c4b4', 1.6)) +
        bow(0, 118, 0.36, '#c9505a'),
    },
  ];
}

/** A whole outfit: shoes, clothes and sometimes something in the hand. */
export function outfit(wearer: string | number, man = false): readonly Layers[] {
  const seed = known(wearer)?.clothes ?? wearer;
  if (man) return menswear(seed);
  const roll = dice(`outfit ${seed}`);
  const main = roll.chance(0.62)
    ? [garment('dress', seed)]
    : [garment('skirt', seed), garment('top', seed), ...(roll.chance(0.6) ? [garment('coat', seed)] : [])];
  return [
    garment('shoes', seed),
    ...(roll.chance(0.25) ? [garment('train', seed)] : []),
    ...main,
    ...(roll.chance(0.4) ? [garment('handheld', seed)] : []),
  ];
}

// ---- Putting it together

/** All parts of a layer, one over the other; of sleeves only the outermost pair shows. */
function stack(parts: readonly Layers[], layer: FigureLayer): string {
  const drawn = parts.flatMap((part) => part[layer] ?? []);
  return layer === 'sleeves' ? (drawn.filter(Boolean).at(-1) ?? '') : drawn.join('');
}

const NECK = 64;

/** The drawing of a dressed person in head units. */
export function dressed(look: Look, worn: readonly Layers[]): string {
  const { behind, face, before } = headParts(look);
  const parts: readonly Layers[] = [{ behind }, bareBody(look), ...worn, { face, hair: before }];
  // Men share the pose; their body below the neck is broader.
  const build = (body: string): string => (look.man ? `<g transform="scale(1.14 1)">${body}</g>` : body);
  const below = figureLayers
    .slice(1, 10)
    .map((layer) => stack(parts, layer))
    .join('');
  // The head leans from the neck.
  const leaning = (body: string): string => group(group(body, { y: -NECK }), { y: NECK, turn: look.lean });
  return (
    leaning(stack(parts, 'behind')) +
    build(below) +
    leaning(stack(parts, 'face') + stack(parts, 'hair')) +
    stack(parts, 'hand')
  );
}

const onCanvas = (body: string): Art => art(figureSize.width, figureSize.height, group(body, origin));

/** A person from head to foot. */
export const figure = (look: Look, worn: readonly Layers[]): Art => onCanvas(dressed(look, worn));

/** The layers of a person without clothes, to be dressed picture by picture. */
export function bodyLayers(look: Look): Layers {
  const { behind, face, before } = headParts(look);
  return { ...bareBody(look), behind, face, hair: before };
}

/** A garment alone, as large as its box allows: for wardrobes and shops. */
export function garmentIcon(kind: GarmentKind, seed: string | number): Art {
  const windows: Record<GarmentKind, readonly [number, number, number]> = {
    dress: [-200, 60, 480],
    top: [-140, 56, 260],
    skirt: [-150, 180, 330],
    trousers: [-250, 196, 510],
    coat: [-150, 66, 280],
    shoes: [-85, 596, 160],
    socks: [-140, 450, 290],
    necklace: [-50, 60, 90],
    handheld: [30, 240, 150],
    train: [-300, 100, 610],
  };
  const [x, y, size] = windows[kind];
  const parts = garment(kind, seed);
  const scale = 128 / size;
  return art(
    128,
    128,
    group(figureLayers.map((layer) => parts[layer] ?? '').join(''), { x: -x * scale, y: -y * scale, scale }),
  );
}
