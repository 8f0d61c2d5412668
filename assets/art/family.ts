import type { Art } from './svg';

/** Choices for each part of a picture, by kind and name, such as `{ roof: { flat: …, round: … } }`. */
export type PictureParts = Readonly<Record<string, Readonly<Record<string, unknown>>>>;
/** The parts of one picture: for each kind of part, such as the roof, the choice that was made. */
export type ChosenParts<P extends PictureParts> = { readonly [Kind in keyof P]: P[Kind][keyof P[Kind]] };

/** Parts that a picture must have, such as `{ "dye": "plum" }`. The picture's number chooses the others. */
export type FixedParts = Readonly<Record<string, string>>;
/** Draws one of many similar pictures, such as pets, by its number. `look` fixes parts, such as the colour. */
export type PictureFamily = (number: number, look?: FixedParts) => Art;

const common = (a: number, b: number): number => (b === 0 ? a : common(b, a % b));

/** Step between the choices of successive pictures. Coprime to `count`, the number of choices, so that all are used. */
function paceFor(count: number, place: number): number {
  const paces = Array.from({ length: count }, (_, i) => i + 1).filter((pace) => common(pace, count) === 1);
  return paces[(place * 2 + 1) % paces.length] ?? 1;
}

/** Creates a function that chooses a picture's parts by its number, except the fixed parts in `look`. */
export const partChooser =
  <const P extends PictureParts>(parts: P) =>
  (number: number, look: FixedParts = {}): ChosenParts<P> => {
    let left = Math.abs(Math.trunc(number));
    let turn = 0;
    const chosen = Object.entries(parts).map(([kind, choices], place) => {
      const fixed = look[kind];
      if (fixed !== undefined) {
        if (!Object.hasOwn(choices, fixed)) {
          throw new Error(`Unknown ${kind} "${fixed}". Available: ${Object.keys(choices).join(', ')}`);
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
 * Creates a function that draws a picture for each number, all similar, such as vehicles. No combination of parts is
 * repeated until all were used. Successive numbers usually differ in every part.
 */
export const family = <const P extends PictureParts>(
  parts: P,
  draw: (chosen: ChosenParts<P>) => Art,
): PictureFamily => {
  const choose = partChooser(parts);
  return (number, look) => draw(choose(number, look));
};
