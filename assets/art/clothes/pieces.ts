import { type Arms, type Hold, hangingArms, palmOf, arms as posed } from '../body';
import { type Chosen, chooser, type Parts } from '../family';
import type { Layers } from '../figure';
import { hash, lighter } from '../svg';
import { type Cloth, clothOf, dyedIn, type GarmentKind, type Part, wardrobe } from '../wardrobe';
import { coat, coatParts } from './coats';
import { bottom, bottomParts, dress, dressParts, top, topParts } from './dresses';
import { handheld, handheldParts } from './handhelds';
import { hair, hairParts, headwearParts, onHead } from './heads';
import { earringParts, earrings, necklace, necklaceParts, train, trainParts } from './jewels';
import { shoeParts, shoes, sockParts, socks } from './shoes';

/** Where a piece shows: how far it reaches to both sides of `x`, and from where to where. */
export interface Extent {
  readonly x?: number;
  readonly half: number;
  readonly top: number;
  readonly bottom: number;
  /** In several parts that only her hair holds together. */
  readonly needsHair?: boolean;
}

interface Draught {
  readonly draw: (number: number, arms: Arms) => Layers;
  readonly extent: (number: number) => Extent;
}

/** The same cloth with another of its colours as the main one. */
function dyed(cloth: Cloth, order: Part = 'main'): Cloth {
  const [main, second, trim, accent] = cloth.dyes;
  const dyes = {
    main: cloth.dyes,
    second: [second, main, trim, accent],
    trim: [trim, second, lighter(accent, 0.1), accent],
    accent: [accent, second, trim, main],
  } as const;
  return { ...cloth, dyes: dyes[order] };
}

function kind<P extends Parts>(
  name: GarmentKind,
  parts: P,
  draw: (chosen: Chosen<P>, cloth: Cloth, arms: Arms) => Layers,
  extent: (chosen: Chosen<P>) => Extent,
): Draught {
  const choose = chooser(parts);
  const chosen = (number: number): Chosen<P> => choose(number, wardrobe[name][number]);
  return {
    draw: (number, arms) => draw(chosen(number), dyed(clothOf(number), dyedIn[name]?.[number]), arms),
    extent: (number) => extent(chosen(number)),
  };
}

const wide = (sleeve: unknown, reach: number): number => (sleeve ? 84 + reach * 60 : 66);

const draughts: Readonly<Record<GarmentKind, Draught>> = {
  hair: kind('hair', hairParts, hair, ({ back }) => ({
    half: /braids|bun|updo|tower|rings/i.test(back) ? 92 : 116,
    x: back === 'ponytail' ? 24 : 0,
    top: /tower|updo|halfUp|loops/.test(back) ? -152 : -134,
    bottom:
      { river: 330, halfUp: 214, braids: 200, updo: 96, lowBun: 96, tower: 96, curls: 134 }[back as string] ?? 176,
  })),
  headwear: kind('headwear', headwearParts, onHead, ({ worn }) => worn.extent),
  coat: kind('coat', coatParts, coat, ({ length: [end, half] }) => ({
    half: Math.max(138, half + 12),
    top: 66,
    bottom: Math.max(300, end + 16),
  })),
  top: kind('top', topParts, top, ({ sleeve, reach, tail }) => ({
    half: wide(sleeve, reach),
    top: 64,
    bottom: Math.max(tail + 6, sleeve ? 110 + reach * 200 : 0),
  })),
  bottom: kind('bottom', bottomParts, bottom, ({ cut, length, flare, over }) => ({
    half: cut === 'skirt' ? flare + 10 : 80,
    top: over({ ...clothOf(12) }, { shape: Math.abs, flare, length, hem: String, tiers: 1, print: 'plain' }, 212)
      ? 92
      : 200,
    bottom: cut === 'skirt' ? length + 26 : 690,
  })),
  dress: kind('dress', dressParts, dress, ({ sleeve, reach, flare, length }) => ({
    half: Math.max(flare + 14, wide(sleeve, reach)),
    top: 64,
    bottom: length + 34,
  })),
  socks: kind('socks', sockParts, socks, ({ top: reach }) => ({
    half: 62,
    x: -20,
    top: 676 - reach * 400,
    bottom: 738,
  })),
  shoes: kind('shoes', shoeParts, shoes, ({ shaft, finish, sole }) => ({
    half: sole === shoeParts.sole.platform ? 67 : 62,
    x: -20,
    top: shaft < 0 ? 678 + shaft * 370 : finish === shoeParts.finish.ribbons ? 622 : 670,
    bottom: 744,
  })),
  earrings: kind('earrings', earringParts, earrings, ({ drop, size }) => ({
    half: 30,
    top: 16,
    bottom: drop === earringParts.drop.pearl ? 44 : 20 + 52 * size,
  })),
  necklace: kind('necklace', necklaceParts, necklace, ({ drop, pendant }) => ({
    half: 34,
    top: 76,
    bottom: drop + (pendant === necklaceParts.pendant.knot ? 54 : 38),
  })),
  handheld: kind('handheld', handheldParts, handheld, ({ thing: { extent } }) => {
    const { x, y } = palmOf(hangingArms[1]!);
    return { half: extent.half, x: x + (extent.x ?? 0), top: y + extent.top, bottom: y + extent.bottom };
  }),
  train: kind('train', trainParts, train, () => ({ half: 190, top: 130, bottom: 724 })),
};
export const garmentKinds = Object.keys(draughts) as readonly GarmentKind[];

/** Pieces of the clothing table end with the number of their suit; any other name has one, too. */
export const numberOf = (seed: string | number): number =>
  Number(/^5\d\d(\d{3})$/.exec(String(seed))?.[1] ?? 1000 + (hash(String(seed)) % 100_000));

/** One piece. The same seed always gives the same one. */
export const garment = (name: GarmentKind, seed: string | number, arms: Arms = posed): Layers =>
  draughts[name].draw(numberOf(seed), arms);

/** How she holds what is in her hand. */
export const holdOf = (seed: string | number): Hold => {
  const number = numberOf(seed);
  return chooser(handheldParts)(number, wardrobe.handheld[number]).thing.hold;
};

export const extentOf = (name: GarmentKind, seed: string | number): Extent => draughts[name].extent(numberOf(seed));
