import { Bone } from './Bone';
import type { SkeletonAnimation, SkeletonData } from './data';
import { buildPart, type WornPart } from './parts';
import { type Constraint, constraintsOf, makeConstraints, type Rig } from './Rig';
import { Slot } from './Slot';

/** Draw order of slots that the skeleton file's `order` doesn't list: in front of all listed slots. */
const UNLISTED = 99999;

/** Animated instance of a skeleton: the current state of its bones and slots, and of added parts such as clothes. */
export class Pose {
  readonly rig: Rig;
  /** Slots from back to front. */
  drawOrder: readonly Slot[];
  private readonly parts = new Map<string, WornPart>();
  private readonly partDurations = new Map<string, number>();
  /**
   * Worn parts in the order in which their animations are applied: fewest own bones first. Later parts override earlier
   * ones. A lantern, for example, decides how the arms carry it.
   */
  private partsInApplyOrder: readonly WornPart[] = [];
  private steps: readonly (Bone | Constraint)[] = [];

  constructor(readonly data: SkeletonData) {
    const bones: Bone[] = [];
    for (const bone of data.bones) bones.push(new Bone(bone, bones[bone.parent] ?? null));
    const slots: Slot[] = [];
    const rig: Rig = { data, bones, slots, ik: [], transforms: [], paths: [] };
    data.slots.forEach((slot, index) => {
      const weight = data.order?.get(slot.name) ?? UNLISTED + index;
      slots.push(new Slot(slot, bones[slot.bone]!, rig, index, weight));
    });
    this.rig = Object.assign(rig, makeConstraints(data, bones, slots));
    this.drawOrder = slots;
    this.partsChanged();
  }

  /** Adds a part, such as clothes. Does nothing if the key is in use. */
  addPart(key: string, data: SkeletonData): void {
    if (this.parts.has(key)) return;
    const part = buildPart(data, this.rig);
    this.parts.set(key, part);
    for (const [name, { duration }] of part.animations) {
      this.partDurations.set(name, Math.max(duration, this.partDurations.get(name) ?? 0));
    }
    this.partsChanged();
  }

  removePart(key: string): void {
    const part = this.parts.get(key);
    if (!part) return;
    // Reset bones and slots of the body that this part has changed. The body's animation might not animate them.
    for (const { timelines } of part.animations.values())
      for (const timeline of timelines) timeline.apply(part.rig, -1);
    this.parts.delete(key);
    this.partsChanged();
  }

  /** Length of an animation in seconds: the maximum for the body and all parts worn so far, even removed ones. */
  durationOf({ name, duration }: SkeletonAnimation): number {
    return Math.max(duration, this.partDurations.get(name) ?? 0);
  }

  /** Sets bones and slots to their state at this time of the animation, in seconds. A negative time resets them. */
  apply(animation: SkeletonAnimation, time: number): void {
    for (const timeline of animation.timelines) timeline.apply(this.rig, time);
    for (const { rig, animations } of this.partsInApplyOrder) {
      const own = animations.get(animation.name);
      if (own) for (const timeline of own.timelines) timeline.apply(rig, time);
    }
    if (this.parts.size > 0) return;
    const { slots } = this.rig;
    const order = animation.drawOrder?.at(time);
    this.drawOrder = order ? Array.from(order, (index) => slots[index]!) : slots;
  }

  /** Computes the world transforms of all bones and applies the constraints. */
  update(): void {
    for (const step of this.steps) step.update();
  }

  findSlot(name: string): Slot | null {
    return this.find((rig) => rig.slots.find((slot) => slot.data.name === name));
  }

  findBone(name: string): Bone | null {
    return this.find((rig) => rig.bones.find((bone) => bone.data.name === name));
  }

  private find<T>(look: (rig: Rig) => T | undefined): T | null {
    for (const rig of [this.rig, ...this.rigsOfParts()]) {
      const found = look(rig);
      if (found) return found;
    }
    return null;
  }

  private rigsOfParts(): Rig[] {
    return [...this.parts.values()].map((part) => part.rig);
  }

  private partsChanged(): void {
    const parts = [...this.parts.values()];
    this.partsInApplyOrder = [...parts].sort((a, b) => a.ownBones.length - b.ownBones.length);
    const { rig } = this;
    const slots = [...rig.slots, ...parts.flatMap((part) => part.ownSlots)];
    // Sorting is stable: slots of equal weight keep their order.
    this.drawOrder = parts.length > 0 && this.data.order ? slots.sort((a, b) => a.weight - b.weight) : slots;
    const bones = [...rig.bones, ...parts.flatMap((part) => part.ownBones)];
    this.steps = updateSteps(bones, [rig, ...this.rigsOfParts()].flatMap(constraintsOf));
  }
}

/**
 * Order of updates: parents before their children, and bones before the constraints that need them. Descendants of
 * bones that a constraint moved are updated again.
 */
function updateSteps(bones: readonly Bone[], constraints: readonly Constraint[]): (Bone | Constraint)[] {
  const steps: (Bone | Constraint)[] = [];
  const standing = new Set<Bone>();
  const stand = (bone: Bone): void => {
    if (standing.has(bone)) return;
    if (bone.parent) stand(bone.parent);
    standing.add(bone);
    steps.push(bone);
  };
  for (const constraint of [...constraints].sort((a, b) => a.data.order - b.data.order)) {
    constraint.needs.forEach(stand);
    steps.push(constraint);
    const moved = new Set(constraint.moves);
    for (const bone of bones) {
      if (moved.has(bone)) continue;
      for (let above = bone.parent; above; above = above.parent) if (moved.has(above)) standing.delete(bone);
    }
  }
  bones.forEach(stand);
  return steps;
}
