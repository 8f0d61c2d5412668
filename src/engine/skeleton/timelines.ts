import type { Bone } from './Bone';
import type { IkConstraint } from './ik';
import type { PathConstraint } from './path';
import type { Rig } from './Rig';
import type { Slot } from './Slot';
import type { TransformConstraint } from './transform';

/** Interpolation between a key and the next one: linear, none, or a curve sampled at equal steps. */
export type Curve = 'linear' | 'stepped' | Float32Array;

/** Keyframes of one animated property, such as the rotation of a bone. */
export interface Timeline {
  /** Index of the animated bone. Timelines of slots set `slot` instead, those of constraints neither. */
  readonly bone?: number;
  readonly slot?: number;
  /** Applies the values at `time`, in seconds from the animation's start. Before the first keyframe: initial values. */
  apply(rig: Rig, time: number): void;
}

/** Index of the last key at or before a time, or -1. */
function keyAt(times: Float32Array, time: number): number {
  let [low, high] = [0, times.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (times[middle]! <= time) low = middle + 1;
    else high = middle;
  }
  return low - 1;
}

function progress(curve: Curve, times: Float32Array, key: number, time: number): number {
  if (curve === 'stepped' || key + 1 >= times.length) return 0;
  const way = (time - times[key]!) / (times[key + 1]! - times[key]!);
  if (curve === 'linear') return way;
  const place = way * (curve.length - 1);
  const step = Math.min(Math.floor(place), curve.length - 2);
  return curve[step]! + (curve[step + 1]! - curve[step]!) * (place - step);
}

/** Animated property of a bone, slot or constraint, such as a bone's position with the values x and y. */
export interface PropertyChannel<T> {
  /** Names of the numbers in a keyframe, each with its default value. */
  readonly fields: readonly (readonly [name: string, missing: number | boolean])[];
  readonly put: (target: T, values: Float32Array) => void;
  readonly rest: (target: T) => void;
  /** Whether the values are angles in degrees, which turn the shorter way to the next keyframe. */
  readonly angle?: true;
  /** Index in `fields` from which values aren't interpolated, but stay the same until the next keyframe. */
  readonly heldFrom?: number;
}

const bone: Record<string, PropertyChannel<Bone>> = {
  rotate: {
    fields: [['angle', 0]],
    angle: true,
    put: (b, [angle]) => {
      b.rotation = b.data.rotation + angle!;
    },
    rest: (b) => {
      b.rotation = b.data.rotation;
    },
  },
  translate: {
    fields: [
      ['x', 0],
      ['y', 0],
    ],
    put: (b, [x, y]) => {
      b.x = b.data.x + x!;
      b.y = b.data.y + y!;
    },
    rest: (b) => {
      b.x = b.data.x;
      b.y = b.data.y;
    },
  },
  scale: {
    fields: [
      ['x', 1],
      ['y', 1],
    ],
    put: (b, [x, y]) => {
      b.scaleX = b.data.scaleX * x!;
      b.scaleY = b.data.scaleY * y!;
    },
    rest: (b) => {
      b.scaleX = b.data.scaleX;
      b.scaleY = b.data.scaleY;
    },
  },
  shear: {
    fields: [
      ['x', 0],
      ['y', 0],
    ],
    put: (b, [x, y]) => {
      b.shearX = b.data.shearX + x!;
      b.shearY = b.data.shearY + y!;
    },
    rest: (b) => {
      b.shearX = b.data.shearX;
      b.shearY = b.data.shearY;
    },
  },
};

/** Colour of a slot. `readAnimation` splits the colour text of a key into these four numbers. */
export const slotColorChannel: PropertyChannel<Slot> = {
  fields: [
    ['red', 1],
    ['green', 1],
    ['blue', 1],
    ['alpha', 1],
  ],
  put: (slot, [red, green, blue, alpha]) => {
    slot.red = red!;
    slot.green = green!;
    slot.blue = blue!;
    slot.alpha = alpha!;
  },
  rest: (slot) => {
    [slot.red, slot.green, slot.blue, slot.alpha] = slot.data.color;
  },
};

const ik: PropertyChannel<IkConstraint> = {
  fields: [
    ['mix', 1],
    ['softness', 0],
    ['bendPositive', true],
    ['compress', false],
    ['stretch', false],
  ],
  heldFrom: 2,
  put: (one, [mix, softness, bendPositive, compress, stretch]) => {
    one.mix = mix!;
    one.softness = softness!;
    one.bend = bendPositive ? 1 : -1;
    one.compress = compress !== 0;
    one.stretch = stretch !== 0;
  },
  rest: (one) => one.rest(),
};

const transform: PropertyChannel<TransformConstraint> = {
  fields: [
    ['rotateMix', 1],
    ['translateMix', 1],
    ['scaleMix', 1],
    ['shearMix', 1],
  ],
  put: (one, [rotateMix, translateMix, scaleMix, shearMix]) => {
    one.rotateMix = rotateMix!;
    one.translateMix = translateMix!;
    one.scaleMix = scaleMix!;
    one.shearMix = shearMix!;
  },
  rest: (one) => one.rest(),
};

const path: Record<string, PropertyChannel<PathConstraint>> = {
  position: {
    fields: [['position', 0]],
    put: (one, [position]) => {
      one.position = position!;
    },
    rest: (one) => {
      one.position = one.data.position;
    },
  },
  spacing: {
    fields: [['spacing', 0]],
    put: (one, [spacing]) => {
      one.spacing = spacing!;
    },
    rest: (one) => {
      one.spacing = one.data.spacing;
    },
  },
  mix: {
    fields: [
      ['rotateMix', 1],
      ['translateMix', 1],
    ],
    put: (one, [rotateMix, translateMix]) => {
      one.rotateMix = rotateMix!;
      one.translateMix = translateMix!;
    },
    rest: (one) => {
      one.rotateMix = one.data.rotateMix;
      one.translateMix = one.data.translateMix;
    },
  },
};

export const channels = { bone, ik, transform, path };

const mixed = new Float32Array(8);

/** Animates a property with numeric values, such as the position of a bone. */
export class NumbersTimeline<T> implements Timeline {
  readonly bone?: number;
  readonly slot?: number;

  constructor(
    private readonly channel: PropertyChannel<T>,
    private readonly target: (rig: Rig) => T | null | undefined,
    private readonly times: Float32Array,
    /** Animated values of all keyframes, one keyframe after the other. */
    private readonly values: Float32Array,
    private readonly curves: readonly Curve[],
    owner: { bone?: number; slot?: number } = {},
  ) {
    this.bone = owner.bone;
    this.slot = owner.slot;
  }

  apply(rig: Rig, time: number): void {
    const target = this.target(rig);
    if (!target) return;
    const { channel, times, values } = this;
    const key = keyAt(times, time);
    if (key < 0) {
      channel.rest(target);
      return;
    }
    const size = channel.fields.length;
    const at = key * size;
    const way = progress(this.curves[key]!, times, key, time);
    const heldFrom = channel.heldFrom ?? size;
    for (let i = 0; i < size; i++) {
      const from = values[at + i]!;
      if (way === 0 || i >= heldFrom) mixed[i] = from;
      else {
        let change = values[at + size + i]! - from;
        if (channel.angle) change -= Math.round(change / 360) * 360;
        mixed[i] = from + change * way;
      }
    }
    channel.put(target, mixed);
  }
}

/** Changes the attachment that a slot shows. */
export class AttachmentTimeline implements Timeline {
  constructor(
    readonly slot: number,
    private readonly times: Float32Array,
    private readonly names: readonly (string | null)[],
  ) {}

  apply(rig: Rig, time: number): void {
    const slot = rig.slots[this.slot];
    const key = keyAt(this.times, time);
    slot?.show(key < 0 ? slot.data.attachment : this.names[key]!);
  }
}

/** Animates the vertices of a slot's attachment. Does nothing while the slot shows an attachment of another shape. */
export class DeformTimeline implements Timeline {
  constructor(
    readonly slot: number,
    private readonly shape: object,
    private readonly times: Float32Array,
    private readonly offsets: readonly Float32Array[],
    private readonly curves: readonly Curve[],
  ) {}

  apply(rig: Rig, time: number): void {
    const slot = rig.slots[this.slot];
    const attachment = slot?.attachment;
    const shown = attachment?.kind === 'drawn' ? attachment.shape : attachment;
    if (!slot || shown !== this.shape) return;
    const key = keyAt(this.times, time);
    slot.deformed = key < 0 ? null : this.shape;
    if (key < 0) return;
    const from = this.offsets[key]!;
    const way = progress(this.curves[key]!, this.times, key, time);
    if (way === 0) {
      slot.deform = from;
      return;
    }
    const to = this.offsets[key + 1]!;
    // Write interpolated offsets to the slot's own array: all figures share the arrays of the keyframes.
    if (slot.ownDeform.length !== from.length) slot.ownDeform = new Float32Array(from.length);
    const own = slot.ownDeform;
    for (let i = 0; i < from.length; i++) own[i] = from[i]! + (to[i]! - from[i]!) * way;
    slot.deform = own;
  }
}

/** Keyframes of the draw order: slot indices from back to front, or null for the order in the skeleton file. */
export class DrawOrderTimeline {
  constructor(
    private readonly times: Float32Array,
    private readonly orders: readonly (Uint16Array | null)[],
  ) {}

  at(time: number): Uint16Array | null {
    const key = keyAt(this.times, time);
    return key < 0 ? null : this.orders[key]!;
  }
}
