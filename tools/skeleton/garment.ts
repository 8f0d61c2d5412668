import { palmOf, restingArm } from '#assets/art/body';
import { garment, holdOf, numberOf } from '#assets/art/clothes/pieces';
import { figureLayers } from '#assets/art/figure';
import { stances } from '#assets/art/wardrobe';
import type { AttachmentJson, SkeletonJson, SlotJson } from '#engine/skeleton/format';
import type { ClothingSlot } from '#kit/figure/slotNames';
import { type SkeletonFiles, writeSkeleton } from './container';
import { behindHer, covered, drawOrder, FREE_HAND, figureRig, frame, layerMesh, scale } from './figure';
import { Motion } from './keys';
import { feeling, holding, raising } from './life';
import { drawPicture, type Picture } from './pictures';
import { slotFor } from './slots';

/**
 * Creates the skeleton of a piece of clothing, which extends the bones of the figure. Handheld items and some dresses
 * also raise the right arm, and the sleeves move with it.
 */
export async function garmentSkeleton(kind: ClothingSlot, seed: string): Promise<SkeletonFiles> {
  const rig = figureRig.copy();
  const order = drawOrder();
  const slots: SlotJson[] = [];
  const attachments: Record<string, Record<string, AttachmentJson>> = {};
  const pictures: Picture[] = [];
  const layers = garment(kind, seed);
  const motion = new Motion();
  if (kind === 'handheld') {
    const { x, y } = palmOf(restingArm);
    rig.add({ name: 'held', parent: 'hand_right', from: [x, y], to: [x, y - 40] });
    holding(motion, holdOf(seed));
  }
  const stance = kind === 'dress' || kind === 'top' ? stances[numberOf(seed)] : undefined;
  if (stance?.hold) raising(motion, stance.hold);
  const drawn = await Promise.all(
    figureLayers.map((layer) => drawPicture(slotFor(kind, layer), layers[layer] ?? '', frame, scale)),
  );
  for (const [i, layer] of figureLayers.entries()) {
    const picture = drawn[i];
    if (!picture) continue;
    const slot = picture.name;
    if (!order[slot]) throw new Error(`the figure doesn't know where to draw ${slot}`);
    const attachment =
      kind === 'handheld'
        ? rig.region(picture, 'held')
        : layerMesh(rig, picture, layer, layer === 'behind' ? behindHer[kind] : undefined);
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
    feeling(motion, stance);
  }
  if (kind in covered) for (const slot of covered[kind as keyof typeof covered]) takes(slot, null);
  if (kind === 'handheld') takes(FREE_HAND, 'hand_closed');
  const json: SkeletonJson = {
    skeleton: { spine: '3.8' },
    bones: rig.bones,
    slots,
    skins: [{ name: 'default', attachments }],
    animations: { idle: motion.json },
  };
  return writeSkeleton(json, pictures);
}
