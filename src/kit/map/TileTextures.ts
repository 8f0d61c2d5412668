import { loader } from '#engine/load/Loader';
import { cutOut, type Picture } from '#engine/load/pictures';
import type { MapData } from './MapData';

/** The pictures of a map's tiles, loaded when a tile is first drawn. A picture of many tiles serves them all. */
export class TileTextures {
  private readonly textures = new Map<number, Picture>();
  private readonly paths = new Set<string>();
  private isGone = false;

  constructor(private readonly map: MapData) {}

  /** `done` comes only with a picture. */
  load(id: number, done: (texture: Picture) => void): void {
    const known = this.textures.get(id);
    const tile = this.map.getTile(id);
    if (known) done(known);
    if (known || !tile?.imagePath) return;
    this.paths.add(tile.imagePath);
    loader.loadTexture(tile.imagePath, (whole) => {
      if (!whole || this.isGone) return;
      const texture = this.textures.get(id) ?? cutOut(whole, tile.frame);
      this.textures.set(id, texture);
      done(texture);
    });
  }

  destroy(): void {
    this.isGone = true;
    for (const texture of this.textures.values()) texture.destroy();
    for (const path of this.paths) loader.clear(path);
  }
}
