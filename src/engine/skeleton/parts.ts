import { Bone } from './Bone';
import type { SkeletonAnimation, SkeletonData } from './data';
import { makeConstraints, type Rig } from './Rig';
import { Slot } from './Slot';

/** Skeleton file that a figure wears, such as clothes. Its rig shares bones and slots with the body. */
export interface WornPart {
  readonly rig: Rig;
  readonly ownBones: readonly Bone[];
  readonly ownSlots: readonly Slot[];
  /** Animations by name, with only the keyframes of the worn part's own bones and slots. */
  readonly animations: ReadonlyMap<string, Pick<SkeletonAnimation, 'duration' | 'timelines'>>;
}

/** Whether a bone, slot or constraint with this name belongs to the body, which clothes must not animate. */
const isBodyName = (name: string): boolean => name === 'root' || name.includes('bone') || name.includes('base_');

/** Connects a worn part, such as clothes, to the body. Both share the bones and slots that have the same name. */
export function buildPart(data: SkeletonData, body: Rig): WornPart {
  const base = body.data;
  const shared = <T extends { data: { name: string } }>(live: readonly T[], name: string): T | undefined =>
    live.find((one) => one.data.name === name);

  const bones: Bone[] = [];
  const ownBones: Bone[] = [];
  for (const bone of data.bones) {
    let live = shared(body.bones, bone.name);
    if (!live) {
      live = new Bone(bone, bones[bone.parent] ?? null);
      ownBones.push(live);
    }
    bones.push(live);
  }

  const slots: Slot[] = [];
  const ownSlots: Slot[] = [];
  const rig: Rig = { data, bones, slots, ik: [], transforms: [], paths: [] };
  data.slots.forEach((slot, index) => {
    let live = shared(body.slots, slot.name);
    if (!live) {
      live = new Slot(slot, bones[slot.bone]!, rig, index, base.order?.get(slot.name) ?? 0);
      ownSlots.push(live);
    }
    slots.push(live);
  });

  const constraints = makeConstraints(data, bones, slots, (name, kind) =>
    base[kind].length > 0 ? !base[kind].some((one) => one.name === name) : !isBodyName(name),
  );
  return { rig: Object.assign(rig, constraints), ownBones, ownSlots, animations: ownAnimations(data, base) };
}

/** Animations that part and body both have, with only the keyframes of the part's own bones and slots. */
function ownAnimations(data: SkeletonData, base: SkeletonData): WornPart['animations'] {
  const kept = new Map<string, Pick<SkeletonAnimation, 'duration' | 'timelines'>>();
  for (const { name, duration, timelines } of data.animations) {
    if (!base.animations.some((one) => one.name === name)) continue;
    const own = timelines.filter(({ bone, slot }) => {
      const moved = bone !== undefined ? data.bones[bone] : slot !== undefined ? data.slots[slot] : undefined;
      return moved !== undefined && !isBodyName(moved.name);
    });
    kept.set(name, { duration, timelines: own });
  }
  return kept;
}
