/** Parts of the parent bone's transform that a bone inherits. */
export type Inherit = 'normal' | 'onlyTranslation' | 'noRotationOrReflection' | 'noScale' | 'noScaleOrReflection';
/** Blend mode of a slot, as skeleton files name it. */
export type BlendName = 'normal' | 'additive' | 'multiply' | 'screen';

/** JSON format of a skeleton, as `readSkeleton` parses it. Omitted values are 0 or the default. */
export interface SkeletonJson {
  skeleton?: { spine?: string; width?: number; height?: number };
  bones?: BoneJson[];
  slots?: SlotJson[];
  ik?: IkConstraintJson[];
  transform?: TransformConstraintJson[];
  path?: PathConstraintJson[];
  /** List of skins. In older files: attachments by skin name. */
  skins?: SkinJson[] | Record<string, AttachmentsJson>;
  events?: Record<string, EventJson>;
  animations?: Record<string, AnimationJson>;
}

export interface BoneJson {
  name: string;
  parent?: string;
  length?: number;
  transform?: Inherit;
  x?: number;
  y?: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
  shearX?: number;
  shearY?: number;
}

export interface SlotJson {
  name: string;
  bone: string;
  /** Hexadecimal colour with opacity: RRGGBBAA */
  color?: string;
  attachment?: string;
  blend?: BlendName;
}

interface ConstraintJson {
  name: string;
  order?: number;
  bones: string[];
  target: string;
}

export interface IkConstraintJson extends ConstraintJson {
  mix?: number;
  softness?: number;
  bendPositive?: boolean;
  compress?: boolean;
  stretch?: boolean;
  uniform?: boolean;
}

export interface TransformConstraintJson extends ConstraintJson {
  local?: boolean;
  relative?: boolean;
  rotation?: number;
  x?: number;
  y?: number;
  scaleX?: number;
  scaleY?: number;
  shearY?: number;
  rotateMix?: number;
  translateMix?: number;
  scaleMix?: number;
  shearMix?: number;
}

export interface PathConstraintJson extends ConstraintJson {
  positionMode?: 'fixed' | 'percent';
  spacingMode?: 'length' | 'fixed' | 'percent';
  rotateMode?: 'tangent' | 'chain' | 'chainScale';
  rotation?: number;
  position?: number;
  spacing?: number;
  rotateMix?: number;
  translateMix?: number;
}

export interface SkinJson {
  name: string;
  attachments?: AttachmentsJson;
}

/** Attachments by slot name, then by attachment name. */
export type AttachmentsJson = Record<string, Record<string, AttachmentJson>>;

export interface AttachmentJson {
  type?: 'region' | 'mesh' | 'linkedmesh' | 'clipping' | 'boundingbox' | 'point' | 'path';
  /** Name of the atlas region, if it differs from the attachment's name. */
  path?: string;
  name?: string;
  color?: string;
  x?: number;
  y?: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
  width?: number;
  height?: number;
  uvs?: number[];
  triangles?: number[];
  /** x, y for each vertex. If weighted: number of bones, then bone index, x, y, weight for each bone. */
  vertices?: number[];
  vertexCount?: number;
  hull?: number;
  /** Name of the mesh that provides the shape of a linked mesh. */
  parent?: string;
  skin?: string;
  deform?: boolean;
  /** Name of the last slot that a clipping attachment clips. */
  end?: string;
  closed?: boolean;
  constantSpeed?: boolean;
  lengths?: number[];
}

/** Event that animations refer to by name, with default values. Parsed animations call it a label. */
export interface EventJson {
  int?: number;
  float?: number;
  string?: string;
  audio?: string;
  volume?: number;
  balance?: number;
}

/**
 * Time and interpolation of a keyframe. The Bézier control points x1, y1, x2, y2 are in `curve`, `c2`, `c3` and `c4`,
 * or all in `curve` in older files.
 */
export interface KeyframeTimingJson {
  time?: number;
  curve?: 'stepped' | number | number[];
  c2?: number;
  c3?: number;
  c4?: number;
}

/** Keyframe of a bone, slot or constraint, with the animated values by name. */
export type KeyframeJson = KeyframeTimingJson & Record<string, unknown>;

export interface AnimationJson {
  slots?: Record<string, Record<string, KeyframeJson[]>>;
  bones?: Record<string, Record<string, KeyframeJson[]>>;
  ik?: Record<string, KeyframeJson[]>;
  transform?: Record<string, KeyframeJson[]>;
  path?: Record<string, Record<string, KeyframeJson[]>>;
  paths?: Record<string, Record<string, KeyframeJson[]>>;
  /** Keyframes of mesh deformations by skin name, slot name and attachment name. */
  deform?: Record<
    string,
    Record<string, Record<string, (KeyframeTimingJson & { offset?: number; vertices?: number[] })[]>>
  >;
  drawOrder?: DrawOrderKeyJson[];
  draworder?: DrawOrderKeyJson[];
  events?: (EventJson & { time?: number; name: string })[];
}

export interface DrawOrderKeyJson {
  time?: number;
  offsets?: { slot: string; offset: number }[];
}

/** JSON part of a skeleton file, after the atlas text. */
export interface SkeletonFileJson {
  /** File names of the atlas pictures, next to the skeleton file. */
  tex: string[];
  /** Draw weight by slot name: lower is further back. */
  order?: Record<string, number> | null;
  json: SkeletonJson | string;
}
