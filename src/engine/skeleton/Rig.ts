import type { Bone } from './Bone';
import type { SkeletonData } from './data';
import { IkConstraint } from './ik';
import { PathConstraint } from './path';
import type { Slot } from './Slot';
import { TransformConstraint } from './transform';

/** Moves bones after the animation has. */
export interface Constraint {
  readonly data: { readonly order: number };
  /** Bones that must stand before it runs. */
  readonly needs: readonly Bone[];
  /** Bones that it moves; what hangs on them is placed anew. */
  readonly moves: readonly Bone[];
  update(): void;
}

/**
 * The living side of one skeleton file: its bones, slots and constraints by their number in the file. The rig of a
 * worn part has the body's own bones and slots wherever both know the same name.
 */
export interface Rig {
  readonly data: SkeletonData;
  readonly bones: readonly Bone[];
  readonly slots: readonly Slot[];
  readonly ik: readonly (IkConstraint | null)[];
  readonly transforms: readonly (TransformConstraint | null)[];
  readonly paths: readonly (PathConstraint | null)[];
}

type Keeps = (name: string, kind: 'ik' | 'transforms' | 'paths') => boolean;

/** The constraints of a file over its living bones; those that the test leaves out stay empty. */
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
