import { type Dye, dyes } from './dyes';
import { family } from './family';
import { dressed, type FigureLayer, outfit, without } from './figure';
import { lookOf } from './head';
import { type IconName, iconArt } from './icons';
import { motifs } from './motifs';
import { awningCloth, blossom, rays } from './ornaments';
import { lanterns } from './scenes/festive';
import { hills, skyline } from './scenes/nature';
import { palm, pine } from './scenes/plants';
import { goldLeaf, slab, solid } from './solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  each,
  group,
  horizontal,
  lighter,
  line,
  many,
  path,
  radial,
  rect,
  vertical,
} from './svg';

/** Along the lower edge of `width` x 0, in tones of the poster's own colour. */
type View = (width: number, tint: string) => string;

const places = {
  roofs: (width, tint) => skyline(width, 0, lighter(tint, 0.45), 'poster'),
  hills: (width, tint) =>
    group(hills(width + 170, 0, 150, lighter(tint, 0.4), 'poster') + pine(width * 0.1, -20, 1, tint), { x: -60 }),
  waves: (width, tint) =>
    many(3, (row) =>
      line(
        `M${-row * 26} ${row * 26 - 56}${'q26 -34 52 0'.repeat(Math.ceil(width / 52) + 1)}`,
        lighter(tint, 0.6 - row * 0.14),
        12,
      ),
    ),
  palms: (width, tint) =>
    path(`M0 0Q${width / 2} -70 ${width} 0Z`, lighter(tint, 0.4)) +
    palm(width * 0.08, -8, 1.1) +
    palm(width * 0.9, -6, 1.3),
  market: (width, tint) =>
    group(awningCloth(width, 60, Math.round(width / 46), lighter(tint, 0.2), '#fff6e8'), { y: -70 }) +
    rect(0, -72, width, 8, 0, '#ffd98c'),
  lanterns: (width) => lanterns([-20, -240], [width + 20, -220], Math.round(width / 90), '#f2605a'),
} as const satisfies Record<string, View>;

const people = Object.fromEntries(
  [
    '116',
    '107',
    '111',
    'tailor',
    '102',
    '108',
    'friend',
    '104',
    '112',
    'herald',
    '114',
    '103',
    'gardener',
    '101',
    '115',
    'cook',
    '106',
    '109',
  ].map((id) => [id, id]),
);

const goods = {
  jewels: ['necklace', 'diamond', 'ring'],
  sweets: ['cake', 'candy', 'tea'],
  clothes: ['dress', 'shoes', 'fan'],
  gifts: ['gift', 'redPacket', 'firework'],
  money: ['money', 'ingot', 'coin'],
  flowers: ['bouquet', 'flower', 'perfume'],
  honours: ['trophy', 'crown', 'medal'],
  voyages: ['ship', 'map', 'silk'],
} as const satisfies Record<string, readonly [IconName, IconName, IconName]>;

const parts = { dye: dyes, person: people, goods, place: places, motif: motifs };

export const standing = (id: string, hidden: readonly FigureLayer[] = []): string => {
  const look = lookOf(id);
  return dressed(look, without(outfit(id, look.man), hidden));
};

/** For pictures that end above the waist. */
export const halfLength = (id: string): string => standing(id, ['skirt', 'legwear', 'shoes', 'hand']);

export const sunburst = (x: number, y: number, reach: number, { main }: Dye): string =>
  circle(x, y, reach, radial(lighter(main, 0.75), `${lighter(main, 0.4)}00`)) +
  rays(14, reach * 0.1, reach, vertical('#ffffff00', '#ffffff48'), { x, y });

export const thing = (name: IconName, x: number, y: number, scale: number, turn = 0): string =>
  group(group(iconArt(name).body, { x: -50, y: -50 }), { x, y, scale, turn });

const sparkles = (width: number, height: number): string =>
  each(
    [
      [0.08, 0.2],
      [0.3, 0.1],
      [0.56, 0.16],
      [0.94, 0.14],
      [0.46, 0.84],
    ],
    ([x = 0, y = 0], i) => blossom(width * x, height * y, 8 + (i % 3) * 4, '#ffffffb0', '#ffe9a8'),
  );

/**
 * The ground has a frame of its own: the renderer fails over soft things that lie in the same group as something that
 * reaches far out above.
 */
function framed(width: number, height: number, ground: string, body: string): Art {
  const frame = rect(0, 0, width, height, 18, '#000');
  return art(width, height, clip(frame, ground) + clip(frame, body));
}

/** Wide, with room for words at the left: 690 x 220. */
export const banner = family(parts, ({ dye, place, person, goods: [first, second, third], motif }) =>
  framed(
    690,
    220,
    rect(0, 0, 690, 220, 0, vertical(lighter(dye.main, 0.34), dye.main)) + sunburst(540, 110, 420, dye),
    group(place(920, dye.main), { y: 222, scale: 0.75 }) +
      rect(0, 0, 460, 220, 0, horizontal(`${dye.main}d0`, `${dye.main}b0@50`, `${dye.main}00`)) +
      group(motif(lighter(dye.main, 0.5)), { x: 74, y: 110, scale: 2.3, opacity: 0.45 }) +
      group(halfLength(person), { x: 545, y: 96, scale: 0.86 }) +
      thing(second, 430, 158, 0.72, -12) +
      thing(third, 648, 60, 0.6, 14) +
      thing(first, 642, 160, 0.92, 8) +
      sparkles(690, 220),
  ),
);

/** Small, with a person and things around her: 323 x 206. Its name goes below. */
export const card = family(parts, ({ dye, place, person, goods: [first, second, third], motif }) =>
  framed(
    323,
    206,
    rect(0, 0, 323, 206, 0, vertical(lighter(dye.main, 0.34), dye.main)) + sunburst(161, 90, 300, dye),
    group(place(460, dye.main), { y: 208, scale: 0.72 }) +
      each([40, 283], (x) => group(motif(lighter(dye.main, 0.5)), { x, y: 50, scale: 1.2, opacity: 0.6 })) +
      group(halfLength(person), { x: 161, y: 76, scale: 0.66 }) +
      thing(second, 58, 112, 0.72, -12) +
      thing(third, 268, 104, 0.68, 12) +
      thing(first, 226, 140, 0.6, 6) +
      sparkles(323, 206),
  ),
);

/** Upright, for whole screens that praise one thing: 600 x 800. The upper board waits for its words. */
export const poster = family(parts, ({ dye, place, person, goods: [first, second, third], motif }) =>
  framed(
    600,
    800,
    rect(0, 0, 600, 800, 0, vertical(lighter(dye.main, 0.42), dye.main, darker(dye.main, 0.12))) +
      sunburst(300, 360, 620, dye),
    group(place(600, dye.main), { y: 640 }) +
      group(standing(person, ['hand']), { x: 300, y: 330, scale: 1.62 }) +
      path('M0 650Q300 580 600 650V800H0Z', vertical(dye.accent, darker(dye.accent, 0.3))) +
      path('M0 650Q300 580 600 650V664Q300 594 0 664Z', dye.trim) +
      thing(second, 112, 650, 1.5, -10) +
      thing(third, 492, 650, 1.5, 10) +
      thing(first, 300, 690, 1.9) +
      sparkles(600, 800) +
      slab(90, 34, 420, 96, 30, goldLeaf) +
      solid('M128 46H472Q498 46 498 72V92Q498 118 472 118H128Q102 118 102 92V72Q102 46 128 46Z', dye.accent, 50) +
      each(
        [90, 510],
        (x) =>
          circle(x, 82, 30, goldLeaf) +
          circle(x, 82, 25, dye.trim) +
          group(motif(dye.accent), { x, y: 82, scale: 0.9 }),
      ),
  ),
);
