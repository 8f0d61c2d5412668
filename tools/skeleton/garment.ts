import { figureLayers } from '#assets/art/figure';
import type { AttachmentJson, SkeletonJson, SlotJson } from '#engine/skeleton/format';
import type { SlotName } from '#kit/figure/slotNames';
import { type SkeletonFiles, writeSkeleton } from './container';
import { drawOrder, figureRig, frame, layerMesh, ownHair, scale } from './figure';
import { keys, Motion } from './keys';
import { drawPicture, type Picture } from './pictures';
import { piece, slotFor } from './wardrobe';

/** A piece of clothing over the figure's bones. */
export async function garmentSkeleton(kind: SlotName, seed: string): Promise<SkeletonFiles> {
  const rig = figureRig.copy();
  const order = drawOrder();
  const slots: SlotJson[] = [];
  const attachments: Record<string, Record<string, AttachmentJson>> = {};
  const pictures: Picture[] = [];
  const layers = piece(kind, seed);
  const motion = new Motion();
  const drawn = await Promise.all(
    figureLayers.map((layer) => drawPicture(slotFor(kind, layer), layers[layer] ?? '', frame, scale)),
  );
  for (const [i, layer] of figureLayers.entries()) {
    const picture = drawn[i];
    if (!picture) continue;
    const slot = picture.name;
    if (!order[slot]) throw new Error(`the figure doesn't know where to draw ${slot}`);
    let attachment = layerMesh(rig, picture, layer, kind === 'train');
    let bone = 'root';
    if (layer === 'hand') {
      // Held things swing a little in the hand.
      bone = 'held';
      rig.add({ name: bone, parent: 'hand_right', from: [104, 304], to: [112, 340] });
      attachment = rig.region(picture, bone);
      const wave = [0, 0.7, 1.4, 2.1, 2.8, 6].map(
        (time, i) => [time, { angle: i === 5 || i % 2 === 0 ? 0 : 7 }] as const,
      );
      motion.bone(bone, 'rotate', keys(wave));
    } else if (layer === 'face') bone = 'head';
    pictures.push(picture);
    slots.push({ name: slot, bone, attachment: slot });
    attachments[slot] = { [slot]: attachment };
  }
  if (kind === 'hair') {
    for (const name of ownHair) {
      slots.push({ name, bone: 'root' });
      motion.show(name, [[0, null]]);
    }
  }
  const json: SkeletonJson = {
    skeleton: { spine: '3.8' },
    bones: rig.bones,
    slots,
    skins: [{ name: 'default', attachments }],
    animations: { idle: motion.json },
  };
  return writeSkeleton(json, pictures);
}
