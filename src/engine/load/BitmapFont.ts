import { Rectangle, Texture } from 'pixi.js';

export interface Glyph {
  readonly texture: Texture;
  /** Horizontal distance from the text cursor to the picture. `y` is the distance from the top of the line. */
  readonly x: number;
  readonly y: number;
  readonly advance: number;
}

/** Font whose characters are pictures, mostly for decorative numbers. */
export class BitmapFont {
  letterSpacing = 0;
  spaceWidth = 10;
  /** Font size in pixels to which the glyphs are scaled. If undefined, the glyphs keep their original size. */
  fontSize: number | undefined;

  constructor(
    readonly drawnSize: number,
    readonly lineHeight: number,
    readonly glyphs: ReadonlyMap<string, Glyph>,
  ) {}

  get scale(): number {
    return this.fontSize === undefined ? 1 : this.fontSize / this.drawnSize;
  }

  /** Creates a font from its XML description and the picture with all glyphs. */
  static from(description: string, picture: Texture): BitmapFont {
    const glyphs = new Map<string, Glyph>();
    for (const [tag] of description.matchAll(/<char\s[^>]*>/g)) {
      const value = (name: string): number => numberIn(tag, name);
      const frame = new Rectangle(value('x'), value('y'), value('width'), value('height'));
      glyphs.set(String.fromCodePoint(value('id')), {
        texture: new Texture({ source: picture.source, frame }),
        x: value('xoffset'),
        y: value('yoffset'),
        advance: value('xadvance'),
      });
    }
    const tag = (name: string): string => new RegExp(`<${name}\\s[^>]*>`).exec(description)?.[0] ?? '';
    const size = Math.abs(numberIn(tag('info'), 'size'));
    return new BitmapFont(size, numberIn(tag('common'), 'lineHeight') || size, glyphs);
  }
}

const numberIn = (tag: string, name: string): number =>
  Number(new RegExp(`\\s${name}\\s*=\\s*["']([^"']*)`).exec(tag)?.[1] ?? 0);

/** Loaded bitmap fonts by name, as used in `Label.font`. */
export const bitmapFonts = new Map<string, BitmapFont>();
