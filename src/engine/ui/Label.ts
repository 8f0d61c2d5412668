import { hooks } from '../hooks';
import type { FlowItem, TextLayout } from '../text/layout';
import { TextNode } from '../text/TextNode';

/** Nobody reads smaller letters. */
const LEAST_SIZE = 12;
/** Of their full size, before a line wraps. */
const LEAST_SHARE = 0.8;
/** Several letters rather go to a second line than all below this. */
const LEAST_IN_LINE = 20;

/** A plain text. Raises 'change' with a new one. */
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

  /** A line that is too long for the label's width gets smaller letters; where it wraps, lines that are too high. */
  get shrink(): boolean {
    return this.shrinks;
  }
  set shrink(value: boolean) {
    if (value === this.shrinks) return;
    this.shrinks = value;
    this.textChanged();
  }

  /** In place of a height: as high as its lines, up to here; beyond that they shrink. */
  get maxHeight(): number {
    return this.highest;
  }
  set maxHeight(value: number) {
    this.highest = value;
    this.textChanged();
  }

  /** What a full row leaves it, if it may shrink. */
  set room(value: number) {
    if (value === this.ownRoom) return;
    this.ownRoom = value;
    this.textChanged();
  }
  /** How wide it is in letters of full size, which laying them out tells. */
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

  /** No single letter goes to a line of its own when slightly smaller ones keep it with the others. */
  private wrapped(layout: TextLayout, width: number): TextLayout {
    const whole = super.layOut(Number.NaN).width;
    const share = width / whole;
    const size = Math.floor(this.fontSize * share);
    const staysInLine = size >= LEAST_IN_LINE || whole - width <= this.fontSize;
    if (share < 1 && share >= LEAST_SHARE && staysInLine) return this.inSize(size, width);
    return this.lower(layout, width);
  }

  /** Smaller letters leave room for more of them in a line, too. */
  private lower(layout: TextLayout, width: number): TextLayout {
    const room = this.hasFixedHeight ? this.height : this.highest;
    let [fitting, { fontSize }] = [layout, this];
    while (fitting.height > room && fontSize > LEAST_SIZE) fitting = this.inSize(--fontSize, width);
    return fitting;
  }

  private inSize(fontSize: number, width: number): TextLayout {
    return super.layOut(width, [{ text: this.ownText, style: { ...this.textStyle, fontSize } }]);
  }

  protected override onResize(): void {
    if (this.shrinks && this.wordWrap && this.hasFixedHeight) this.textChanged();
    else super.onResize();
  }
}
