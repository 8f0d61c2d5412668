import { NineSliceSprite, Sprite, type Texture } from 'pixi.js';
import { greyTexture } from '../grey';
import { type Callback, call } from '../Handler';
import { hooks } from '../hooks';
import { loader } from '../load/Loader';
import { Node, type Size } from '../Node';
import { looks, parseInsets, type SkinLook } from './looks';

/** Base class of controls that show a picture file, the `skin`. Raises 'loaded' when the picture is shown. */
export class Skinned extends Node {
  private path = '';
  private whole: Texture | null = null;
  private ownGrid: string | undefined;
  private face: Sprite | NineSliceSprite | null = null;

  get skin(): string {
    return this.path;
  }
  set skin(value: string) {
    // Setting the same path again reloads the picture if its texture was freed from memory.
    if (value !== this.path || this.whole?.destroyed) this.loadImage(value);
  }

  /**
   * Edges that keep their size when the picture is stretched: "top,right,bottom,left". The default is registered for
   * the skin in `looks`.
   */
  get sizeGrid(): string {
    return this.ownGrid ?? this.look.sizeGrid ?? '';
  }
  set sizeGrid(value: string) {
    this.ownGrid = value;
    this.repaint();
  }

  override loadImage(path: string, done?: Callback): void {
    this.takeSkin(path);
    const held = path ? loader.texture(path) : null;
    if (held || !path || this.destroyed) {
      this.show(held);
      call(done);
      return;
    }
    const isWanted = (): boolean => this.path === path && !this.destroyed;
    const take = (texture: Texture | null): void => {
      if (texture && isWanted()) this.show(texture);
      call(done);
    };
    loader.loadTexture(path, take, isWanted);
  }

  override picture(texture: Texture | null): void {
    this.takeSkin('');
    this.show(texture);
  }

  /** Texture of the whole picture, including parts that aren't shown. */
  get texture(): Texture | null {
    return this.whole;
  }

  protected get look(): SkinLook {
    return looks.get(this.path);
  }

  private takeSkin(path: string): void {
    if (this.destroyed) return;
    if (this.path) hooks.skinDropped(this.path, this);
    this.path = path;
    if (path) hooks.skinTaken(path, this);
  }

  private show(texture: Texture | null): void {
    this.whole = texture;
    this.skinChanged();
    this.sizeChanged();
    if (texture) this.event('loaded');
  }

  protected skinChanged(): void {}

  /** Part of the picture that is shown, such as one state of a button. */
  protected get part(): Texture | null {
    return this.whole;
  }

  /** Without a picture, the size is slightly above 0, to avoid divisions by zero. */
  protected override measure(): Size {
    const { part } = this;
    return part ? { width: part.width, height: part.height } : { width: 1e-7, height: 1e-7 };
  }

  /** Children don't affect the size of a picture. */
  protected override childChanged(): void {}

  protected override onResize(): void {
    this.repaint();
  }

  protected override get hasGreyLook(): boolean {
    return true;
  }

  protected override greyChanged(): void {
    this.repaint();
  }

  protected repaint(): void {
    if (this.destroyed) return;
    this.drawAgain();
    const { part, sizeGrid } = this;
    const Face = sizeGrid ? NineSliceSprite : Sprite;
    if (this.face && (!part || !(this.face instanceof Face))) {
      this.removeOwn(this.face);
      this.face.destroy();
      this.face = null;
    }
    if (!part) return;
    const shown = this.isTurnedGrey ? greyTexture(part) : part;
    this.face ??= this.addOwn(new Face(shown));
    this.face.texture = shown;
    if (this.face instanceof NineSliceSprite) {
      const [top, right, bottom, left] = parseInsets(sizeGrid);
      Object.assign(this.face, { topHeight: top, rightWidth: right, bottomHeight: bottom, leftWidth: left });
    }
    const { width, height } = this.faceSize;
    this.face.setSize(width, height);
  }

  protected get faceSize(): Size {
    return { width: this.width, height: this.height };
  }
}
