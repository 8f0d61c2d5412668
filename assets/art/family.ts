import type { Art } from './svg';

/** The parts that a picture can be made of, by kind and name. */
export type Parts = Readonly<Record<string, Readonly<Record<string, unknown>>>>;
export type Chosen<P extends Parts> = { readonly [Kind in keyof P]: P[Kind][keyof P[Kind]] };

/** Parts that a row of a design table fixes, such as `{ "dye": "plum" }`. */
export type FixedParts = Readonly<Record<string, string>>;
/** Draws the picture for a number. `look` fixes some of its parts. */
export type Family = (number: number, look?: FixedParts) => Art;

const common = (a: number, b: number): number => (b === 0 ? a : common(b, a % b));

/** Step by which the parts of one kind change. It has no common divisor with `count`, so that every part is used. */
function paceFor(count: number, place: number): number {
  const paces = Array.from({ length: count }, (_, i) => i + 1).filter((pace) => common(pace, count) === 1);
  return paces[(place * 2 + 1) % paces.length] ?? 1;
}

/** Returns a function that chooses one part of each kind for a number. Parts in `look` are used as they are. */
export const partChooser =
  <const P extends Parts>(parts: P) =>
  (number: number, look: FixedParts = {}): Chosen<P> => {
    let left = Math.abs(Math.trunc(number));
    let turn = 0;
    const chosen = Object.entries(parts).map(([kind, choices], place) => {
      const fixed = look[kind];
      if (fixed !== undefined) {
        if (!Object.hasOwn(choices, fixed)) {
          throw new Error(`No ${kind} is called "${fixed}". There are: ${Object.keys(choices).join(', ')}`);
        }
        return [kind, choices[fixed]];
      }
      const all = Object.values(choices);
      const pace = paceFor(all.length, place);
      const own = left % all.length;
      const at = (own + turn * pace) % all.length;
      turn += own;
      left = Math.floor(left / all.length);
      return [kind, all[at]];
    });
    return Object.fromEntries(chosen) as Chosen<P>;
  };

/**
 * Creates a function that draws a picture for each number. Parts are only combined in the same way again after all
 * combinations were used, and successive numbers usually differ in every part.
 */
export const family = <const P extends Parts>(parts: P, draw: (chosen: Chosen<P>) => Art): Family => {
  const choose = partChooser(parts);
  return (number, look) => draw(choose(number, look));
};
