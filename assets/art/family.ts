import type { Art } from './svg';

/** Parts that pictures can be made of: the choices for each kind of part, by name. */
export type Parts = Readonly<Record<string, Readonly<Record<string, unknown>>>>;
export type ChosenParts<P extends Parts> = { readonly [Kind in keyof P]: P[Kind][keyof P[Kind]] };

/** Parts that a row of a design table fixes for its picture, such as `{ "dye": "plum" }`. */
export type FixedParts = Readonly<Record<string, string>>;
/** Draws one picture of a family of similar pictures, by number. `look` fixes some of its parts. */
export type Family = (number: number, look?: FixedParts) => Art;

const common = (a: number, b: number): number => (b === 0 ? a : common(b, a % b));

/**
 * Step width for choosing among `count` parts of a kind. It has no common divisor with `count`, so that every part is
 * used.
 */
function paceFor(count: number, place: number): number {
  const paces = Array.from({ length: count }, (_, i) => i + 1).filter((pace) => common(pace, count) === 1);
  return paces[(place * 2 + 1) % paces.length] ?? 1;
}

/** Creates a function that chooses one part of each kind by number. Parts that `look` names are fixed. */
export const partChooser =
  <const P extends Parts>(parts: P) =>
  (number: number, look: FixedParts = {}): ChosenParts<P> => {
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
    return Object.fromEntries(chosen) as ChosenParts<P>;
  };

/**
 * Creates a family of similar pictures: a function that draws a picture for each number. No combination of parts is
 * repeated until all were used, and successive numbers usually differ in every part.
 */
export const family = <const P extends Parts>(parts: P, draw: (chosen: ChosenParts<P>) => Art): Family => {
  const choose = partChooser(parts);
  return (number, look) => draw(choose(number, look));
};
