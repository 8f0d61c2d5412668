import { type Dye, dyes } from './dyes';
import { family } from './family';
import { type FigureLayer, personWithoutLayers } from './figure';
import { lookOf } from './head';
import { type IconName, iconArt } from './icons';
import { motifs } from './motifs';
import { rays } from './ornaments';
import { backdropPicture, posterBackdrops } from './scenery';
import { goldLeaf, shadedPath, shadedRect } from './solids';
import {
  circle,
  darker,
  drawEach,
  ellipse,
  group,
  horizontalGradient,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  shadowColour,
  verticalGradient,
  withAlpha,
} from './svg';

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
  gifts: ['gift', 'redPacket', 'lantern'],
  money: ['money', 'ingot', 'coin'],
  flowers: ['bouquet', 'flower', 'perfume'],
  honours: ['trophy', 'crown', 'medal'],
  voyages: ['chest', 'map', 'silk'],
  letters: ['mail', 'bell', 'flower'],
  recruits: ['ticket', 'star', 'tea'],
  crafts: ['tea', 'spool', 'bouquet'],
  lights: ['lantern', 'candy', 'star'],
  stars: ['telescope', 'moon', 'star'],
  safety: ['lock', 'key', 'diamond'],
  service: ['tea', 'bell', 'mail'],
} as const satisfies Record<string, readonly [IconName, IconName, IconName]>;

const parts = { dye: dyes, person: people, goods, place: posterBackdrops, motif: motifs };

/** Full-length drawing of a person, without the layers in `hidden`. */
export const standingPerson = (id: string, hidden: readonly FigureLayer[] = []): string =>
  personWithoutLayers(lookOf(id), id, hidden);

/** Person for pictures that end at the hips: without trousers, shoes and hand-held object. */
export const halfLengthPerson = (id: string): string => standingPerson(id, ['legwear', 'shoes', 'hand']);

/** Rays of light around a point. `reach` is their length. */
export const sunburst = (x: number, y: number, reach: number, { main }: Dye): string =>
  circle(x, y, reach, radialGradient(lighter(main, 0.75), `${lighter(main, 0.4)}00`)) +
  rays(14, reach * 0.1, reach, verticalGradient('#ffffff00', '#ffffff48'), { x, y });

/** Draws an icon with its centre at `x`, `y`. At `scale` 1, icons are 100 wide. */
export const placedIcon = (name: IconName, x: number, y: number, scale: number, turn = 0): string =>
  group(group(iconArt(name).body, { x: -50, y: -50 }), { x, y, scale, turn });

/** Icon that stands at `x`, `y`, with a shadow. */
export const iconWithShadow = (name: IconName, x: number, y: number, scale: number, turn = 0): string =>
  ellipse(x, y, 38 * scale, 7 * scale, '#4a274058') + placedIcon(name, x, y - 42 * scale, scale, turn);

/** Banner with a person and three items, 690 x 220. Its left half stays empty for text. */
export const banner = family(parts, ({ dye, place, person, goods: [first, second, third] }) =>
  backdropPicture(place, { width: 690, height: 220, scale: 0.6, ground: 206 }, [
    rect(
      0,
      0,
      690,
      220,
      0,
      horizontalGradient(
        withAlpha(shadowColour(dye.main), 0.8),
        `${withAlpha(dye.main, 0.62)}@48`,
        `${withAlpha(dye.main, 0)}@74`,
      ),
    ),
    circle(548, 110, 190, radialGradient(withAlpha(lighter(dye.main, 0.8), 0.8), withAlpha(lighter(dye.main, 0.6), 0))),
    group(halfLengthPerson(person), { x: 556, y: 95, scale: 0.7 }),
    path('M372 222Q440 198 690 192V220Z', verticalGradient(dye.accent, darker(dye.accent, 0.3))) +
      line('M372 223Q440 199 690 193', dye.trim, 5) +
      iconWithShadow(second, 432, 209, 0.64, -8) +
      iconWithShadow(third, 488, 206, 0.56, 6) +
      iconWithShadow(first, 648, 208, 0.92, 4),
  ]),
);

/** Card for an activity, 323 x 206: a person and three items. The view puts the name over the lower part. */
export const card = family(parts, ({ dye, place, person, goods: [first, second, third] }) =>
  backdropPicture(place, { width: 323, height: 206, scale: 0.44, ground: 180 }, [
    circle(161, 90, 170, radialGradient(withAlpha(lighter(dye.main, 0.8), 0.8), withAlpha(lighter(dye.main, 0.6), 0))),
    group(halfLengthPerson(person), { x: 161, y: 88, scale: 0.62 }),
    path('M0 176Q161 150 323 176V206H0Z', verticalGradient(dye.accent, darker(dye.accent, 0.3))) +
      line('M-4 176Q161 150 327 176', dye.trim, 5) +
      iconWithShadow(second, 54, 188, 0.74, -8) +
      iconWithShadow(third, 268, 188, 0.7, 8) +
      iconWithShadow(first, 212, 192, 0.6, 4),
  ]),
);

/** Poster with a person and three items, 600 x 800. The board at the top is left empty for text. */
export const poster = family(parts, ({ dye, place, person, goods: [first, second, third], motif }) =>
  backdropPicture(place, { width: 600, height: 800, scale: 0.8, ground: 650 }, [
    circle(300, 340, 330, radialGradient(withAlpha(lighter(dye.main, 0.8), 0.9), withAlpha(lighter(dye.main, 0.6), 0))),
    group(standingPerson(person, ['hand']), { x: 300, y: 330, scale: 1.62 }),
    path('M0 650Q300 590 600 650V800H0Z', verticalGradient(dye.accent, darker(dye.accent, 0.3))) +
      line('M-6 650Q300 590 606 650', dye.trim, 12) +
      iconWithShadow(second, 118, 716, 1.6, -6) +
      iconWithShadow(third, 482, 716, 1.6, 6) +
      iconWithShadow(first, 300, 752, 2),
    shadedRect(90, 34, 420, 96, 30, goldLeaf) +
      shadedPath('M128 46H472Q498 46 498 72V92Q498 118 472 118H128Q102 118 102 92V72Q102 46 128 46Z', dye.accent, 50) +
      drawEach(
        [90, 510],
        (x) =>
          circle(x, 82, 30, goldLeaf) +
          circle(x, 82, 25, dye.trim) +
          group(motif(dye.accent), { x, y: 82, scale: 0.9 }),
      ),
  ]),
);
