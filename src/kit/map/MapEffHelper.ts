import { Animation } from '#engine/ani/Animation';
import { baseName } from '#engine/load/build';
import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';

export enum MapEffectType {
  /** Frame animation */
  Ani = 1,
  /** Skeleton animation */
  Ske = 2,
}

export enum MapEffectAddType {
  /** Shows the animation on top of the tile's picture. */
  Add = 1,
  /** Shows the animation instead of the tile's picture. */
  Replace = 2,
}

interface MapEffect {
  readonly type: MapEffectType;
  readonly addType: MapEffectAddType;
  readonly path: string;
}

const overlayAnimation = (path: string): MapEffect => ({
  type: MapEffectType.Ani,
  addType: MapEffectAddType.Add,
  path,
});

/** Animations of map tiles, by the name of the tile's picture. */
export const MapEffCfg: Readonly<Record<string, MapEffect>> = {
  // Water and lanterns on the city map of the story
  dt_1: overlayAnimation('ani/map/dt_1.ani'),
  dt_2: overlayAnimation('ani/map/dt_2.ani'),
  dt_3: overlayAnimation('ani/map/dt_3.ani'),
  dt_4: overlayAnimation('ani/map/dt_4.ani'),
  dt_5: overlayAnimation('ani/map/dt_5.ani'),
  dt_6: overlayAnimation('ani/map/dt_6.ani'),
  dt_7: overlayAnimation('ani/map/dt_7.ani'),
  dt_8: overlayAnimation('ani/map/dt_8.ani'),
};

const NAME = 'effect';

export const MapEffHelper = {
  getCfg: (picture: string): MapEffect | null => MapEffCfg[baseName(picture)] ?? null,

  /**
   * Adds the looping animation that belongs to a tile's picture. Does nothing if there is none, or if it is already
   * playing.
   */
  drawEffect(tile: Node, picture: string): void {
    const effect = MapEffHelper.getCfg(picture);
    if (!effect || tile.getChildByName(NAME)) return;
    const shown = effect.type === MapEffectType.Ani ? new Animation() : new Skeleton();
    shown.name = NAME;
    tile.addChild(shown);
    shown.load(effect.path);
    shown.play(0, true);
  },
};
