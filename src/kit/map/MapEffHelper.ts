import { Animation } from '#engine/ani/Animation';
import { baseName } from '#engine/load/build';
import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';

export enum MapEffectType {
  /** A frame animation. */
  Ani = 1,
  /** A skeleton. */
  Ske = 2,
}

export enum MapEffectAddType {
  /** Over the tile's own picture. */
  Add = 1,
  /** In its place. */
  Replace = 2,
}

interface MapEffect {
  readonly type: MapEffectType;
  readonly addType: MapEffectAddType;
  readonly path: string;
}

const over = (path: string): MapEffect => ({ type: MapEffectType.Ani, addType: MapEffectAddType.Add, path });

/** Tiles that move, by the names of their pictures. */
export const MapEffCfg: Readonly<Record<string, MapEffect>> = {
  // The city of the story: its water and lanterns.
  dt_1: over('ani/map/dt_1.ani'),
  dt_2: over('ani/map/dt_2.ani'),
  dt_3: over('ani/map/dt_3.ani'),
  dt_4: over('ani/map/dt_4.ani'),
  dt_5: over('ani/map/dt_5.ani'),
  dt_6: over('ani/map/dt_6.ani'),
  dt_7: over('ani/map/dt_7.ani'),
  dt_8: over('ani/map/dt_8.ani'),
};

const NAME = 'effect';

export const MapEffHelper = {
  getCfg: (picture: string): MapEffect | null => MapEffCfg[baseName(picture)] ?? null,

  /** Moves on a tile for as long as that is there. */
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
