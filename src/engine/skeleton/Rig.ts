import type { Bone } from './Bone';
import type { SkeletonData } from './data';
import { IkConstraint } from './ik';
import { PathConstraint } from './path';
import type { Slot } from './Slot';
import { TransformConstraint } from './transform';

/** Moves bones after the animation was applied, for example so that a hand reaches its target. */
export interface Constraint {
  readonly data: { readonly order: number };
  /** Bones whose world transforms must be computed before `update`. */
  readonly needs: readonly Bone[];
  /** Bones that the constraint moves. Their descendants are updated again afterwards. */
  readonly moves: readonly Bone[];
  update(): void;
}

/** Bones, slots and constraints of a skeleton file. A `Pose` has a rig for the body and for each worn part. */
export interface Rig {
  readonly data: SkeletonData;
  readonly bones: readonly Bone[];
  readonly slots: readonly Slot[];
  readonly ik: readonly (IkConstraint | null)[];
  readonly transforms: readonly (TransformConstraint | null)[];
  readonly paths: readonly (PathConstraint | null)[];
}

type Keeps = (name: string, kind: 'ik' | 'transforms' | 'paths') => boolean;

/** Creates a skeleton's constraints. Those that `keeps` rejects are null, so that indices still match the file. */
export function makeConstraints(
  data: SkeletonData,
  bones: readonly Bone[],
  slots: readonly Slot[],
  keeps: Keeps = () => true,
): Pick<Rig, 'ik' | 'transforms' | 'paths'> {
  return {
    ik: data.ik.map((one) => (keeps(one.name, 'ik') ? new IkConstraint(one, bones) : null)),
    transforms: data.transforms.map((one) =>
      keeps(one.name, 'transforms') ? new TransformConstraint(one, bones) : null,
    ),
    paths: data.paths.map((one) => (keeps(one.name, 'paths') ? new PathConstraint(one, bones, slots) : null)),
  };
}

export const constraintsOf = (rig: Rig): Constraint[] =>
  [...rig.ik, ...rig.transforms, ...rig.paths].filter((one) => one !== null);
