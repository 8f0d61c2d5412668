import type { AtlasRegion } from './atlas';
import type { Inherit } from './format';
import type { DrawOrderTimeline, Timeline } from './timelines';

/** Parsed skeleton file. Never changed, since all nodes that show the file share it. */
export interface SkeletonData {
  readonly bones: readonly BoneData[];
  readonly slots: readonly SlotData[];
  readonly ik: readonly IkConstraintData[];
  readonly transforms: readonly TransformConstraintData[];
  readonly paths: readonly PathConstraintData[];
  /** Attachments by slot index, then by name. */
  readonly attachments: readonly (ReadonlyMap<string, Attachment> | undefined)[];
  readonly animations: readonly SkeletonAnimation[];
  /** Draw weight by slot name: lower is further back. */
  readonly order: ReadonlyMap<string, number> | null;
}

export interface BoneData {
  readonly name: string;
  /** Index of the parent bone, which comes earlier in the list. -1 for a bone without a parent. */
  readonly parent: number;
  readonly length: number;
  readonly inherit: Inherit;
  readonly x: number;
  readonly y: number;
  readonly rotation: number;
  readonly scaleX: number;
  readonly scaleY: number;
  readonly shearX: number;
  readonly shearY: number;
}

export type Rgba = readonly [red: number, green: number, blue: number, alpha: number];
/** Blend mode of a slot, as PixiJS names it. */
export type Blend = 'inherit' | 'add' | 'multiply' | 'screen';

export interface SlotData {
  readonly name: string;
  readonly bone: number;
  readonly color: Rgba;
  readonly attachment: string | null;
  readonly blend: Blend;
}

interface ConstraintData {
  readonly name: string;
  readonly order: number;
  readonly bones: readonly number[];
  /** Index of the target bone. For path constraints: index of the slot that shows the path. */
  readonly target: number;
}

export interface IkConstraintData extends ConstraintData {
  readonly mix: number;
  readonly softness: number;
  readonly bend: 1 | -1;
  readonly compress: boolean;
  readonly stretch: boolean;
  readonly uniform: boolean;
}

export interface TransformConstraintData extends ConstraintData {
  readonly local: boolean;
  readonly relative: boolean;
  readonly rotation: number;
  readonly x: number;
  readonly y: number;
  readonly scaleX: number;
  readonly scaleY: number;
  readonly shearY: number;
  readonly rotateMix: number;
  readonly translateMix: number;
  readonly scaleMix: number;
  readonly shearMix: number;
}

export interface PathConstraintData extends ConstraintData {
  readonly percentPosition: boolean;
  readonly spacingMode: 'length' | 'fixed' | 'percent';
  readonly rotateMode: 'tangent' | 'chain' | 'chainScale';
  readonly rotation: number;
  readonly position: number;
  readonly spacing: number;
  readonly rotateMix: number;
  readonly translateMix: number;
}

/** Vertices of an attachment. They follow the slot's bone or, if weighted, several bones. */
export interface AttachmentPoints {
  readonly count: number;
  /** x, y for each vertex. If weighted: x, y, weight for each bone of each vertex. */
  readonly values: Float32Array;
  /** Number of bones, then their indices, for each vertex. Null if the vertices aren't weighted. */
  readonly bones: Uint16Array | null;
}

export interface DrawnAttachment {
  readonly name: string;
  readonly color: Rgba;
  readonly region: AtlasRegion;
  readonly uvs: Float32Array;
  readonly triangles: Uint16Array;
  readonly points: AttachmentPoints;
  /** Identifies the shape that deform keys animate. Linked meshes usually share the shape of their source mesh. */
  readonly shape: object;
}

/** Picture, mesh, clipping polygon, path or marker that a slot of a skeleton can hold. */
export type Attachment =
  | ({ readonly kind: 'drawn' } & DrawnAttachment)
  | { readonly kind: 'clipping'; readonly name: string; readonly points: AttachmentPoints; readonly end: number }
  | {
      readonly kind: 'path';
      readonly name: string;
      readonly points: AttachmentPoints;
      readonly closed: boolean;
    }
  /** Bounding boxes and points, which aren't drawn. */
  | { readonly kind: 'mark'; readonly name: string };

export interface SkeletonAnimation {
  readonly name: string;
  /** Length in seconds. */
  readonly duration: number;
  readonly timelines: readonly Timeline[];
  readonly drawOrder: DrawOrderTimeline | null;
  readonly labels: readonly AnimationLabel[];
}

/** Named event at a fixed time of an animation, optionally with a sound. `Skeleton` raises it as 'label'. */
export interface AnimationLabel {
  /** Seconds from the start of the animation. */
  readonly time: number;
  readonly name: string;
  readonly int: number;
  readonly float: number;
  readonly string: string;
  readonly audio: string;
  readonly volume: number;
  readonly balance: number;
}
