import { Rectangle, Texture } from 'pixi.js';
import { loader } from './Loader';

export interface TilePictureLocation {
  readonly imagePath: string;
  /** Area of the picture file that shows this tile. Null if the tile fills the whole picture. */
  readonly frame: { readonly x: number; readonly y: number; readonly width: number; readonly height: number } | null;
}

/** Textures of map tiles by id, loaded on first use. Several tiles can share a picture file. */
export class Tiles {
  private readonly textures = new Map<number, Texture>();
  private readonly paths = new Set<string>();
  private isGone = false;

  constructor(private readonly find: (id: number) => TilePictureLocation | null) {}

  /** Loads the texture of a tile. `done` isn't called if the tile has no picture or the file is missing. */
  load(id: number, done: (texture: Texture) => void): void {
    const known = this.textures.get(id);
    const tile = this.find(id);
    if (known) done(known);
    if (known || !tile?.imagePath) return;
    this.paths.add(tile.imagePath);
    const take = (whole: Texture | null): void => {
      if (!whole || this.isGone) return;
      const texture = this.textures.get(id) ?? cut(whole, tile.frame);
      this.textures.set(id, texture);
      done(texture);
    };
    loader.loadTexture(tile.imagePath, take, () => !this.isGone);
  }

  destroy(): void {
    this.isGone = true;
    for (const texture of this.textures.values()) texture.destroy();
    for (const path of this.paths) loader.clear(path);
  }
}

const cut = ({ source, frame: whole }: Texture, part: TilePictureLocation['frame']): Texture =>
  new Texture({
    source,
    frame: part ? new Rectangle(whole.x + part.x, whole.y + part.y, part.width, part.height) : whole,
  });
