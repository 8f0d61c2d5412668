import { type Arms, hipArm, raisedArm, restingArm } from '../body';
import { partChooser } from '../family';
import type { LayerDrawings } from '../figure';
import type { Look } from '../head';
import { type GarmentKind, garmentDesigns, suitStances } from '../wardrobe';
import { handheldThings } from './handhelds';
import { hairParts, heroineLook, heroineWithHair } from './heads';
import { garmentKinds, garmentLayers } from './pieces';

/** Order in which garments are put on, from the innermost to the outermost. */
const wearingOrder: readonly GarmentKind[] = [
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

/** The heroine's look, clothes and pose in an outfit, by the outfit's number. */
export function heroineInSuit(number: number): { look: Look; worn: readonly LayerDrawings[]; pose: Arms } {
  const id = (kind: GarmentKind): string => `5${String(garmentKinds.indexOf(kind) + 1).padStart(2, '0')}${number}`;
  const line = garmentDesigns.hair[number];
  const held = garmentDesigns.handheld[number];
  const { hold = null, ...mood } = suitStances[number] ?? {};
  const holds = held ? handheldThings[held.thing].hold : hold;
  const pose: Arms = [hipArm, holds ? raisedArm(holds) : restingArm];
  return {
    look: { ...(line ? heroineWithHair(partChooser(hairParts)(number, line)) : heroineLook), ...mood },
    worn: wearingOrder
      .filter((kind) => garmentDesigns[kind][number])
      .map((kind) => garmentLayers(kind, id(kind), pose)),
    pose,
  };
}
