import { Rectangle, Texture } from 'pixi.js';
import { loader } from './Loader';

export interface TilePicture {
  readonly imagePath: string;
  /** The part of the picture that is the tile; all of it without one. */
  readonly frame: { readonly x: number; readonly y: number; readonly width: number; readonly height: number } | null;
}

/** Pictures of tiles by their number, loaded when one is first drawn. A file with many tiles serves them all. */
export class Tiles {
  private readonly textures = new Map<number, Texture>();
  private readonly paths = new Set<string>();
  private isGone = false;

  constructor(private readonly find: (id: number) => TilePicture | null) {}

  /** `done` comes only with a picture. */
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

const cut = ({ source, frame: whole }: Texture, part: TilePicture['frame']): Texture =>
  new Texture({
    source,
    frame: part ? new Rectangle(whole.x + part.x, whole.y + part.y, part.width, part.height) : whole,
  });
