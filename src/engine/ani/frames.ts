import { ease } from '../ease';

export type EaseName = keyof typeof ease;

const NUMBERS = { x: 0, y: 0, scaleX: 1, scaleY: 1, rotation: 0, alpha: 1 } as const;

/** Position, scale, rotation and opacity of an animation layer at one moment. */
export type AniValues = { -readonly [K in keyof typeof NUMBERS]: number };

/** Keyframe of a layer at frame `f`. Omitted properties aren't affected. */
export interface AniKey extends Readonly<Partial<AniValues>> {
  readonly f: number;
  readonly picture?: string;
  /** Easing until the next keyframe. "hold" keeps the value until then. */
  readonly ease?: EaseName | 'hold';
}

export interface AniLayer {
  readonly picture?: string;
  /** Index of the layer that this layer is attached to and moves with. */
  readonly parent?: number;
  /** Name of a node in the scene that the layer moves instead of a picture. */
  readonly node?: string;
  /** Anchor: point of the picture that is placed at `x` and `y`, from 0 (left or top) to 1 (right or bottom). */
  readonly anchorX?: number;
  readonly anchorY?: number;
  readonly keys: readonly AniKey[];
}

export interface AniFile {
  /** Milliseconds per frame. */
  readonly interval?: number;
  readonly frames: number;
  /** Frame numbers by label. `Animation` raises a 'label' event when it passes such a frame. */
  readonly labels?: Readonly<Record<string, number>>;
  /** Frame ranges that can be played separately, by name: first and last frame. */
  readonly actions?: Readonly<Record<string, readonly [number, number]>>;
  readonly layers: readonly AniLayer[];
}

/** Creates animation data that shows one picture per frame. */
export const aniFromPictures = (pictures: readonly string[]): AniFile => ({
  frames: pictures.length,
  layers: [{ keys: pictures.map((picture, f) => ({ f, picture })) }],
});

type Track = readonly [name: keyof AniValues, keys: readonly AniKey[]];

const known = new WeakMap<readonly AniKey[], readonly Track[]>();

/** Keyframes of each animated property. Cached, since every frame needs them. */
function tracksOf(keys: readonly AniKey[]): readonly Track[] {
  let tracks = known.get(keys);
  if (!tracks) {
    const names = Object.keys(NUMBERS) as (keyof AniValues)[];
    tracks = names
      .map((name) => [name, keys.filter((key) => key[name] !== undefined)] as const)
      .filter(([, own]) => own.length > 0);
    known.set(keys, tracks);
  }
  return tracks;
}

/** Interpolates a layer's values between its keyframes. `time` is counted in frames. */
export function valuesAt(keys: readonly AniKey[], time: number): AniValues {
  const values: AniValues = { ...NUMBERS };
  for (const [name, own] of tracksOf(keys)) {
    const next = own.findIndex((key) => key.f > time);
    const from = next < 0 ? own.at(-1)! : (own[next - 1] ?? own[0]!);
    const to = next > 0 ? own[next]! : from;
    const share =
      to === from || from.ease === 'hold' ? 0 : ease[from.ease ?? 'linear']((time - from.f) / (to.f - from.f));
    values[name] = from[name]! + (to[name]! - from[name]!) * share;
  }
  return values;
}

/** Path of the picture that a layer shows at a time, counted in frames; "" if there is none. */
export function pictureAt({ picture, keys }: AniLayer, time: number): string {
  return keys.findLast((key) => key.f <= time && key.picture !== undefined)?.picture ?? picture ?? '';
}

export function picturesOf({ layers }: Pick<AniFile, 'layers'>): string[] {
  const all = layers.flatMap(({ picture, keys }) => [picture, ...keys.map((key) => key.picture)]);
  return [...new Set(all.filter((path): path is string => Boolean(path)))];
}
