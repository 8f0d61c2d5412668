import { palmOf, restingArm } from '#assets/art/body';
import { garmentLayers, handheldArmAngles, suitNumberOf } from '#assets/art/clothes/pieces';
import { figureLayers } from '#assets/art/figure';
import { suitStances } from '#assets/art/wardrobe';
import type { AttachmentJson, SkeletonJson, SlotJson } from '#engine/skeleton/format';
import type { ClothingSlot } from '#kit/figure/slotNames';
import { encodeSkeleton, type SkeletonFiles } from './container';
import {
  coveredSlots,
  createDrawOrder,
  figureRig,
  frame,
  layerAttachment,
  RIGHT_HAND_SLOT,
  scale,
  weightsBehindBody,
} from './figure';
import { AnimationBuilder } from './keys';
import { addExpression, raiseArm, raiseHeldItem } from './life';
import { drawPicture, type Picture } from './pictures';
import { layerSlotName } from './slots';

/** Creates the skeleton of a piece of clothing, which the game adds to the player's figure. */
export async function garmentSkeleton(kind: ClothingSlot, seed: string): Promise<SkeletonFiles> {
  const rig = figureRig.copy();
  const order = createDrawOrder();
  const slots: SlotJson[] = [];
  const attachments: Record<string, Record<string, AttachmentJson>> = {};
  const pictures: Picture[] = [];
  const layers = garmentLayers(kind, seed);
  const motion = new AnimationBuilder();
  if (kind === 'handheld') {
    const { x, y } = palmOf(restingArm);
    rig.add({ name: 'held', parent: 'hand_right', from: [x, y], to: [x, y - 40] });
    raiseHeldItem(motion, handheldArmAngles(seed));
  }
  const stance = kind === 'dress' || kind === 'top' ? suitStances[suitNumberOf(seed)] : undefined;
  if (stance?.hold) raiseArm(motion, stance.hold);
  const drawn = await Promise.all(
    figureLayers.map((layer) => drawPicture(layerSlotName(kind, layer), layers[layer] ?? '', frame, scale)),
  );
  for (const [i, layer] of figureLayers.entries()) {
    const picture = drawn[i];
    if (!picture) continue;
    const slot = picture.name;
    if (!order[slot]) throw new Error(`slot ${slot} is missing in the draw order of the figure`);
    const attachment =
      kind === 'handheld'
        ? rig.region(picture, 'held')
        : layerAttachment(rig, picture, layer, layer === 'behind' ? weightsBehindBody[kind] : undefined);
    const bone = kind === 'handheld' ? 'held' : layer === 'face' ? 'head' : 'root';
    pictures.push(picture);
    slots.push({ name: slot, bone, attachment: slot });
    attachments[slot] = { [slot]: attachment };
  }
  const takes = (slot: string, shown: string | null): void => {
    slots.push({ name: slot, bone: 'root' });
    motion.show(slot, [[0, shown]]);
  };
  if (stance) {
    slots.push({ name: 'face', bone: 'root' });
    addExpression(motion, stance);
  }
  if (kind in coveredSlots) for (const slot of coveredSlots[kind as keyof typeof coveredSlots]) takes(slot, null);
  if (kind === 'handheld') takes(RIGHT_HAND_SLOT, 'hand_closed');
  const json: SkeletonJson = {
    skeleton: { spine: '3.8' },
    bones: rig.bones,
    slots,
    skins: [{ name: 'default', attachments }],
    animations: { idle: motion.json },
  };
  return encodeSkeleton(json, pictures);
}
