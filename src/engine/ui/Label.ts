import { hooks } from '../hooks';
import type { FlowItem, TextLayout } from '../text/layout';
import { TextNode } from '../text/TextNode';

/** Minimum font size when wrapped text shrinks to fit its height. */
const MIN_FONT_SIZE = 12;
/** Minimum scale for shrinking text to fit on one line. Text that would have to be smaller wraps instead. */
const MIN_ONE_LINE_SCALE = 0.8;
/** Minimum font size when text shrinks to fit on one line. Ignored if the text is only one letter too long. */
const MIN_ONE_LINE_SIZE = 20;

/** Plain text. Raises 'change' when the text changes. */
export class Label extends TextNode {
  private ownText = '';
  private shrinks = false;
  private highest = Number.POSITIVE_INFINITY;
  private ownRoom = Number.POSITIVE_INFINITY;
  private wholeWidth = 0;

  get text(): string {
    return this.ownText;
  }
  set text(value: string | number) {
    const text = `${value ?? ''}`;
    if (text === this.ownText) return;
    this.ownText = text && hooks.replaceText(text);
    this.textChanged();
    this.event('change');
  }

  /**
   * Whether text that doesn't fit gets a smaller font: a single line that is too wide, or wrapped lines that are too
   * high.
   */
  get shrink(): boolean {
    return this.shrinks;
  }
  set shrink(value: boolean) {
    if (value === this.shrinks) return;
    this.shrinks = value;
    this.textChanged();
  }

  /**
   * Maximum height of the text in pixels for labels without a fixed height. Higher text gets a smaller font. Only has
   * an effect together with `shrink` and `wordWrap`.
   */
  get maxHeight(): number {
    return this.highest;
  }
  set maxHeight(value: number) {
    this.highest = value;
    this.textChanged();
  }

  /** Maximum width in pixels of a label with `shrink`. Set by `HBox` if its children don't fit. */
  set room(value: number) {
    if (value === this.ownRoom) return;
    this.ownRoom = value;
    this.textChanged();
  }
  /** Width of the text before shrinking. The getter reads `contentWidth` first, which updates `wholeWidth`. */
  get fullWidth(): number {
    return Math.max(this.contentWidth, this.wholeWidth);
  }

  protected override flow(): readonly FlowItem[] {
    return [{ text: this.ownText, style: this.textStyle }];
  }

  protected override layOut(width: number): TextLayout {
    const layout = super.layOut(width);
    this.wholeWidth = layout.width;
    if (!this.shrinks) return layout;
    if (this.wordWrap) return this.wrapped(layout, width);
    const room = Number.isNaN(width) ? this.ownRoom : width;
    if (!(layout.width > room)) return layout;
    return this.inSize(Math.floor((this.fontSize * room) / layout.width), width);
  }

  /** Keeps the text on one line if a slightly smaller font is enough. Otherwise the text wraps. */
  private wrapped(layout: TextLayout, width: number): TextLayout {
    const whole = super.layOut(Number.NaN).width;
    const share = width / whole;
    const size = Math.floor(this.fontSize * share);
    const staysInLine = size >= MIN_ONE_LINE_SIZE || whole - width <= this.fontSize;
    if (share < 1 && share >= MIN_ONE_LINE_SCALE && staysInLine) return this.inSize(size, width);
    return this.shrinkToHeight(layout, width);
  }

  /**
   * Reduces the font size until the lines fit the height. Wraps again at each size, since more letters then fit on a
   * line.
   */
  private shrinkToHeight(layout: TextLayout, width: number): TextLayout {
    const room = this.hasFixedHeight ? this.height : this.highest;
    let [fitting, { fontSize }] = [layout, this];
    while (fitting.height > room && fontSize > MIN_FONT_SIZE) fitting = this.inSize(--fontSize, width);
    return fitting;
  }

  private inSize(fontSize: number, width: number): TextLayout {
    return super.layOut(width, [{ text: this.ownText, style: { ...this.textStyle, fontSize } }]);
  }

  protected override onResize(): void {
    if (this.shrinks && this.wordWrap && this.hasFixedWidth && this.hasFixedHeight) this.textChanged();
    else super.onResize();
  }
}
