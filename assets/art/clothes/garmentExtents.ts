import type { ChosenParts } from '../family';
import { coatParts } from './coats';
import { bottomParts, type dressParts, topParts } from './dresses';
import type { hairParts } from './heads';
import { earringParts, necklaceParts } from './jewels';
import { shoeParts } from './shoes';
import { skirtHems } from './skirts';

/** Area that a garment covers in the figure's coordinates: `x` (default: 0) ± `half`, and `top` to `bottom`. */
export interface Extent {
  readonly x?: number;
  readonly half: number;
  readonly top: number;
  readonly bottom: number;
  /** Whether the icon of a hair ornament also shows hair. Without hair, separate pieces would seem to float. */
  readonly needsHair?: boolean;
}

/** Left, right, top and bottom edge of each hairstyle. */
const hairReach: Readonly<Record<keyof typeof hairParts.back, readonly [number, number, number, number]>> = {
  long: [-88, 88, -98, 181],
  wavy: [-114, 114, -98, 184],
  twinBuns: [-80, 80, -106, 119],
  ponytail: [-72, 125, -111, 150],
  bob: [-85, 85, -98, 93],
  bun: [-73, 73, -133, 93],
  river: [-97, 97, -99, 338],
  curls: [-125, 125, -96, 134],
  halfUp: [-98, 98, -125, 217],
  rings: [-90, 90, -126, 111],
  loops: [-93, 93, -122, 92],
  updo: [-72, 72, -142, 93],
  lowBun: [-73, 81, -98, 93],
  tower: [-72, 72, -152, 93],
  braids: [-81, 81, -98, 192],
};

const { cut: cuts } = coatParts;
const { sleeve: sleeveCuts } = topParts;

const sleeveReach = (sleeve: unknown, reach: number): number => {
  if (!sleeve) return 66;
  return (sleeve === sleeveCuts.wide ? 108 : 90) + reach * 40;
};

/** Distance by which a hem hangs below the skirt's `length`, at its lowest point. */
const hemDrop = (hem: unknown): number => (hem === skirtHems.uneven ? 96 : hem === skirtHems.petals ? 44 : 26);

export const garmentExtents = {
  hair({ back }: ChosenParts<typeof hairParts>): Extent {
    const [left, right, top, bottom] = hairReach[back];
    return { x: (left + right) / 2, half: (right - left) / 2, top, bottom };
  },
  coat({ cut, length: [end, half] }: ChosenParts<typeof coatParts>): Extent {
    const top = 66;
    if (cut === cuts.waistcoat) return { half: 68, top: 92, bottom: Math.min(end, 262) + 18 };
    if (cut === cuts.armour) return { half: 94, top: 86, bottom: end + 6 };
    if (cut === cuts.plumage) return { half: 102 + end * 0.3, top: 78, bottom: 146 + end * 0.31 };
    if (cut === cuts.cape) return { half: Math.max(half, 122) + 18, top: 76, bottom: Math.max(end, 300) - 16 };
    if (cut === cuts.swallow) return { half: 120, top, bottom: 474 };
    return { half: 128, top, bottom: Math.max(290, end + 14) };
  },
  top: ({ sleeve, reach, tail }: ChosenParts<typeof topParts>): Extent => ({
    half: sleeveReach(sleeve, reach),
    top: 64,
    bottom: Math.max(tail + 6, sleeve ? 110 + reach * 190 : 0),
  }),
  bottom: ({ cut, length, flare, hem, over }: ChosenParts<typeof bottomParts>): Extent => ({
    half: cut === 'skirt' ? flare + 4 : 76,
    top: over === bottomParts.over.bib || over === bottomParts.over.braces ? 92 : 198,
    bottom: cut === 'skirt' ? length + hemDrop(hem) : cut === 'wide' ? 680 : 634,
  }),
  dress: ({ sleeve, reach, flare, length, hem }: ChosenParts<typeof dressParts>): Extent => ({
    half: Math.max(flare + 10, sleeveReach(sleeve, reach)),
    top: 64,
    bottom: length + hemDrop(hem),
  }),
  socks: ({ top: reach }: { readonly top: number }): Extent => ({
    half: 62,
    x: -19,
    top: 676 - reach * 376,
    bottom: 732,
  }),
  shoes: ({ shaft, finish, sole }: ChosenParts<typeof shoeParts>): Extent => ({
    half: sole === shoeParts.sole.platform ? 64 : 60,
    x: -23,
    top: shaft < 0 ? 678 + shaft * 390 : finish === shoeParts.finish.ribbons ? 624 : 670,
    bottom: 746,
  }),
  earrings: ({ drop, size }: ChosenParts<typeof earringParts>): Extent => {
    const { pearl, blossoms, sprout, comets } = earringParts.drop;
    const long = new Map<unknown, number>([
      [pearl, 26],
      [blossoms, 42],
      [sprout, 46],
      [comets, 68],
    ]).get(drop);
    return { half: 35 * size - 5, top: 17, bottom: 20 + (long ?? 55) * size };
  },
  necklace: ({ drop, pendant }: ChosenParts<typeof necklaceParts>): Extent => {
    const { stars, knot } = necklaceParts.pendant;
    return { half: 28, top: 78, bottom: drop + (pendant === stars ? 15 : pendant === knot ? 54 : 43) };
  },
} as const;
