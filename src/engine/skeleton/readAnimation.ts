import type { Attachment, SkeletonAnimation, SkeletonData } from './data';
import type { AnimationJson, DrawOrderKeyJson, EventJson, KeyframeJson, KeyframeTimingJson } from './format';
import type { Rig } from './Rig';
import { readColor } from './readAttachment';
import { Slot } from './Slot';
import {
  AttachmentTimeline,
  type Curve,
  channels,
  DeformTimeline,
  DrawOrderTimeline,
  NumbersTimeline,
  type PropertyChannel,
  slotColorChannel,
  type Timeline,
} from './timelines';

type Source = Omit<SkeletonData, 'animations' | 'order'> & {
  readonly deformable: (skin: string, slot: number, name: string) => Attachment | undefined;
  readonly events: Readonly<Record<string, EventJson>>;
};

type Keys<T> = readonly (T & KeyframeTimingJson)[];

/** Parses an animation. Skips keyframes for missing bones, slots or constraints with a warning. */
export function readAnimation(
  name: string,
  json: AnimationJson,
  source: Source,
  warn: (text: string) => void,
): SkeletonAnimation {
  const timelines: Timeline[] = [];
  const indexIn = (list: readonly { name: string }[], wanted: string): number => {
    const index = list.findIndex((one) => one.name === wanted);
    if (index < 0) warn(`animation ${name} moves ${wanted}, which does not exist`);
    return index;
  };
  const numbers = <T>(
    channel: PropertyChannel<T> | undefined,
    kind: string,
    target: (rig: Rig) => T | null | undefined,
    keys: Keys<KeyframeJson>,
    owner = {},
  ): void => {
    if (!channel) warn(`animation ${name} has keys of an unknown type: ${kind}`);
    else if (keys.length > 0) {
      const values = keys.flatMap((key) => channel.fields.map(([field, missing]) => Number(key[field] ?? missing)));
      timelines.push(
        new NumbersTimeline(channel, target, timesOf(keys), new Float32Array(values), curves(keys), owner),
      );
    }
  };

  for (const [boneName, kinds] of Object.entries(json.bones ?? {})) {
    const bone = indexIn(source.bones, boneName);
    if (bone < 0) continue;
    for (const [kind, keys] of Object.entries(kinds)) {
      numbers(channels.bone[kind], kind, (rig) => rig.bones[bone], keys, { bone });
    }
  }
  for (const [slotName, kinds] of Object.entries(json.slots ?? {})) {
    const slot = indexIn(source.slots, slotName);
    if (slot < 0) continue;
    for (const [kind, keys] of Object.entries(kinds)) {
      if (kind === 'attachment') {
        const names = keys.map((key) => (typeof key.name === 'string' ? key.name : null));
        if (keys.length > 0) timelines.push(new AttachmentTimeline(slot, timesOf(keys), names));
      } else if (kind === 'color') {
        const colored = keys.map((key) => {
          const [red, green, blue, alpha] = readColor(key.color);
          return { ...key, red, green, blue, alpha };
        });
        numbers(slotColorChannel, kind, (rig) => rig.slots[slot], colored, { slot });
      } else warn(`animation ${name} has keys of an unknown type: ${kind}`);
    }
  }
  for (const [target, keys] of Object.entries(json.ik ?? {})) {
    const index = indexIn(source.ik, target);
    if (index >= 0) numbers(channels.ik, 'ik', (rig) => rig.ik[index], keys);
  }
  for (const [target, keys] of Object.entries(json.transform ?? {})) {
    const index = indexIn(source.transforms, target);
    if (index >= 0) numbers(channels.transform, 'transform', (rig) => rig.transforms[index], keys);
  }
  for (const [target, kinds] of Object.entries(json.path ?? json.paths ?? {})) {
    const index = indexIn(source.paths, target);
    if (index < 0) continue;
    for (const [kind, keys] of Object.entries(kinds)) {
      numbers(channels.path[kind], kind, (rig) => rig.paths[index], keys);
    }
  }
  for (const [skin, slots] of Object.entries(json.deform ?? {})) {
    for (const [slotName, attachments] of Object.entries(slots)) {
      const slot = indexIn(source.slots, slotName);
      for (const [attachmentName, keys] of Object.entries(attachments)) {
        const attachment = slot < 0 ? undefined : source.deformable(skin, slot, attachmentName);
        const length = attachment && attachment.kind !== 'mark' ? Slot.deformLength(attachment.points) : 0;
        if (!attachment || !length || !keys.length) continue;
        const offsets = keys.map(({ offset = 0, vertices = [] }) => {
          const all = new Float32Array(length);
          all.set(vertices.slice(0, Math.max(0, length - offset)), Math.min(offset, length));
          return all;
        });
        const shape = attachment.kind === 'drawn' ? attachment.shape : attachment;
        timelines.push(new DeformTimeline(slot, shape, timesOf(keys), offsets, curves(keys)));
      }
    }
  }
  const order = json.drawOrder ?? json.draworder ?? [];
  const labels = (json.events ?? []).map((key) => {
    const rest = source.events[key.name] ?? {};
    return {
      time: key.time ?? 0,
      name: key.name,
      int: key.int ?? rest.int ?? 0,
      float: key.float ?? rest.float ?? 0,
      string: key.string ?? rest.string ?? '',
      audio: rest.audio ?? '',
      volume: key.volume ?? rest.volume ?? 1,
      balance: key.balance ?? rest.balance ?? 0,
    };
  });
  return {
    name,
    duration: lastTime(json),
    timelines,
    drawOrder:
      order.length > 0 ? new DrawOrderTimeline(timesOf(order), order.map(readDrawOrder(source, indexIn))) : null,
    labels: labels.sort((a, b) => a.time - b.time),
  };
}

function timesOf(keys: Keys<object>): Float32Array {
  return new Float32Array(keys.map((key) => key.time ?? 0));
}

/** Returns the time of an animation's last keyframe in seconds. Also searches nested objects of the JSON. */
function lastTime(json: object): number {
  let last = 0;
  for (const value of Object.values(json)) {
    if (Array.isArray(value)) for (const key of value) last = Math.max(last, Number(key?.time) || 0);
    else if (value && typeof value === 'object') last = Math.max(last, lastTime(value));
  }
  return last;
}

/** Parses a keyframe that moves some slots in the draw order. The remaining slots keep their order. */
const readDrawOrder =
  (source: Source, indexIn: (list: readonly { name: string }[], name: string) => number) =>
  ({ offsets }: DrawOrderKeyJson): Uint16Array | null => {
    if (!offsets) return null;
    const count = source.slots.length;
    const places = new Array<number>(count).fill(-1);
    const moved = new Set<number>();
    for (const { slot, offset } of offsets) {
      const index = indexIn(source.slots, slot);
      const place = index + offset;
      if (index < 0 || !(place >= 0 && place < count) || places[place] !== -1 || moved.has(index)) continue;
      places[place] = index;
      moved.add(index);
    }
    const others = source.slots.map((_, index) => index).filter((index) => !moved.has(index));
    return new Uint16Array(places.map((index) => (index < 0 ? others.shift()! : index)));
  };

const STEPS = 24;
const curveCache = new Map<string, Float32Array>();

function curves(keys: Keys<object>): Curve[] {
  return keys.map(({ curve, c2 = 0, c3 = 1, c4 = 1 }) => {
    if (curve === undefined) return 'linear';
    if (curve === 'stepped') return 'stepped';
    const [x1 = 0, y1 = 0, x2 = 1, y2 = 1] = Array.isArray(curve) ? curve : [curve, c2, c3, c4];
    return bezier(x1, y1, x2, y2);
  });
}

/** Samples a Bézier curve from (0, 0) to (1, 1): its y values at equal steps of x. */
function bezier(x1: number, y1: number, x2: number, y2: number): Float32Array {
  const id = `${x1} ${y1} ${x2} ${y2}`;
  const old = curveCache.get(id);
  if (old) return old;
  const point = (t: number, p1: number, p2: number): number => {
    const u = 1 - t;
    return 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t;
  };
  const heights = new Float32Array(STEPS + 1);
  for (let step = 1; step <= STEPS; step++) {
    let [low, high] = [0, 1];
    for (let i = 0; i < 20; i++) {
      const middle = (low + high) / 2;
      if (point(middle, x1, x2) < step / STEPS) low = middle;
      else high = middle;
    }
    heights[step] = point(high, y1, y2);
  }
  curveCache.set(id, heights);
  return heights;
}
