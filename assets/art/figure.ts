import { type Arms, bareBody, closedFingers, defaultArms, handOnArm, palmOf } from './body';
import { findPerson } from './cast';
import { handheld, handheldThings } from './clothes/handhelds';
import { menswearLayers } from './clothes/menswear';
import { garmentLayers, suitNumberOf } from './clothes/pieces';
import type { Joint } from './curves';
import { headParts, type Look, lookOf } from './head';
import { type IconName, iconArt } from './icons';
import { type Art, art, drawEach, group, seededRandom } from './svg';
import { wares } from './things/wares';
import { clothOf } from './wardrobe';

/** Layers of a person's drawing, from back to front. All have the same size, so that they can be stacked. */
export const figureLayers = [
  'behind',
  'body',
  'legwear',
  'shoes',
  'skirt',
  'torso',
  'arms',
  'sleeves',
  'coat',
  'neckwear',
  'face',
  'hair',
  'hand',
] as const;
export type FigureLayer = (typeof figureLayers)[number];
export type LayerDrawings = Partial<Record<FigureLayer, string>>;

const size = { width: 460, height: 880 } as const;
/** Position of the head on the canvas. Heads are drawn around 0, 0. */
const origin = { x: 230, y: 128 } as const;

/** Horizontal scale of men's bodies below the neck. */
export const MALE_BODY_SCALE = 1.22;

/**
 * Draws the object that a person holds. Accessories from the wardrobe take their colours from the person's clothes, and
 * are drawn smaller to keep the face visible.
 */
function inHand(wearer: string | number, arms: Arms): LayerDrawings {
  const { holds, clothes = '', man } = findPerson(wearer) ?? {};
  if (!holds) return {};
  const pose = man ? arms.map((arm) => arm.map(([x, y, r]): Joint => [x * MALE_BODY_SCALE, y, r])) : arms;
  if (holds in handheldThings) {
    return handheld(
      { thing: handheldThings[holds as keyof typeof handheldThings] },
      clothOf(suitNumberOf(clothes)),
      pose,
      0.75,
    );
  }
  const { x, y } = palmOf(pose[1]!);
  const drawing = holds === 'abacus' ? wares.abacus : iconArt(holds as IconName).body;
  const thing = group(drawing, { x: -40, y: -66, scale: 0.8 });
  return { hand: group(thing + closedFingers(lookOf(wearer)), { x, y }) };
}

/** Layers of a person's clothes and of the object in the hand. The sleeves follow the arms' `pose`. */
export function outfitLayers(
  wearer: string | number,
  man = false,
  pose = findPerson(wearer)?.pose ?? defaultArms,
): readonly LayerDrawings[] {
  const seed = findPerson(wearer)?.clothes ?? wearer;
  const held = inHand(wearer, pose);
  if (man) return [...menswearLayers(seed, pose), held];
  const roll = seededRandom(`outfit ${seed}`);
  const main = roll.chance(0.62)
    ? [garmentLayers('dress', seed, pose)]
    : [
        garmentLayers('bottom', seed),
        garmentLayers('top', seed, pose),
        ...(roll.chance(0.6) ? [garmentLayers('coat', seed, pose)] : []),
      ];
  return [garmentLayers('shoes', seed), ...main, held];
}

/**
 * Returns the clothes of a person without their `hidden` layers. Portraits hide clothes far below the picture, since
 * the renderer fails on clipped shapes there.
 */
export const without = (worn: readonly LayerDrawings[], hidden: readonly FigureLayer[]): readonly LayerDrawings[] =>
  worn.map((parts) => ({ ...parts, ...Object.fromEntries(hidden.map((layer) => [layer, ''])) }));

/** Combines one layer of a person's body and clothes, such as `torso`. Only the outermost sleeves are drawn. */
function stack(parts: readonly LayerDrawings[], layer: FigureLayer): string {
  const drawn = parts.flatMap((part) => part[layer] ?? []);
  return layer === 'sleeves' ? (drawn.filter(Boolean).at(-1) ?? '') : drawn.join('');
}

const NECK = 64;

/** SVG of a dressed person, in head units (see `head.ts`). */
export function dressedPerson(look: Look, worn: readonly LayerDrawings[], pose = look.pose ?? defaultArms): string {
  const { behind, face, before } = headParts(look);
  const palm = handOnArm(look, { holds: worn.some(({ hand }) => hand), free: pose[1] });
  const parts: readonly LayerDrawings[] = [{ face, hair: before }, bareBody(look, pose, palm), ...worn];
  const build = (body: string): string => (look.man ? `<g transform="scale(${MALE_BODY_SCALE} 1)">${body}</g>` : body);
  const below = drawEach(figureLayers.slice(1, 10), (layer) => stack(parts, layer));
  // Rotate the head around the neck.
  const leaning = (body: string): string => group(group(body, { y: -NECK }), { y: NECK, turn: look.lean });
  return (
    stack([...worn].reverse(), 'behind') +
    leaning(behind) +
    build(below) +
    leaning(stack(parts, 'face') + stack(parts, 'hair')) +
    stack(parts, 'hand')
  );
}

/** Draws a dressed person without the `hidden` layers, such as shoes or a hand-held object. */
export function personWithoutLayers(look: Look, seed: string | number, hidden: readonly FigureLayer[]): string {
  const pose = hidden.includes('hand') && findPerson(seed)?.holds ? defaultArms : look.pose;
  return dressedPerson(look, without(outfitLayers(seed, look.man, pose), hidden), pose);
}

/** Draws a person from head to foot, 460 x 880. */
export const figure = (look: Look, worn: readonly LayerDrawings[]): Art =>
  art(size.width, size.height, group(dressedPerson(look, worn), origin));

/** Layers of an undressed person, for figures whose clothes are separate pictures. */
export function bodyLayers(look: Look, palm: string = handOnArm(look), pose: Arms = defaultArms): LayerDrawings {
  const { behind, face, before } = headParts(look);
  return { ...bareBody(look, pose, palm), behind, face, hair: before };
}
