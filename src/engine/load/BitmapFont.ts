import { Rectangle, Texture } from 'pixi.js';

export interface Glyph {
  readonly texture: Texture;
  /** From the pen and the top of the line to the picture's corner. */
  readonly x: number;
  readonly y: number;
  readonly advance: number;
}

/** Letters as pictures: the numbers that a game is proud of. */
export class BitmapFont {
  letterSpacing = 0;
  spaceWidth = 10;
  /** Glyphs are scaled to this size. Unset: as they are drawn. */
  fontSize: number | undefined;

  constructor(
    readonly drawnSize: number,
    readonly lineHeight: number,
    readonly glyphs: ReadonlyMap<string, Glyph>,
  ) {}

  get scale(): number {
    return this.fontSize === undefined ? 1 : this.fontSize / this.drawnSize;
  }

  /** From the XML description and the picture of all glyphs. */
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

/** Fonts by the name that labels ask for. */
export const bitmapFonts = new Map<string, BitmapFont>();
