import { backdrop } from './backdrops';
import type { FixedParts } from './family';
import { sceneHeight } from './scenes/nature';
import { type Art, art, clipEach, cropArt, group, rect, type Size } from './svg';

/** Backdrop for posters and banners. `foot` is the y coordinate below which it shows only bare ground. */
export interface BackdropView {
  readonly look: FixedParts;
  readonly foot: number;
}

const view = (place: string, foot: number, hour = 'noon', weather = 'clear', dye = 'coral'): BackdropView => ({
  look: { place, hour, weather, dye },
  foot,
});

export const posterBackdrops = {
  roofs: view('terrace', 960, 'morning', 'blossom'),
  waves: view('harbour', 960),
  palms: view('oasis', 980, 'evening'),
  market: view('market', 980),
  lanterns: view('street', 940, 'evening', 'wishes'),
  street: view('street', 940, 'noon', 'blossom'),
  garden: view('garden', 1000, 'noon', 'blossom'),
  orchard: view('orchard', 960, 'noon', 'blossom'),
  lake: view('lake', 960),
  night: view('terrace', 960, 'night'),
  ballroom: view('ballroom', 980, 'noon', 'clear', 'lilac'),
  farm: view('farm', 1060),
  stage: view('stage', 1040, 'noon', 'clear', 'rose'),
  temple: view('temple', 1000),
  study: view('study', 980, 'noon', 'clear', 'jade'),
} as const satisfies Record<string, BackdropView>;

interface Shot extends Size {
  readonly scale: number;
  /** Y in the finished picture at which the backdrop's bare ground begins. */
  readonly ground: number;
}

/** Draws layers in front of a backdrop, as a picture with rounded corners. */
export function backdropPicture(
  { look, foot }: BackdropView,
  { width, height, scale, ground }: Shot,
  layers: readonly string[],
): Art {
  const top = Math.round(foot * scale - ground);
  const frame = rect(0, top, width, height, 18, '#000');
  const { body } = backdrop(0, look);
  const left = Math.max(0, width - 750 * scale);
  const place = group(body, { x: left, scale }) + (left > 0 ? group(body, { x: left, scale, flip: true }) : '');
  return cropArt(
    art(
      width,
      Math.round(sceneHeight * scale),
      clipEach(frame, [place, ...layers.map((layer) => group(layer, { y: top }))]),
    ),
    0,
    top,
    { width, height },
  );
}
