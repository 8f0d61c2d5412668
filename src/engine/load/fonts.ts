import { clock } from '../Clock';
import { Dispatcher } from '../Dispatcher';
import { lost } from './lost';
import { urgentRequests } from './Requests';

/**
 * Font file with only some of the font's characters. `range` lists their codes in base 36, each relative to the
 * previous one: "w-2m,1" means 32 (w) to 32 + 94 (2m) = 126, then 126 + 1 = 127.
 */
export interface FontPart {
  readonly file: string;
  readonly range: string;
  readonly bold?: boolean;
}

/** Parts of each split font, by the path of the complete font file. */
export type FontIndex = Readonly<Record<string, readonly FontPart[]>>;

/** Loading state of a text's font: loaded, loading (hide the text), or late (use a fallback font). */
export type FontState = 'ready' | 'coming' | 'late';

const FONT_TIMEOUT_MS = 1000;

type Fetch = () => Promise<unknown>;

interface LazyFont {
  /** Null until a text needs this font or part of a font. */
  state: FontState | null;
}

type CodeRange = readonly [first: number, last: number];

/** Parses `FontPart.range` into the first and last character code of each range. */
export function parseFontRange(range: string): CodeRange[] {
  let last = 0;
  return range.split(',').map((run) => {
    const [gap = '', more = '0'] = run.split('-');
    const first = last + Number.parseInt(gap, 36);
    last = first + Number.parseInt(more, 36);
    return [first, last];
  });
}

class Piece implements LazyFont {
  state: FontState | null = null;
  private runs: readonly CodeRange[] | null = null;

  constructor(
    readonly part: FontPart,
    readonly url: string,
  ) {}

  has(code: number): boolean {
    return this.codes.some(([first, last]) => code >= first && code <= last);
  }

  get codes(): readonly CodeRange[] {
    return (this.runs ??= parseFontRange(this.part.range));
  }
}

/**
 * Loads fonts in parts when texts first need them: a font with all Chinese characters takes megabytes. Raises 'loaded'
 * when texts should be drawn again.
 */
class Fonts extends Dispatcher {
  private readonly families = new Map<string, readonly Piece[]>();
  private readonly pieceOf = new Map<string, Piece | null>();
  private readonly drawn = new Map<string, LazyFont & { readonly fetch: Fetch }>();
  private coming = 0;

  addParts(family: string, parts: readonly FontPart[], urlOf: (file: string) => string): void {
    if (typeof FontFace === 'undefined') return;
    const pieces = parts.map((part) => new Piece(part, urlOf(part.file)));
    const bold = pieces.filter(({ part }) => part.bold);
    const regular = pieces.filter(({ part }) => !part.bold);
    this.add(family, regular, bold.length > 0 ? bold : regular);
  }

  async addWhole(family: string, bytes: Uint8Array): Promise<void> {
    if (typeof FontFace === 'undefined') return;
    document.fonts.add(await new FontFace(family, bytes as BufferSource).load());
    this.add(family, [], []);
  }

  /** Registers a bitmap font, whose characters are pictures. The font is loaded when a text first needs it. */
  addDrawn(family: string, fetch: Fetch): void {
    if (!this.drawn.has(family)) this.drawn.set(family, { fetch, state: null });
  }

  private add(family: string, regular: readonly Piece[], bold: readonly Piece[]): void {
    this.families.set(family, regular).set(`bold ${family}`, bold);
    this.pieceOf.clear();
    this.event('loaded');
  }

  /**
   * Returns whether a text's font is loaded, still loading, or to be replaced by a fallback font. Starts to load
   * missing parts. `fontList` is written as in CSS: "bold 28px fz, hky". Only the first font is checked; the others are
   * fallbacks for characters that it lacks.
   */
  stateOf(fontList: string, text: string): FontState {
    const face = fontList.replace(/,.*|italic |[\d.]+px /g, '');
    const drawn = this.drawn.get(face.replace('bold ', ''));
    if (drawn) {
      if (!drawn.state) void this.expect(drawn, drawn.fetch);
      return drawn.state ?? 'ready';
    }
    if (typeof FontFace === 'undefined') return 'ready';
    const pieces = this.families.get(face);
    if (!pieces) return 'late';
    let state: FontState = 'ready';
    for (const letter of text) {
      const piece = this.find(face, pieces, letter);
      if (!piece) continue;
      if (!piece.state) void this.load(face, piece);
      if (piece.state === 'coming' || state === 'ready') state = piece.state ?? state;
    }
    return state;
  }

  /** Resolves when no font is loading. */
  async idle(): Promise<void> {
    while (this.coming > 0) await new Promise<void>((done) => this.once('loaded', done, done));
  }

  private find(face: string, pieces: readonly Piece[], letter: string): Piece | null {
    const key = face + letter;
    let piece = this.pieceOf.get(key);
    if (piece === undefined) {
      const code = letter.codePointAt(0)!;
      piece = pieces.find((one) => one.has(code)) ?? null;
      this.pieceOf.set(key, piece);
    }
    return piece;
  }

  private load(face: string, piece: Piece): Promise<void> {
    const { bold } = piece.part;
    const range = piece.codes.map((run) => `U+${run.map((code) => code.toString(16)).join('-')}`).join();
    const family = face.replace('bold ', '');
    return this.expect(piece, async () => {
      // Download the file here: the browser's own font loading would wait forever for a request that hangs.
      const bytes = await urgentRequests.get({ url: piece.url, priority: 1 });
      if (!bytes) throw new Error(`${piece.url} is missing`);
      const font = new FontFace(family, bytes as BufferSource, { unicodeRange: range, weight: bold ? '700' : '400' });
      // Add the font only once it is loaded: until then, the browser would draw its characters blank.
      document.fonts.add(await font.load());
    });
  }

  private async expect(letters: LazyFont, fetch: Fetch): Promise<void> {
    letters.state = 'coming';
    this.coming++;
    const giveUp = (): void => {
      letters.state = 'late';
      this.event('loaded');
    };
    clock.real.once(FONT_TIMEOUT_MS, letters, giveUp);
    await this.take(letters, fetch);
    clock.real.clear(letters, giveUp);
    this.coming--;
    this.tellSoon();
  }

  private async take(letters: LazyFont, fetch: Fetch): Promise<void> {
    try {
      await fetch();
      letters.state = 'ready';
    } catch (error) {
      if (letters.state === 'coming') console.warn('font', error);
      letters.state = 'late';
      lost.wishFor({ isWanted: () => true, again: () => this.takeLate(letters, fetch) });
    }
  }

  /** Tries again to load characters that appear in a fallback font. Returns whether they have loaded. */
  private async takeLate(letters: LazyFont, fetch: Fetch): Promise<boolean> {
    await this.take(letters, fetch);
    const isThere = letters.state === 'ready';
    if (isThere) this.tellSoon();
    return isThere;
  }

  /** Raises 'loaded' only once for all parts that arrive at about the same time. */
  private tellSoon(): void {
    clock.real.once(0, this, this.tell);
  }

  private tell(): void {
    this.event('loaded');
  }
}

export const fonts = new Fonts();
