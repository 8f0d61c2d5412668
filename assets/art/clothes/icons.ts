import { hangingArms } from '../body';
import { dyes } from '../dyes';
import { dressedPerson, figureLayers, type LayerDrawings } from '../figure';
import { headParts } from '../head';
import {
  type Art,
  art,
  clip,
  ellipse,
  group,
  lighter,
  path,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
} from '../svg';
import { type GarmentKind, suits } from '../wardrobe';
import type { Extent } from './garmentExtents';
import { heroineLook } from './heads';
import { garmentExtentOf, garmentLayers } from './pieces';
import { heroineInSuit } from './suits';

const SIZE = 128;
const MARGIN = 4;

/** Centres a drawing in the icon and scales it so that its extent fills the icon. */
function fitIntoIcon(body: string, { x = 0, half, top, bottom }: Extent): string {
  const scale = (SIZE - MARGIN * 2) / Math.max(half * 2, bottom - top);
  return group(body, { x: SIZE / 2 - x * scale, y: SIZE / 2 - ((top + bottom) / 2) * scale, scale });
}

/** Blank head, drawn under hairstyles and hair ornaments. */
const blankHead = path(
  'M-48 -16C-50 8 -48 25 -39 37C-30 48 -13 60 -4 62V84H4V62C13 60 30 48 39 37C48 25 50 8 48 -16C48 -60 -48 -60 -48 -16Z',
  verticalGradient('#fff3e8', '#f6dccb'),
  stroke('#e2bda8', 2),
);

/** Pale hair, so that ornaments stand out in their icons. */
const wig = headParts({ ...heroineLook, back: 'bob', hair: '#d3a68f' });

/** Icon of one garment with hanging sleeves, for the wardrobe, shops and the bag. */
export function garmentIcon(kind: GarmentKind, seed: string | number): Art {
  const parts = garmentLayers(kind, seed, hangingArms);
  const extent = garmentExtentOf(kind, seed);
  const isWorn = kind === 'hair' || extent.needsHair;
  const hair: LayerDrawings = extent.needsHair ? { behind: wig.behind, hair: wig.before } : {};
  const drawn = figureLayers.map(
    (layer) => (layer === 'face' && isWorn ? blankHead : '') + (hair[layer] ?? '') + (parts[layer] ?? ''),
  );
  return art(SIZE, SIZE, fitIntoIcon(drawn.join(''), extent));
}

/** Icon of an outfit: the heroine wears all its clothes, on a card in the colour of the outfit's background. */
export function suitIcon(number: number): Art {
  const { main, trim } = dyes[suits[number]?.backdrop.dye as keyof typeof dyes] ?? dyes.plum;
  const { look, worn, pose } = heroineInSuit(number);
  const card = rect(2, 2, SIZE - 4, SIZE - 4, 26, '#000');
  return art(
    SIZE,
    SIZE,
    clip(
      card,
      rect(0, 0, SIZE, SIZE, 0, verticalGradient(lighter(main, 0.6), main)) +
        ellipse(64, 50, 70, 66, radialGradient('#ffffffd0', '#ffffff00')) +
        group(dressedPerson(look, worn, pose), { x: 60, y: 44, scale: 0.24 }),
    ) + rect(3, 3, SIZE - 6, SIZE - 6, 25, 'none', stroke(trim, 4)),
  );
}
