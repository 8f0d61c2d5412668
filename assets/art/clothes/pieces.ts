import { type ArmAngles, type Arms, hangingArms, palmOf, defaultArms as posed } from '../body';
import { type ChosenParts, type PictureParts, partChooser } from '../family';
import type { LayerDrawings } from '../figure';
import { hash, lighter } from '../svg';
import { type Cloth, clothOf, type DyeRole, type GarmentKind, garmentDesigns, garmentMainDyes } from '../wardrobe';
import { coat, coatParts } from './coats';
import { bottom, bottomParts, dress, dressParts, top, topParts } from './dresses';
import { type Extent, garmentExtents } from './garmentExtents';
import { handheld, handheldParts } from './handhelds';
import { hair, hairParts, headwearLayers, headwearParts } from './heads';
import { dressTrain, dressTrainParts, earringParts, earrings, necklace, necklaceParts } from './jewels';
import { shoeParts, shoes, sockParts, socks } from './shoes';

interface Draught {
  readonly draw: (number: number, arms: Arms) => LayerDrawings;
  readonly extent: (number: number) => Extent;
}

/** Makes another colour of the cloth its main colour. `order` is the current role of that colour. */
function dyed(cloth: Cloth, order: DyeRole = 'main'): Cloth {
  const [main, second, trim, accent] = cloth.dyes;
  const dyes = {
    main: cloth.dyes,
    second: [second, main, trim, accent],
    trim: [trim, second, lighter(accent, 0.1), accent],
    accent: [accent, second, trim, main],
  } as const;
  return { ...cloth, dyes: dyes[order] };
}

function kind<P extends PictureParts>(
  name: GarmentKind,
  parts: P,
  draw: (chosen: ChosenParts<P>, cloth: Cloth, arms: Arms) => LayerDrawings,
  extent: (chosen: ChosenParts<P>) => Extent,
): Draught {
  const choose = partChooser(parts);
  const chosen = (number: number): ChosenParts<P> => choose(number, garmentDesigns[name][number]);
  return {
    draw: (number, arms) => draw(chosen(number), dyed(clothOf(number), garmentMainDyes[name]?.[number]), arms),
    extent: (number) => extent(chosen(number)),
  };
}

const draughts: Readonly<Record<GarmentKind, Draught>> = {
  hair: kind('hair', hairParts, hair, garmentExtents.hair),
  headwear: kind('headwear', headwearParts, headwearLayers, ({ worn }) => worn.extent),
  coat: kind('coat', coatParts, coat, garmentExtents.coat),
  top: kind('top', topParts, top, garmentExtents.top),
  bottom: kind('bottom', bottomParts, bottom, garmentExtents.bottom),
  dress: kind('dress', dressParts, dress, garmentExtents.dress),
  socks: kind('socks', sockParts, socks, garmentExtents.socks),
  shoes: kind('shoes', shoeParts, shoes, garmentExtents.shoes),
  earrings: kind('earrings', earringParts, earrings, garmentExtents.earrings),
  necklace: kind('necklace', necklaceParts, necklace, garmentExtents.necklace),
  handheld: kind('handheld', handheldParts, handheld, ({ thing: { extent } }) => {
    const { x, y } = palmOf(hangingArms[1]!);
    return { half: extent.half, x: x + (extent.x ?? 0), top: y + extent.top, bottom: y + extent.bottom };
  }),
  train: kind('train', dressTrainParts, dressTrain, () => ({ half: 190, top: 144, bottom: 750 })),
};
export const garmentKinds = Object.keys(draughts) as readonly GarmentKind[];

/** Outfit number of a garment: the last three digits of its id. Other seeds get a hash from 1000 up. */
export const suitNumberOf = (seed: string | number): number =>
  Number(/^5\d\d(\d{3})$/.exec(String(seed))?.[1] ?? 1000 + (hash(String(seed)) % 100_000));

/** Layers of one garment. The same seed always gives the same design. */
export const garmentLayers = (name: GarmentKind, seed: string | number, arms: Arms = posed): LayerDrawings =>
  draughts[name].draw(suitNumberOf(seed), arms);

/** Arm pose for carrying a handheld item. */
export const handheldArmAngles = (seed: string | number): ArmAngles => {
  const number = suitNumberOf(seed);
  return partChooser(handheldParts)(number, garmentDesigns.handheld[number]).thing.hold;
};

/** Area that a garment covers, for scaling the garment to the size of its icon. */
export const garmentExtentOf = (name: GarmentKind, seed: string | number): Extent =>
  draughts[name].extent(suitNumberOf(seed));
