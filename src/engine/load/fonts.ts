import { Dispatcher } from '../Dispatcher';

/** A piece of a font: some of its characters, as a CSS range ("U+20-7E,U+4E00"). */
export interface FontPart {
  readonly file: string;
  readonly range: string;
  readonly bold?: boolean;
}

/** The pieces of each font, by the path of the whole file. */
export type FontIndex = Readonly<Record<string, readonly FontPart[]>>;

/**
 * Fonts with all Chinese characters weigh megabytes, so they come in pieces: a piece is fetched when a text first needs
 * it. Raises 'loaded' when one arrived and such texts can be drawn again.
 */
class Fonts extends Dispatcher {
  private readonly asked = new Set<string>();
  /** Letters that are known to be there: asking the page takes its time. */
  private readonly ready = new Set<string>();
  private readonly families = new Set<string>();

  addParts(family: string, parts: readonly FontPart[], urlOf: (file: string) => string): void {
    if (typeof FontFace === 'undefined') return;
    for (const { file, range, bold } of parts) {
      const source = `url(${JSON.stringify(urlOf(file))})`;
      document.fonts.add(new FontFace(family, source, { unicodeRange: range, weight: bold ? '700' : '400' }));
    }
    this.families.add(family);
    this.event('loaded');
  }

  async addWhole(family: string, bytes: Uint8Array): Promise<void> {
    if (typeof FontFace === 'undefined') return;
    document.fonts.add(await new FontFace(family, bytes as BufferSource).load());
    this.families.add(family);
    this.event('loaded');
  }

  /**
   * False while pieces for this text are on their way. `font` is written as in CSS: "bold 28px fz, hky". Only the first
   * family is waited for: the others step in for characters that it lacks.
   */
  isReady(fontList: string, text: string): boolean {
    const font = fontList.replace(/,.*/, '');
    if (typeof FontFace === 'undefined') return true;
    // A page takes any font that it has never heard of for ready.
    if (!this.families.has(font.replace(/^.*px /, ''))) return false;
    const face = font.replace(/[\d.]+px /, '');
    const letters = [...new Set(text)].filter((letter) => !this.ready.has(face + letter));
    if (letters.length === 0) return true;
    if (document.fonts.check(font, letters.join(''))) {
      for (const letter of letters) this.ready.add(face + letter);
      return true;
    }
    const missing = letters.filter((letter) => !this.asked.has(font + letter));
    if (missing.length > 0) {
      for (const letter of missing) this.asked.add(font + letter);
      void this.load(font, missing.join('')).then(() => this.event('loaded'));
    }
    return false;
  }

  /** Ends when every piece for the text is there, or failed. */
  async load(font: string, text: string): Promise<void> {
    if (typeof FontFace === 'undefined') return;
    await document.fonts.load(font, text).catch((error) => console.warn('font', font, error));
  }
}

export const fonts = new Fonts();
