import type { SkeletonAtlas } from './atlas';
import type { Attachment, Blend, SkeletonData } from './data';
import type { AttachmentJson, AttachmentsJson, BlendName, SkeletonJson } from './format';
import { readAnimation } from './readAnimation';
import { readAttachment, readColor } from './readAttachment';

const blends: Record<BlendName, Blend> = {
  normal: 'inherit',
  additive: 'add',
  multiply: 'multiply',
  screen: 'screen',
};

/** Parses a skeleton. Throws if a bone, slot or constraint refers to something missing; skips invalid attachments. */
export function readSkeleton(
  json: SkeletonJson,
  atlas: SkeletonAtlas,
  order: Readonly<Record<string, number>> | null = null,
  warn: (text: string) => void = () => {},
): SkeletonData {
  const boneNames = new Map<string, number>();
  const slotNames = new Map<string, number>();
  const find = (names: ReadonlyMap<string, number>, name: string, who: string): number => {
    const index = names.get(name);
    if (index === undefined) throw new Error(`${who} refers to ${name}, which does not exist`);
    return index;
  };

  const bones = (json.bones ?? []).map((bone, index) => {
    const parent = bone.parent === undefined ? -1 : find(boneNames, bone.parent, `bone ${bone.name}`);
    boneNames.set(bone.name, index);
    const { name, length = 0, transform: inherit = 'normal' } = bone;
    const { x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1, shearX = 0, shearY = 0 } = bone;
    return { name, parent, length, inherit, x, y, rotation, scaleX, scaleY, shearX, shearY };
  });
  const slots = (json.slots ?? []).map(({ name, bone, color, attachment, blend = 'normal' }, index) => {
    slotNames.set(name, index);
    return {
      name,
      bone: find(boneNames, bone, `slot ${name}`),
      color: readColor(color),
      attachment: attachment ?? null,
      blend: blends[blend] ?? 'inherit',
    };
  });
  const shared = (one: { name: string; order?: number; bones: string[] }) => ({
    name: one.name,
    order: one.order ?? 0,
    bones: one.bones.map((bone) => find(boneNames, bone, one.name)),
  });
  const ik = (json.ik ?? []).map((one) => ({
    ...shared(one),
    target: find(boneNames, one.target, one.name),
    mix: one.mix ?? 1,
    softness: one.softness ?? 0,
    bend: one.bendPositive === false ? (-1 as const) : (1 as const),
    compress: one.compress ?? false,
    stretch: one.stretch ?? false,
    uniform: one.uniform ?? false,
  }));
  const transforms = (json.transform ?? []).map((one) => {
    const { local = false, relative = false, rotation = 0, x = 0, y = 0, scaleX = 0, scaleY = 0, shearY = 0 } = one;
    const { rotateMix = 1, translateMix = 1, scaleMix = 1, shearMix = 1 } = one;
    const offsets = { local, relative, rotation, x, y, scaleX, scaleY, shearY };
    const mixes = { rotateMix, translateMix, scaleMix, shearMix };
    return { ...shared(one), target: find(boneNames, one.target, one.name), ...offsets, ...mixes };
  });
  const paths = (json.path ?? []).map((one) => ({
    ...shared(one),
    target: find(slotNames, one.target, one.name),
    percentPosition: one.positionMode !== 'fixed',
    spacingMode: one.spacingMode ?? 'length',
    rotateMode: one.rotateMode ?? 'tangent',
    rotation: one.rotation ?? 0,
    position: one.position ?? 0,
    spacing: one.spacing ?? 0,
    rotateMix: one.rotateMix ?? 1,
    translateMix: one.translateMix ?? 1,
  }));

  const skins = skinsOf(json);
  const read = (skin: string, slot: string, name: string, value: AttachmentJson): Attachment | undefined => {
    try {
      return readAttachment(value, {
        slot,
        name,
        atlas,
        boneCount: bones.length,
        slotIndex: (end) => find(slotNames, end, name),
        linked: (from, parent) => (skins[from ?? skin] ?? skins.default)?.[slot]?.[parent],
      });
    } catch (error) {
      warn((error as Error).message);
      return undefined;
    }
  };
  const attachments: Map<string, Attachment>[] = [];
  for (const [slot, byName] of Object.entries(skins.default ?? {})) {
    const index = slotNames.get(slot);
    if (index === undefined) continue;
    const own = new Map<string, Attachment>();
    for (const [name, value] of Object.entries(byName)) {
      const attachment = read('default', slot, name, value);
      if (attachment) own.set(name, attachment);
    }
    attachments[index] = own;
  }

  const source = {
    bones,
    slots,
    ik,
    transforms,
    paths,
    attachments,
    events: json.events ?? {},
    deformable: (skin: string, slot: number, name: string) =>
      skin === 'default' ? attachments[slot]?.get(name) : undefined,
  };
  const animations = Object.entries(json.animations ?? {}).map(([name, value]) =>
    readAnimation(name, value, source, warn),
  );
  const weights = order && new Map(Object.entries(order).filter(([, weight]) => weight > 0));
  return { bones, slots, ik, transforms, paths, attachments, animations, order: weights };
}

/** Attachments by skin name. Only the default skin is shown; others provide shapes for linked meshes. */
function skinsOf({ skins = {} }: SkeletonJson): Record<string, AttachmentsJson> {
  if (!Array.isArray(skins)) return skins;
  return Object.fromEntries(skins.map((skin) => [skin.name, skin.attachments ?? {}]));
}
