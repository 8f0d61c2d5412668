import { Rectangle, Texture } from 'pixi.js';
import { loader } from './Loader';

/** A tile: the file, and the part of it when it holds several. */
export interface TilePicture {
  readonly imagePath: string;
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
    loader.loadTexture(tile.imagePath, (whole) => {
      if (!whole || this.isGone) return;
      const { frame } = tile;
      const cut = frame && new Rectangle(frame.x, frame.y, frame.width, frame.height);
      const texture = this.textures.get(id) ?? new Texture({ source: whole.source, ...(cut && { frame: cut }) });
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
