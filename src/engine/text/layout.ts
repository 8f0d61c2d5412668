import { type FontMetrics, fontMetricsOf } from './letters';
import { WIDE_CHARACTERS } from './measure';
import type { Align, TextStyle } from './TextStyle';

/** Element that stands in a line like a letter, such as a picture. */
export interface InlineElement {
  width: number;
  height: number;
}

interface Item {
  readonly style: TextStyle;
  readonly link?: string;
  /** Alignment of the paragraph, if it differs from the whole text. */
  readonly align?: Align;
}

/** Piece of text in one style, as input of `layOutText`. */
export interface TextItem extends Item {
  readonly text: string;
}

export interface InlineItem extends Item {
  readonly inline: InlineElement;
}

export interface BreakItem extends Item {
  /** True for the start or end of a paragraph, which never adds an empty line. False for a line break. */
  readonly paragraph: boolean;
}

/** Part of a text to lay out: a piece of text, an inline element such as a picture, or a break. */
export type FlowItem = TextItem | InlineItem | BreakItem;

/** Position of a piece of text or an inline element in a text layout. */
export interface PlacedItem {
  x: number;
  /** Baseline of text, or top edge of an inline element. */
  y: number;
  readonly width: number;
  readonly style: TextStyle;
  readonly link: string | undefined;
}

export interface PlacedText extends PlacedItem {
  text: string;
  width: number;
  readonly letters: FontMetrics;
}

export interface PlacedInline extends PlacedItem {
  readonly inline: InlineElement;
}

export interface TextLayoutOptions {
  /** Width in which lines wrap and are aligned. NaN: lines don't wrap, and the longest one sets the width. */
  readonly width: number;
  readonly wordWrap: boolean;
  readonly align: Align;
  /** Space between lines. */
  readonly leading: number;
  /** Minimum height of a line. */
  readonly lineHeight: number;
}

export interface TextLayout {
  readonly width: number;
  readonly height: number;
  readonly texts: readonly PlacedText[];
  readonly inlines: readonly PlacedInline[];
}

const OPENING = '（〔［｛〈《「『【“‘';
const CLOSING = '，。、；：？！）〕］｝〉》」』】”’…—,.;:?!)%\ufe0f\u200d';
/** Units between which lines may break: spaces, words, and single Chinese characters with their punctuation. */
const UNITS = new RegExp(
  `[ \\t]+|[${OPENING}]*(?:[^ \\t${WIDE_CHARACTERS}${OPENING}]+|[${WIDE_CHARACTERS}${OPENING}])[${CLOSING}]*`,
  'gu',
);

const ONLY_CLOSING = new RegExp(`^[${CLOSING}]+$`, 'u');

interface Line {
  texts: PlacedText[];
  inlines: PlacedInline[];
  /** Width in pixels, including the letter spacing after the last letter. */
  width: number;
  spacing: number;
  /** Height above and below the baseline. */
  above: number;
  below: number;
  align: Align | undefined;
  isEmpty: boolean;
  /** Last text of the line. Further letters of the same style and link are added to it. */
  open: PlacedText | null;
}

const newLine = (): Line => ({
  texts: [],
  inlines: [],
  width: 0,
  spacing: 0,
  above: 0,
  below: 0,
  align: undefined,
  isEmpty: true,
  open: null,
});

/** Distributes items over lines of limited width. */
class Flow {
  readonly lines: Line[] = [];
  private line = newLine();
  private blank = '';

  constructor(private readonly limit: number) {}

  add(item: FlowItem): void {
    if ('paragraph' in item) {
      if (!item.paragraph || !this.line.isEmpty) this.endLine(item);
    } else if ('inline' in item) this.addInline(item);
    else this.addText(item);
  }

  end(): void {
    if (!this.line.isEmpty) this.lines.push(this.line);
  }

  private addText(item: TextItem): void {
    const letters = fontMetricsOf(item.style, item.text);
    for (const [index, text] of item.text.split('\n').entries()) {
      if (index > 0) this.endLine(item);
      if (text === '') continue;
      if (this.limit === Number.POSITIVE_INFINITY) this.place(item, letters, text);
      else this.wrap(item, letters, text);
    }
  }

  private wrap(item: TextItem, letters: FontMetrics, text: string): void {
    for (const [unit] of text.matchAll(UNITS)) {
      if (unit.startsWith(' ') || unit.startsWith('\t')) {
        this.flushBlank(item, letters);
        this.blank = unit;
        continue;
      }
      if (!this.line.isEmpty && !this.blank && ONLY_CLOSING.test(unit)) {
        // Closing punctuation stays on the line of the preceding text, even if its style differs or the line gets too
        // long.
        this.place(item, letters, unit);
        continue;
      }
      if (!this.fits(letters, this.blank + unit)) {
        // Drop the space at a line break.
        this.blank = '';
        if (!this.line.isEmpty) this.endLine(item);
      }
      this.flushBlank(item, letters);
      if (this.fits(letters, unit)) this.place(item, letters, unit);
      else this.breakWord(item, letters, unit);
    }
    this.flushBlank(item, letters);
  }

  private breakWord(item: TextItem, letters: FontMetrics, word: string): void {
    for (const letter of word) {
      if (!this.line.isEmpty && !this.fits(letters, letter)) this.endLine(item);
      this.place(item, letters, letter);
    }
  }

  private flushBlank(item: TextItem, letters: FontMetrics): void {
    if (this.blank) this.place(item, letters, this.blank);
    this.blank = '';
  }

  private fits(letters: FontMetrics, text: string): boolean {
    // Tolerance for rounding errors in the summed widths.
    return this.line.width + letters.widthOf(text) <= this.limit + 0.01;
  }

  private place(item: TextItem, letters: FontMetrics, text: string): void {
    const { line } = this;
    const { style, link } = item;
    const width = letters.widthOf(text);
    const { open } = line;
    if (open?.style === style && open.link === link) {
      open.text += text;
      open.width += width;
    } else {
      line.open = { text, width, letters, style, link, x: line.width, y: 0 };
      line.texts.push(line.open);
    }
    this.reach(item, width, letters.above, letters.below);
    line.spacing = letters.spacing;
  }

  private addInline(item: InlineItem): void {
    const { inline, style, link } = item;
    const { width, height } = inline;
    if (!this.line.isEmpty && this.line.width + width > this.limit) this.endLine(item);
    const { middle } = fontMetricsOf(style);
    this.line.inlines.push({ inline, width, style, link, x: this.line.width, y: -height / 2 - middle });
    this.line.open = null;
    this.line.spacing = 0;
    this.reach(item, width, height / 2 + middle, height / 2 - middle);
  }

  private reach(item: Item, width: number, above: number, below: number): void {
    const { line } = this;
    line.width += width;
    line.above = Math.max(line.above, above);
    line.below = Math.max(line.below, below);
    line.align ??= item.align;
    line.isEmpty = false;
  }

  private endLine(item: Item): void {
    if (this.line.isEmpty) {
      const { above, below } = fontMetricsOf(item.style);
      this.reach(item, 0, above, below);
    }
    this.lines.push(this.line);
    this.line = newLine();
    this.blank = '';
  }
}

const ALIGN_FACTOR: Readonly<Record<Align, number>> = { left: 0, center: 0.5, right: 1 };

function flow(items: readonly FlowItem[], limit: number): readonly Line[] {
  const flowing = new Flow(limit);
  for (const item of items) flowing.add(item);
  flowing.end();
  return flowing.lines;
}

/** Minimum width of a centred text's last line, in line heights. If shorter, all lines get about the same length. */
const MIN_LAST_LINE = 2.5;

function linesOf(items: readonly FlowItem[], { width, wordWrap, align }: TextLayoutOptions): readonly Line[] {
  if (!wordWrap || !(width > 0)) return flow(items, Number.POSITIVE_INFINITY);
  const lines = flow(items, width);
  const last = lines.at(-1);
  // Balance the lines of centred texts only: in a text that is typed out, visible words must not change lines.
  if (!last || lines.length === 1 || align !== 'center') return lines;
  const height = last.above + last.below;
  if (last.width > MIN_LAST_LINE * height) return lines;
  const even = lines.reduce((sum, line) => sum + line.width, 0) / lines.length + 1.5 * height;
  const evenLines = flow(items, Math.min(width, even));
  return evenLines.length === lines.length ? evenLines : lines;
}

/** Computes the lines of a text, and the position of each piece of text and inline element. */
export function layOutText(items: readonly FlowItem[], area: TextLayoutOptions): TextLayout {
  const lines = linesOf(items, area);
  const width = lines.reduce((most, line) => Math.max(most, line.width - line.spacing), 0);
  const room = area.width > 0 ? area.width : width;
  const texts: PlacedText[] = [];
  const inlines: PlacedInline[] = [];
  let top = 0;
  for (const [index, line] of lines.entries()) {
    if (index > 0) top += area.leading;
    const height = Math.max(line.above + line.below, area.lineHeight);
    const baseline = top + (height - line.above - line.below) / 2 + line.above;
    const shift = (room - line.width + line.spacing) * ALIGN_FACTOR[line.align ?? area.align];
    for (const piece of [...line.texts, ...line.inlines]) {
      piece.x += shift;
      piece.y += baseline;
    }
    texts.push(...line.texts);
    inlines.push(...line.inlines);
    top += height;
  }
  return { width, height: top, texts, inlines };
}

/** Link at a position in the coordinates of the layout; undefined if there is none. */
export function linkAt({ texts, inlines }: TextLayout, x: number, y: number): string | undefined {
  const isOver = (piece: PlacedItem, top: number, bottom: number): boolean =>
    x >= piece.x && x < piece.x + piece.width && y >= top && y < bottom;
  const text = texts.find((t) => t.link !== undefined && isOver(t, t.y - t.letters.above, t.y + t.letters.below));
  return (text ?? inlines.find((i) => i.link !== undefined && isOver(i, i.y, i.y + i.inline.height)))?.link;
}
