import { type IconName, iconArt } from '../icons';
import { blossom } from '../ornaments';
import { ball, brass, cream, gold, oval, shine, slab, solid, tube, wood } from '../solids';
import { circle, each, ellipse, glow, group, lighter, line, many, path, stroke, vertical } from '../svg';

/** What lies in shops. It stands on y = 0 with its middle at x = 0, some 90 wide and high. */
export type Ware = (tint: string) => string;

const stood =
  (name: IconName, own?: string): Ware =>
  (tint) =>
    group(iconArt(name, own ?? tint).body, { x: -50, y: -94 });

const beads = (places: readonly (readonly [x: number, y: number])[], r: number, tints: readonly string[]): string =>
  each(places, ([x, y], i) => ball(x, y, r, tints[i % tints.length]!));

const heaped = [
  [-22, -62],
  [0, -66],
  [22, -62],
  [-33, -50],
  [-11, -52],
  [11, -52],
  [33, -50],
] as const;

const basketOf =
  (...tints: string[]): Ware =>
  () =>
    beads(heaped, 13, tints) +
    solid('M-44 -48H44L34 0H-34Z', '#dca266') +
    tube('M-40 -30H40M-37 -14H37', '#eec08a', 4) +
    tube('M-46 -48H46', '#eec08a', 8);

const jarOf =
  (...tints: string[]): Ware =>
  (cloth) =>
    slab(-31, -68, 62, 68, 15, '#dff4fa') +
    beads(
      [
        [-16, -14],
        [0, -16],
        [16, -14],
        [-14, -32],
        [3, -34],
        [17, -31],
        [-6, -49],
        [11, -49],
      ],
      9.5,
      tints,
    ) +
    shine('M-22 -56V-22', 5) +
    solid('M-34 -62Q-32 -84 0 -86Q32 -84 34 -62Q17 -70 0 -62Q-17 -70 -34 -62Z', cloth) +
    tube('M-29 -70Q0 -76 29 -70', gold, 3.6);

const sackOf =
  (grain: string): Ware =>
  () =>
    solid('M-30 -58Q-20 -88 0 -90Q20 -88 30 -58Z', grain) +
    solid('M-34 -58Q-48 -24 -38 0H38Q48 -24 34 -58Q0 -48 -34 -58Z', '#f0d2a4') +
    tube('M-35 -58Q0 -47 35 -58', '#fae8c8', 8);

const pot = (tint: string): string => solid('M-30 -40H30L23 0H-23Z', tint) + slab(-34, -48, 68, 14, 5, tint);

const leaves = (y: number, reach: number, count = 5): string =>
  many(count, (i) =>
    group(solid(`M0 0Q-13 ${-reach * 0.5} 0 ${-reach}Q13 ${-reach * 0.5} 0 0Z`, '#6cbf6a', 26), {
      y,
      turn: (i - (count - 1) / 2) * (116 / (count - 1)),
    }),
  );

const flower = (x: number, y: number, r: number, tint: string): string =>
  group(
    each([0, 72, 144, 216, 288], (turn) =>
      group(ellipse(0, -r * 0.56, r * 0.42, r * 0.5, tint, stroke('#a8485e', 1.6)), { turn }),
    ) + circle(0, 0, r * 0.3, '#ffd460', stroke('#b8762c', 1.4)),
    { x, y },
  );

const cakes = (y: number, count: number, size: number): string =>
  many(count, (i) =>
    group(iconArt('cake', ['#f79bb4', '#a98be6', '#f5c04c'][i % 3]).body, {
      x: (i - (count - 1) / 2) * size * 0.84 - size / 2,
      y: y - size * 0.95,
      scale: size / 100,
    }),
  );

const smoke = (y: number): string =>
  line(`M-8 ${y}Q-20 ${y - 12} -7 ${y - 22}T-9 ${y - 38}M9 ${y - 3}Q-1 ${y - 14} 10 ${y - 23}`, '#ffffffe0', 4.6);

const scroll = (x: number, y: number, tint: string): string =>
  slab(x - 42, y - 22, 84, 22, 9, cream) +
  slab(x - 10, y - 22, 20, 22, 3, tint) +
  slab(x - 50, y - 17, 10, 12, 3, wood) +
  slab(x + 40, y - 17, 10, 12, 3, wood);

/** A game that isn't over yet; it lies flat. */
const chess: Ware = () => {
  const reach = [-44, -22, 0, 22, 44];
  const cross = (i: number, j: number): readonly [number, number] => [i - j, (i + j) / 2 - 8];
  const stones = [
    [-22, -22],
    [0, -22],
    [-22, 0],
    [22, 0],
    [0, 22],
    [22, 22],
    [-44, 22],
  ] as const;
  return (
    solid('M0 -64L112 -8V4L0 60L-112 4V-8Z', '#d09858') +
    path('M0 -62L108 -8L0 46L-108 -8Z', vertical('#ffe6b4', '#f6c684'), stroke('#a8743c', 2)) +
    line(
      each(
        reach,
        (i) =>
          `M${cross(i, -44).join(' ')}L${cross(i, 44).join(' ')}M${cross(-44, i).join(' ')}L${cross(44, i).join(' ')}`,
      ),
      '#a8743c',
      2,
    ) +
    each(stones, ([i, j], n) => {
      const [x, y] = cross(i, j);
      return oval(x, y - 3, 12, 8, n % 2 ? '#fff6e8' : '#6a5080');
    })
  );
};

const porcelain = '#f6fbff';
const cobalt = '#4a7fd0';

export const wares = {
  chess,
  dress: stood('dress'),
  skirt: (tint) =>
    solid('M-19 -82H19Q28 -40 46 -12Q36 -2 23 -10Q12 0 0 -9Q-12 0 -23 -10Q-36 -2 -46 -12Q-28 -40 -19 -82Z', tint) +
    line('M-9 -72Q-12 -40 -23 -14M0 -72V-14M9 -72Q12 -40 23 -14', '#ffffff80', 3) +
    slab(-21, -90, 42, 13, 5, lighter(tint, 0.4)) +
    each([-30, -10, 10, 30], (x) => blossom(x, -24, 6, '#fff6e4', gold)),
  cloak: (tint) =>
    solid('M-20 -78Q-40 -50 -42 -4Q0 6 42 -4Q40 -50 20 -78Q0 -66 -20 -78Z', tint) +
    line('M0 -70V-2M-18 -56Q-26 -30 -24 -4M18 -56Q26 -30 24 -4', '#4a274050', 3) +
    solid('M-26 -76Q-24 -94 0 -94Q24 -94 26 -76Q18 -60 0 -62Q-18 -60 -26 -76Z', '#fff6e8') +
    ball(0, -62, 6, gold),
  shoes: stood('shoes'),
  bag: stood('bag', '#f5b04c'),
  spool: stood('spool'),
  fan: stood('fan'),
  perfume: stood('perfume'),
  potion: stood('potion'),
  bouquet: stood('bouquet'),
  lantern: stood('lantern', '#f0564e'),
  gift: stood('gift'),
  cake: stood('cake', '#f79bb4'),
  tea: stood('tea'),
  lotusLamp: () =>
    circle(0, -50, 46, glow('#fff0a0c0', '#fff0a000')) +
    solid('M-9 -30Q-11 -66 0 -78Q11 -66 9 -30Z', '#ffd460', 24) +
    each([-62, 62, -34, 34], (turn) =>
      group(solid('M0 0Q-17 -26 0 -56Q17 -26 0 0Z', '#f79bb4', 34), { y: -12, turn }),
    ) +
    oval(0, -9, 38, 9, '#7cc48f'),
  hat: (tint) =>
    tube('M0 -6V-44', wood, 7) +
    slab(-20, -8, 40, 8, 4, wood) +
    oval(0, -48, 46, 14, '#f8d48e') +
    solid('M-25 -50Q-27 -88 0 -88Q27 -88 25 -50Q0 -41 -25 -50Z', '#f8d48e') +
    tube('M-25 -55Q0 -46 25 -55', tint, 7) +
    flower(20, -56, 12, '#fff0f2'),
  folded: (tint) =>
    slab(-42, -22, 84, 22, 10, '#8fc9ea') +
    slab(-40, -43, 80, 22, 10, '#ffe2ae') +
    slab(-42, -64, 84, 22, 10, tint) +
    flower(0, -53, 9, '#fff0f2'),
  bolts: (tint) =>
    each([tint, '#f5c04c', '#6fb8dc'], (dye, i) =>
      group(
        slab(-14, -78 + (i % 2) * 8, 28, 78 - (i % 2) * 8, 9, dye) +
          each([0.34, 0.66], (share) => blossom(0, -76 * share, 7, lighter(dye, 0.62), dye)),
        { x: (i - 1) * 30 },
      ),
    ),
  necklace: (tint) =>
    solid('M-13 -92H13Q13 -66 34 -56Q46 -32 36 0H-36Q-46 -32 -34 -56Q-13 -66 -13 -92Z', tint) +
    line('M-19 -66Q-16 -32 0 -26Q16 -32 19 -66', '#a8701c', 7.4) +
    line('M-19 -66Q-16 -32 0 -26Q16 -32 19 -66', '#ffd870', 4) +
    solid('M0 -34L11 -22L0 -6L-11 -22Z', '#62c0f0', 30),
  ring: (tint) =>
    solid('M-34 -34L-28 -72H28L34 -34Z', lighter(tint, 0.35)) +
    group(iconArt('ring').body, { x: -31, y: -82, scale: 0.62 }) +
    slab(-38, -32, 76, 32, 7, tint) +
    slab(-7, -24, 14, 12, 3, gold),
  glass: (tint) =>
    tube('M0 -4V-30', brass, 7) +
    slab(-24, -9, 48, 9, 4, brass) +
    oval(0, -60, 32, 36, brass) +
    ellipse(0, -60, 23, 27, vertical('#f2fcff', '#9fd8f0'), stroke('#a8701c', 2)) +
    shine('M-11 -56L3 -76M-2 -48L11 -67', 4.4) +
    flower(0, -95, 10, tint),
  teapot: (tint) =>
    tube('M28 -46Q54 -52 48 -28Q42 -12 26 -14', tint, 6) +
    solid('M-26 -24Q-46 -28 -48 -56L-38 -60Q-36 -42 -22 -42Z', tint) +
    oval(0, -30, 34, 30, tint) +
    oval(0, -56, 19, 7, lighter(tint, 0.2)) +
    ball(0, -66, 6, gold) +
    flower(0, -28, 13, '#fff0f2') +
    shine('M-22 -42Q-27 -32 -24 -22', 4),
  tin: (tint) =>
    slab(-28, -62, 56, 62, 8, tint) +
    slab(-31, -76, 62, 18, 7, lighter(tint, 0.3)) +
    slab(-18, -46, 36, 32, 5, cream) +
    group(iconArt('leaf').body, { x: -15, y: -45, scale: 0.3 }),
  pastries: () =>
    tube('M0 -4V-40', porcelain, 7) +
    oval(0, -8, 44, 10, porcelain) +
    cakes(-8, 3, 34) +
    oval(0, -46, 32, 8, porcelain) +
    cakes(-46, 2, 32) +
    ball(0, -84, 5, gold),
  censer: (tint) =>
    smoke(-68) +
    tube('M-32 -46Q-50 -56 -42 -66M32 -46Q50 -56 42 -66', brass, 6) +
    slab(-25, -14, 10, 14, 4, brass) +
    slab(15, -14, 10, 14, 4, brass) +
    solid('M-36 -50H36Q38 -10 0 -10Q-38 -10 -36 -50Z', brass) +
    solid('M-30 -52Q-24 -70 0 -70Q24 -70 30 -52Z', tint) +
    flower(0, -32, 11, '#fff0f2'),
  mortar: (tint) =>
    group(slab(-6, -50, 12, 56, 6, wood), { x: 14, y: -38, turn: 26 }) +
    solid('M-38 -48H38Q36 -10 18 -8L22 0H-22L-18 -8Q-36 -10 -38 -48Z', porcelain) +
    oval(0, -48, 38, 9, tint) +
    flower(0, -27, 11, tint),
  petals: (tint) =>
    each([-24, -2, 22, -12, 12], (x, i) => flower(x, -46 - (i > 2 ? 14 : 0), 16, i % 2 ? '#fff0f2' : tint)) +
    solid('M-44 -40H44Q38 0 0 0Q-38 0 -44 -40Z', '#dca266') +
    tube('M-45 -40H45', '#eec08a', 7),
  dough: () =>
    oval(0, -12, 44, 12, '#dca266') +
    solid('M-34 -14Q-36 -46 0 -46Q36 -46 34 -14Q0 -4 -34 -14Z', '#ffeccb') +
    group(slab(-30, -8, 60, 16, 8, '#e0a060') + slab(-44, -4, 14, 8, 4, wood) + slab(30, -4, 14, 8, 4, wood), {
      y: -48,
      turn: -14,
    }),
  bread: () =>
    each(
      [
        [-18, -6, -12],
        [18, -4, 14],
        [0, -30, 0],
      ],
      ([x = 0, y = 0, turn = 0]) =>
        group(
          solid('M-32 0Q-36 -30 0 -30Q36 -30 32 0Q0 8 -32 0Z', '#eba456') +
            line('M-14 -21L-8 -9M2 -23L8 -10M17 -19L21 -8', '#fff0cc', 4),
          { x, y, turn },
        ),
    ),
  oven: (tint) =>
    slab(-42, -76, 84, 76, 12, tint) +
    slab(-30, -48, 60, 38, 8, '#8a4a4a') +
    ellipse(0, -22, 24, 11, '#ffc860') +
    cakes(-15, 2, 28) +
    each([-20, 0, 20], (x) => circle(x, -62, 5, gold, stroke('#a8701c', 1.6))),
  icing: (tint) =>
    oval(0, -8, 46, 10, porcelain) +
    slab(-36, -40, 72, 32, 9, '#fff0d8') +
    slab(-24, -66, 48, 28, 9, tint) +
    each([-26, -9, 9, 26], (x) => ball(x, -40, 7, tint)) +
    each([-15, 0, 15], (x) => ball(x, -66, 6, porcelain)) +
    ball(0, -78, 9, '#f0506a'),
  sweets: jarOf('#f47a78', '#f5c04c', '#7cc4ee', '#f79bb4'),
  lollies: (tint) =>
    each(
      [
        [-24, -62, '#f47a78'],
        [24, -60, '#7cc4ee'],
        [0, -76, '#f5c04c'],
      ] as const,
      ([x, y, dye]) =>
        line(`M${x * 0.4} -30L${x} ${y}`, '#fffaf0', 5) +
        ball(x, y, 17, dye) +
        line(`M${x - 8} ${y}a8 8 0 1 1 8 8a4 4 0 1 1 1 -8`, '#fffaf0', 3.4),
    ) + solid('M-26 -38H26L20 0H-20Z', tint),
  candy: stood('candy'),
  fruit: stood('fruit'),
  vase: () =>
    leaves(-46, 36) +
    flower(-22, -68, 17, '#f79bb4') +
    flower(22, -66, 17, '#fff0f2') +
    flower(0, -80, 19, '#f4647c') +
    solid('M-17 -48H17Q14 -38 24 -26Q30 0 0 0Q-30 0 -24 -26Q-14 -38 -17 -48Z', '#8fd0e8') +
    shine('M-14 -26Q-16 -16 -11 -9', 4),
  bucket: (tint) =>
    each(
      [
        [-28, -62],
        [28, -62],
        [-10, -76],
        [12, -74],
        [0, -58],
      ],
      ([x = 0, y = 0], i) => flower(x, y, 17, ['#f79bb4', '#f5c04c', '#c4a4f4', '#fff0f2', tint][i]!),
    ) +
    solid('M-35 -50H35L27 0H-27Z', '#c3d2e2') +
    tube('M-36 -50H36', '#e2ecf6', 6) +
    line('M-31 -24H31', '#8fa4bc', 3),
  sprout: () => leaves(-44, 50) + pot('#e8855f'),
  cactus: () =>
    tube('M-24 -66V-58Q-24 -50 -12 -50M24 -78V-66Q24 -58 12 -58', '#7cc48f', 12) +
    slab(-14, -90, 28, 50, 14, '#7cc48f') +
    flower(0, -90, 11, '#f79bb4') +
    pot('#f0b45c'),
  orchid: () =>
    line('M0 -40Q-4 -78 22 -86', '#4f9a66', 5) +
    leaves(-42, 26, 4) +
    flower(-2, -70, 15, '#c4a4f4') +
    flower(20, -86, 15, '#d8c0fa') +
    pot('#7cb8e0'),
  books: (tint) =>
    each(
      [
        [-37, 76, tint],
        [-18, 66, '#f5b04c'],
        [0, 80, '#5fb6a4'],
        [19, 70, '#e8707a'],
        [37, 78, '#a98be6'],
      ] as const,
      ([x, high, dye]) =>
        slab(x - 9, -high, 19, high, 4, dye) +
        line(`M${x - 5} ${16 - high}H${x + 6}M${x - 5} -14H${x + 6}`, '#ffe9b0', 3),
    ),
  album: stood('book', '#e8707a'),
  scrolls: (tint) =>
    scroll(0, 0, tint) + scroll(-2, -22, '#f5b04c') + group(scroll(0, 0, '#e8707a'), { y: -44, scale: 0.92 }),
  brushes: (tint) =>
    each([-15, 0, 15], (x, i) =>
      group(
        slab(-3.6, -62, 7.2, 62, 3, ['#c98a5a', '#e0574c', '#8a5a9c'][i]!) +
          solid('M-6 -62Q-8 -76 0 -88Q8 -76 6 -62Z', '#5a4a66', 20),
        { x: x * 0.6, y: -16, turn: x },
      ),
    ) +
    solid('M-24 -46H24V-8Q24 0 16 0H-16Q-24 0 -24 -8Z', porcelain) +
    line('M-17 -14Q-9 -26 0 -16T17 -20', tint, 4),
  easel: (tint) =>
    tube('M-24 -2L-8 -88M24 -2L8 -88', wood, 6) +
    slab(-36, -84, 72, 62, 5, cream) +
    path('M-29 -30L-9 -58L5 -42L14 -52L29 -30Z', '#8fb8cc') +
    circle(17, -68, 7, '#f47a78') +
    line('M-28 -74Q-18 -82 -8 -74', tint, 4),
  vessel: () =>
    solid('M-12 -92H12L10 -74Q42 -62 36 -30Q32 0 0 0Q-32 0 -36 -30Q-42 -62 -10 -74Z', porcelain) +
    flower(0, -36, 17, '#7fb0ec') +
    line('M-33 -56Q0 -66 33 -56M-28 -12Q0 -4 28 -12M-11 -78H11', cobalt, 4) +
    shine('M-25 -44Q-28 -34 -25 -24', 4),
  plates: () =>
    slab(-22, -8, 44, 8, 4, wood) +
    ball(0, -46, 40, porcelain) +
    circle(0, -46, 28, 'none', stroke(cobalt, 3.4)) +
    flower(0, -46, 17, '#7fb0ec'),
  bowls: () =>
    each([0, 20, 40], (up) =>
      group(solid('M-34 -32H34Q30 0 12 0H-12Q-30 0 -34 -32Z', porcelain) + line('M-29 -18H29', cobalt, 4), { y: -up }),
    ),
  kitten: () =>
    solid('M-28 -34Q-34 0 -14 0H14Q34 0 28 -34Z', '#f9bc80') +
    group(iconArt('pet').body, { x: -37, y: -92, scale: 0.74 }) +
    tube('M-20 -26Q0 -17 20 -26', '#f4586a', 6) +
    ball(0, -18, 6, gold),
  pinwheel: () =>
    tube('M0 0V-56', wood, 5) +
    each(['#f47a78', '#f5c04c', '#5cc4a0', '#7cb0ee'], (dye, i) =>
      group(solid('M0 0Q-6 -36 20 -36Q26 -16 0 0Z', dye, 30), { y: -56, turn: i * 90 }),
    ) +
    ball(0, -56, 6, gold),
  drum: () =>
    solid('M-36 -50V-14Q0 8 36 -14V-50Z', '#e8575a') +
    oval(0, -50, 36, 14, cream) +
    line('M-32 -34L-18 -8L0 -32L18 -8L32 -34', '#ffd870', 4) +
    tube('M-20 -84L2 -54M30 -86L10 -55', wood, 4.6),
  pepper: sackOf('#e85a48'),
  turmeric: sackOf('#f8b830'),
  herbs: sackOf('#7cb860'),
  parasol: (tint) =>
    tube('M0 -4V-50', wood, 5) +
    solid('M-46 -42Q-40 -86 0 -88Q40 -86 46 -42Q34 -50 23 -42Q12 -50 0 -42Q-12 -50 -23 -42Q-34 -50 -46 -42Z', tint) +
    line('M0 -86Q-18 -72 -23 -44M0 -86Q18 -72 23 -44M0 -86V-44', '#ffffff90', 2.6) +
    flower(-21, -62, 8, '#fff0f2') +
    flower(18, -66, 8, '#fff0f2') +
    ball(0, -90, 5, gold),
  furled: () =>
    each(['#7cb0ee', '#f47a98', '#f5c04c'], (dye, i) =>
      group(solid('M0 6Q-13 -30 -7 -62H7Q13 -30 0 6Z', dye, 26) + tube('M0 -62V-74', wood, 5), {
        x: (i - 1) * 14,
        y: -16,
        turn: (i - 1) * 13,
      }),
    ) +
    solid('M-32 -34H32L27 0H-27Z', porcelain) +
    line('M-27 -17H27', cobalt, 4),
  oranges: basketOf('#f99a3c', '#fbb04c'),
  lychees: basketOf('#e8566a', '#f07a86'),
  walnuts: basketOf('#c98a5a', '#dca070'),
  dates: basketOf('#b8404c', '#d05a58'),
  raisins: jarOf('#8a5ab0', '#a878c8'),
  ginseng: jarOf('#f0d09c', '#e8b878'),
} satisfies Record<string, Ware>;

export type WareName = keyof typeof wares;
