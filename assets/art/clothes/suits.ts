import { type Arms, heldArm, hipArm, restingArm } from '../body';
import { chooser } from '../family';
import type { Layers } from '../figure';
import type { Look } from '../head';
import { type GarmentKind, stances, wardrobe } from '../wardrobe';
import { things } from './handhelds';
import { hairParts, heroine, withHair } from './heads';
import { garment, garmentKinds } from './pieces';

/** Order in which garments are put on, from the innermost to the outermost. */
const layered: readonly GarmentKind[] = [
  'socks',
  'shoes',
  'bottom',
  'top',
  'dress',
  'coat',
  'necklace',
  'earrings',
  'headwear',
  'handheld',
  'train',
];

/** The heroine's look, clothes and pose in a suit. */
export function inSuit(number: number): { look: Look; worn: readonly Layers[]; pose: Arms } {
  const id = (kind: GarmentKind): string => `5${String(garmentKinds.indexOf(kind) + 1).padStart(2, '0')}${number}`;
  const line = wardrobe.hair[number];
  const held = wardrobe.handheld[number];
  const { hold = null, ...mood } = stances[number] ?? {};
  const holds = held ? things[held.thing].hold : hold;
  const pose: Arms = [hipArm, holds ? heldArm(holds) : restingArm];
  return {
    look: { ...(line ? withHair(chooser(hairParts)(number, line)) : heroine), ...mood },
    worn: layered.filter((kind) => wardrobe[kind][number]).map((kind) => garment(kind, id(kind), pose)),
    pose,
  };
}
