import type { Art } from './svg';

/** Parts by kind and name. */
export type Parts = Readonly<Record<string, Readonly<Record<string, unknown>>>>;
export type Chosen<P extends Parts> = { readonly [Kind in keyof P]: P[Kind][keyof P[Kind]] };

/** What a table's row fixes of its picture, such as `{ "dye": "plum" }`. */
export type Look = Readonly<Record<string, string>>;
/** Things of one kind, each with its number. */
export type Family = (number: number, look?: Look) => Art;

const common = (a: number, b: number): number => (b === 0 ? a : common(b, a % b));

/** Each kind turns at a pace of its own, so that no two go together for long, and reaches all its choices. */
function paceFor(count: number, place: number): number {
  const paces = Array.from({ length: count }, (_, i) => i + 1).filter((pace) => common(pace, count) === 1);
  return paces[(place * 2 + 1) % paces.length] ?? 1;
}

/** What a thing is made of, by the number it has and by what its row fixes. */
export const chooser =
  <const P extends Parts>(parts: P) =>
  (number: number, look: Look = {}): Chosen<P> => {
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
 * Turns a number into parts, and those into a picture. No combination comes a second time before all are used, and
 * neighbours differ in every part.
 */
export const family = <const P extends Parts>(parts: P, draw: (chosen: Chosen<P>) => Art): Family => {
  const choose = chooser(parts);
  return (number, look) => draw(choose(number, look));
};
