import type { AnimationJson, NumberKeyJson } from '#engine/skeleton/format';

type Kind = 'rotate' | 'translate' | 'scale' | 'shear';
type Values = Readonly<Record<string, number>>;

/** Starts and ends softly. */
export const soft = { curve: 0.37, c2: 0, c3: 0.63, c4: 1 };
/** Starts fast and settles. */
export const settle = { curve: 0.16, c2: 0.8, c3: 0.4, c4: 1 };

/** Keys at given seconds. */
export const keys = (
  steps: readonly (readonly [time: number, values: Values])[],
  ease: object = soft,
): NumberKeyJson[] => steps.map(([time, values]) => ({ time, ...values, ...ease }));

/** A swing to and fro around rest, `rounds` times in `length` seconds; `late` is a share of one round. */
export function swing(length: number, rounds: number, values: Values, late = 0): NumberKeyJson[] {
  const count = rounds * 12;
  return Array.from({ length: count + 1 }, (_, i) => {
    const height = Math.sin((i / 12 - late) * 2 * Math.PI);
    const scaled = Object.entries(values).map(([name, value]) => [name, value * height] as const);
    return { time: (i * length) / count, ...Object.fromEntries(scaled) };
  });
}

/** The same around 1, for sizes. */
export const pulse = (length: number, rounds: number, values: Values, late = 0): NumberKeyJson[] =>
  swing(length, rounds, values, late).map(({ time, ...key }) => ({
    time,
    ...Object.fromEntries(Object.entries(key).map(([name, value]) => [name, 1 + Number(value)])),
  }));

/** Collects what moves in one animation. */
export class Motion {
  readonly json: AnimationJson & {
    bones: NonNullable<AnimationJson['bones']>;
    slots: NonNullable<AnimationJson['slots']>;
  } = { bones: {}, slots: {} };

  bone(name: string, kind: Kind, list: NumberKeyJson[]): this {
    (this.json.bones[name] ??= {})[kind] = list;
    return this;
  }

  color(slot: string, steps: readonly (readonly [time: number, color: string])[], ease: object = soft): this {
    (this.json.slots[slot] ??= {}).color = steps.map(([time, color]) => ({ time, color, ...ease }));
    return this;
  }

  show(slot: string, steps: readonly (readonly [time: number, name: string | null])[]): this {
    (this.json.slots[slot] ??= {}).attachment = steps.map(([time, name]) => ({ time, name }));
    return this;
  }
}
