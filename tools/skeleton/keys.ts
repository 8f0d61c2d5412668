import type { AnimationJson, KeyframeJson } from '#engine/skeleton/format';

type Kind = 'rotate' | 'translate' | 'scale' | 'shear';
type Values = Readonly<Record<string, number>>;

/** Easing that starts and ends slowly. */
export const easeInOut = { curve: 0.37, c2: 0, c3: 0.63, c4: 1 };
/** Easing for keyframes (ease-out): the movement starts fast and slows down. */
export const settle = { curve: 0.16, c2: 0.8, c3: 0.4, c4: 1 };

/** Creates the keyframes of an animation, each from a time in seconds and the values at that time. */
export const keys = (
  steps: readonly (readonly [time: number, values: Values])[],
  ease: object = easeInOut,
): KeyframeJson[] => steps.map(([time, values]) => ({ time, ...values, ...ease }));

/** Creates keyframes that swing `rounds` times around 0 in `length` seconds. `late` is a delay in rounds. */
export function swing(length: number, rounds: number, values: Values, late = 0): KeyframeJson[] {
  const count = rounds * 12;
  return Array.from({ length: count + 1 }, (_, i) => {
    const height = Math.sin((i / 12 - late) * 2 * Math.PI);
    const scaled = Object.entries(values).map(([name, value]) => [name, value * height] as const);
    return { time: (i * length) / count, ...Object.fromEntries(scaled) };
  });
}

/** Like `swing`, but the values swing around 1. Used for scales. */
export const pulse = (length: number, rounds: number, values: Values, late = 0): KeyframeJson[] =>
  swing(length, rounds, values, late).map(({ time, ...key }) => ({
    time,
    ...Object.fromEntries(Object.entries(key).map(([name, value]) => [name, 1 + Number(value)])),
  }));

/** Collects the keyframes of one animation. */
export class AnimationBuilder {
  readonly json: AnimationJson & {
    bones: NonNullable<AnimationJson['bones']>;
    slots: NonNullable<AnimationJson['slots']>;
  } = { bones: {}, slots: {} };

  bone(name: string, kind: Kind, list: KeyframeJson[]): this {
    (this.json.bones[name] ??= {})[kind] = list;
    return this;
  }

  color(slot: string, steps: readonly (readonly [time: number, color: string])[], ease: object = easeInOut): this {
    (this.json.slots[slot] ??= {}).color = steps.map(([time, color]) => ({ time, color, ...ease }));
    return this;
  }

  show(slot: string, steps: readonly (readonly [time: number, name: string | null])[]): this {
    (this.json.slots[slot] ??= {}).attachment = steps.map(([time, name]) => ({ time, name }));
    return this;
  }
}
