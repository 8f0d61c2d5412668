import { type FigureLayer, garment, type Layers } from '#assets/art/figure';
import { headParts, type Look, lookOf } from '#assets/art/head';
import { circle, dice, ellipse, group, lighter, line, stroke } from '#assets/art/svg';
import type { SlotName } from '#kit/figure/slotNames';

/** From the innermost to the outermost. */
export const kinds: readonly SlotName[] = [
  'socks',
  'shoes',
  'bottom',
  'top',
  'dress',
  'coat',
  'necklace',
  'earrings',
  'hair',
  'headwear',
  'handheld',
  'train',
];

export const slotFor = (kind: SlotName, layer: FigureLayer): string => `${kind}_${layer}`;

const hairOf = (seed: string): Look => ({ ...lookOf(`hair ${seed}`, false), ornament: 'none' });

const earrings = (seed: string): string => {
  const tint = dice(`earrings ${seed}`).pick(['#f47a78', '#8f7bd6', '#5fb6a4', '#fff3dc', '#5a93d8']);
  const one =
    line('M51 19V27', '#d9983f', 2) +
    circle(51, 31, 4.6, lighter(tint, 0.2), stroke('#d9983f', 1.4)) +
    ellipse(51, 40, 2.6, 4.4, tint, stroke('#d9983f', 1));
  return one + group(one, { flip: true });
};

const plain = (kind: Parameters<typeof garment>[0]) => (seed: string) => garment(kind, seed);

const makers: Record<SlotName, (seed: string) => Layers> = {
  hair: (seed) => {
    const { behind, before } = headParts(hairOf(seed));
    return { behind, hair: before };
  },
  headwear: (seed) => {
    const look = hairOf(seed);
    const { pick } = dice(`headwear ${seed}`);
    const ornament = pick<Look['ornament']>(['blossoms', 'pin', 'ribbon', 'beret']);
    // The ornament is drawn after the hair, so it is what comes on top of the same head without one.
    const bare = headParts(look).before;
    return { hair: headParts({ ...look, ornament }).before.slice(bare.length) };
  },
  coat: plain('coat'),
  top: plain('top'),
  bottom: (seed) => garment(dice(`bottom ${seed}`).chance(0.8) ? 'skirt' : 'trousers', seed),
  dress: plain('dress'),
  socks: plain('socks'),
  shoes: plain('shoes'),
  earrings: (seed) => ({ face: earrings(seed) }),
  necklace: plain('necklace'),
  handheld: plain('handheld'),
  train: plain('train'),
};

/** The same seed always gives the same piece. */
export const piece = (kind: SlotName, seed: string): Layers => makers[kind](seed);
