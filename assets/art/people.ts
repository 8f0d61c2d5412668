import { findPerson, isHost, type Partner } from './cast';
import { type FigureLayer, figure, outfitLayers, personWithoutLayers } from './figure';
import { type BackHair, isMood, type Look, lookOf, type Mood, type Ornament } from './head';
import { hostHands } from './hosts';
import { blossom } from './ornaments';
import { regionBackground, regionTint } from './regions';
import {
  type Art,
  art,
  circle,
  clip,
  group,
  lighter,
  mix,
  radialGradient,
  rect,
  seededRandom,
  verticalGradient,
} from './svg';

/** Splits the name of a person in a story scene, such as "102-smile", into the person and the facial expression. */
function parseMood(name: string | number): [seed: string | number, mood?: Mood] {
  const [, seed = '', mood = ''] = /^(.+)-([a-z]+)$/.exec(String(name)) ?? [];
  return isMood(mood) ? [seed, mood] : [name];
}

interface Drawn {
  readonly look: Look;
  readonly drawing: string;
}

/** Draws a person for portraits. `hidden` lists layers that the picture doesn't show. */
function person(
  name: string | number,
  hidden: readonly FigureLayer[] = ['shoes', 'legwear', 'hand'],
  man?: boolean,
): Drawn {
  const [seed, mood] = parseMood(name);
  const look = { ...lookOf(seed, man), ...(mood && { mood }) };
  return { look, drawing: personWithoutLayers(look, seed, hidden) };
}

const CHIN = 62;
/** Height of tall hairstyles and hats above the middle of the face. */
const headwearHeights: Partial<Record<BackHair | Ornament, number>> = {
  tower: 156,
  toque: 142,
  updo: 140,
  bun: 134,
  straw: 134,
  fur: 132,
  helmet: 128,
  scholar: 126,
  guan: 126,
  halfUp: 124,
  beret: 122,
  cap: 120,
  silk: 118,
  kerchief: 114,
};

/**
 * Places a person in a picture. People with tall hairstyles or hats are drawn smaller, so that these fit below the
 * upper edge. The chin stays in place.
 */
function placed({ look, drawing }: Drawn, { x, y, scale }: { x: number; y: number; scale: number }): string {
  const chin = y + CHIN * scale;
  const height = Math.max(headwearHeights[look.back] ?? 0, headwearHeights[look.ornament] ?? 0);
  const fitting = Math.min(scale, (chin - 3) / (CHIN + height));
  return group(drawing, { x, y: chin - CHIN * fitting, scale: fitting });
}

/** Softly lit background of a portrait. */
function ground(width: number, height: number, tint: string): string {
  const mark = (x: number, y: number, size: number): string =>
    blossom(width * x, height * y, width * size, '#ffffff90', '#ffffff90');
  return (
    rect(0, 0, width, height, 0, verticalGradient(lighter(tint, 0.82), mix(lighter(tint, 0.7), tint, 0.45))) +
    circle(width * 0.5, height * 0.4, width * 0.52, radialGradient('#ffffffd0', '#ffffff00')) +
    mark(0.12, 0.16, 0.06) +
    mark(0.9, 0.32, 0.045) +
    mark(0.84, 0.1, 0.03)
  );
}

const homeOf = (seed: string | number): Partner | null => {
  const somebody = findPerson(parseMood(seed)[0]);
  return somebody && 'region' in somebody ? somebody : null;
};

const groundOf = (seed: string | number): string => {
  const home = homeOf(seed);
  return home
    ? regionTint(home.region)
    : seededRandom(`ground ${seed}`).pick(['#f79bb4', '#f9b46a', '#86cba8', '#8dbfee', '#b79df0']);
};

/** Person from head to hips on a transparent background, 500 x 640. For partner pages and story scenes. */
export function bust(seed: string | number, man?: boolean): Art {
  const drawn = person(seed, ['shoes'], man);
  const scale = drawn.look.childHeight ?? 1;
  const standing = group(placed(drawn, { x: 250, y: 214, scale: 1.56 }), {
    x: 250 * (1 - scale),
    y: 640 * (1 - scale),
    scale,
  });
  return art(500, 640, clip(rect(0, 0, 500, 640, 0, '#000'), standing));
}

/** Person from head to foot, 460 x 880. Drawn smaller than by `figure`, so that tall hairstyles and hats fit. */
export function fullFigure(seed: string | number): Art {
  const look = lookOf(seed);
  const whole = figure(look, outfitLayers(seed, look.man));
  return { ...whole, body: group(whole.body, { x: 10, y: 38, scale: 0.955 }) };
}

/** Character who looks over a dialog's upper edge, 230 x 190, without a background. Tradespeople hold an object. */
export function peekingPerson(seed: string): Art {
  const somebody = person(seed);
  const { skin, accent } = somebody.look;
  return isHost(seed)
    ? art(230, 190, placed(somebody, { x: 108, y: 116, scale: 0.84 }) + hostHands(seed, skin, accent))
    : art(230, 190, placed(somebody, { x: 115, y: 106, scale: 0.98 }));
}

/**
 * Portrait with a background, clipped to the shape `frame`. People with a ponytail are drawn further left and smaller,
 * so that it fits.
 */
function portrait(seed: string | number, frame: string): Art {
  const somebody = person(seed);
  const spot = somebody.look.back === 'ponytail' ? { x: 56, y: 75, scale: 0.55 } : { x: 64, y: 72, scale: 0.6 };
  return art(128, 128, clip(frame, ground(128, 128, groundOf(seed)) + placed(somebody, spot)));
}

/** Square portrait, 128 x 128. */
export const avatar = (seed: string | number): Art => portrait(seed, rect(0, 0, 128, 128, 0, '#000'));

/** Round portrait, 128 x 128, for a player's avatar frame. */
export const roundAvatar = (seed: string | number): Art => portrait(seed, circle(64, 64, 64, '#000'));

/** Portrait for a card, 220 x 300. Partners have their home region as background. */
export function cardPortrait(seed: string | number, hidden?: readonly FigureLayer[], scale = 0.92): Art {
  const home = homeOf(seed);
  const behind = home
    ? regionBackground(home.region, home.quality === 'orange' || home.quality === 'red')
    : ground(220, 300, groundOf(seed));
  return art(
    220,
    300,
    clip(rect(0, 0, 220, 300, 24, '#000'), behind + placed(person(seed, hidden), { x: 110, y: 116, scale })),
  );
}

/** Portrait for a page of the partner album, 440 x 600. */
export const pagePortrait = (seed: string | number): Art =>
  art(440, 600, group(cardPortrait(seed, ['shoes', 'legwear'], 0.82).body, { scale: 2 }));
