import { Sprite } from 'pixi.js';
import type { Node } from '../Node';
import type { PlacedText, TextLayout } from './layout';
import { glyphAdvance } from './letters';
import { fontVersion } from './measure';
import { inkBounds } from './paint';
import { acquireTile, MAX_TEXT_TILE, releaseTile, type TextTile } from './TextPage';

/**
 * Sprite that shows a text tile. Overrides `destroy` to release the tile, since the node may destroy the sprite
 * together with its other children.
 */
class TileSprite extends Sprite {
  constructor(private readonly tile: TextTile) {
    super({ texture: tile.texture, roundPixels: true });
  }

  override destroy(): void {
    if (this.destroyed) return;
    super.destroy();
    releaseTile(this.tile);
  }
}

/** Sprites that show the text of a node. */
export class TextSprites {
  private sprites: Sprite[] = [];

  constructor(private readonly owner: Node) {}

  /** Replaces the shown text. `x` and `y` are the position of the layout in the node. */
  show(layout: TextLayout, x: number, y: number, resolution: number): void {
    const old = this.sprites;
    const painted = layout.texts.filter((text) => !text.letters.bitmap);
    this.sprites = painted.length > 0 ? this.paint({ ...layout, texts: painted }, x, y, resolution) : [];
    for (const text of layout.texts) this.addGlyphs(text, x, y);
    // Remove the old sprites last, so that tiles that are still needed aren't painted again.
    this.drop(old);
  }

  clear(): void {
    this.drop(this.sprites);
    this.sprites = [];
  }

  private drop(sprites: readonly Sprite[]): void {
    for (const sprite of sprites) {
      this.owner.removeOwn(sprite);
      sprite.destroy();
    }
  }

  /** Creates the sprites of painted text: several if the text is larger than a tile. */
  private paint(layout: TextLayout, x: number, y: number, resolution: number): Sprite[] {
    const key = tileKey(layout.texts);
    const ink = inkBounds(layout);
    const left = Math.floor(ink.x * resolution);
    const top = Math.floor(ink.y * resolution);
    const right = Math.ceil((ink.x + ink.width) * resolution);
    const bottom = Math.ceil((ink.y + ink.height) * resolution);
    const sprites: Sprite[] = [];
    for (let ty = top; ty < bottom; ty += MAX_TEXT_TILE.height) {
      for (let tx = left; tx < right; tx += MAX_TEXT_TILE.width) {
        const box = {
          x: tx,
          y: ty,
          width: Math.min(MAX_TEXT_TILE.width, right - tx),
          height: Math.min(MAX_TEXT_TILE.height, bottom - ty),
        };
        const texts = layout.texts.filter(({ y: baseline, style }) => {
          const reach = (style.fontSize * 1.3 + style.stroke) * resolution;
          const at = baseline * resolution;
          return at + reach > ty && at - reach < ty + box.height;
        });
        if (texts.length === 0) continue;
        const sprite = new TileSprite(acquireTile(`${resolution} ${tx} ${ty} ${key}`, box, resolution, texts));
        sprite.position.set(x + tx / resolution, y + ty / resolution);
        sprites.push(this.owner.addOwn(sprite));
      }
    }
    return sprites;
  }

  private addGlyphs({ text, letters: { bitmap, above }, ...at }: PlacedText, x: number, y: number): void {
    if (!bitmap) return;
    let pen = x + at.x;
    for (const letter of text) {
      const glyph = bitmap.glyphs.get(letter);
      if (glyph) {
        const sprite = new Sprite({ texture: glyph.texture, scale: bitmap.scale });
        sprite.position.set(pen + glyph.x * bitmap.scale, y + at.y - above + glyph.y * bitmap.scale);
        this.sprites.push(this.owner.addOwn(sprite));
      }
      pen += glyphAdvance(bitmap, letter) * bitmap.scale;
    }
  }
}

function tileKey(texts: readonly PlacedText[]): string {
  let key = `${fontVersion()}`;
  for (const { text, letters, x, y, style } of texts) {
    const { color, stroke, strokeColor, letterSpacing, underline } = style;
    key += `\n${text}\n${letters.font} ${x} ${y} ${color} ${stroke} ${strokeColor} ${letterSpacing} ${underline}`;
  }
  return key;
}
