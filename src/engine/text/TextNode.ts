import { greyStyle } from '../grey';
import { fonts } from '../load/fonts';
import { Node, type Size } from '../Node';
import { stage } from '../Stage';
import { type FlowItem, layOutText, type TextLayout } from './layout';
import { fontMetricsOf } from './letters';
import { clearTextWidths } from './measure';
import { redrawSoon, registerStageText, unregisterStageText } from './redraw';
import { TextSprites } from './TextSprites';
import { type Align, resolveTextStyle, type TextStyle, type VAlign } from './TextStyle';

const VALIGN_FACTOR: Readonly<Record<VAlign, number>> = { top: 0, middle: 0.5, bottom: 1 };

/** Text nodes whose font is still loading or was replaced by a fallback font. */
const substituted = new Set<TextNode>();

function fontArrived(): void {
  clearTextWidths();
  const texts = [...substituted];
  substituted.clear();
  for (const text of texts) if (!text.destroyed) text.fontChanged();
}

/** Base class of nodes that show text. The text is painted before the next frame. */
export abstract class TextNode extends Node {
  private ownStyle: Partial<TextStyle> = {};
  private ownRole = '';
  private dressed = '';
  private ownAlign: Align = 'left';
  private ownVAlign: VAlign = 'top';
  private ownLeading = 0;
  private ownLineHeight = 0;
  private wraps = false;
  private fullStyle: TextStyle | null = null;
  private laidOut: TextLayout | null = null;
  private laidOutWidth = Number.NaN;
  private waitsForFont = false;
  private readonly letters = new TextSprites(this);

  protected abstract flow(): readonly FlowItem[];

  /** Style that results from the defaults, the role and the properties set on this node. */
  get textStyle(): TextStyle {
    this.fullStyle ??= resolveTextStyle(this.ownRole, this.ownStyle);
    return this.fullStyle;
  }

  private change(style: Partial<TextStyle>): void {
    Object.assign(this.ownStyle, style);
    this.textChanged();
  }

  /**
   * Sets the text style: a role, and properties that override it. Does nothing if called again with the same values, so
   * that properties set in between are kept.
   */
  dress(role: string, style: Partial<TextStyle>): void {
    const key = `${role} ${JSON.stringify(style)}`;
    if (key === this.dressed) return;
    this.dressed = key;
    this.ownRole = role;
    this.ownStyle = style;
    this.textChanged();
  }

  /** Name of a style in `textRoles`. Properties set on this node override it. */
  get role(): string {
    return this.ownRole;
  }
  set role(value: string) {
    this.ownRole = value;
    this.textChanged();
  }
  get font(): string {
    return this.textStyle.font;
  }
  set font(value: string) {
    this.change({ font: value });
  }
  get fontSize(): number {
    return this.textStyle.fontSize;
  }
  set fontSize(value: number) {
    this.change({ fontSize: value });
  }
  get color(): string {
    return this.textStyle.color;
  }
  set color(value: string) {
    this.change({ color: value });
  }
  get bold(): boolean {
    return this.textStyle.bold;
  }
  set bold(value: boolean) {
    this.change({ bold: value });
  }
  get italic(): boolean {
    return this.textStyle.italic;
  }
  set italic(value: boolean) {
    this.change({ italic: value });
  }
  get underline(): boolean {
    return this.textStyle.underline;
  }
  set underline(value: boolean) {
    this.change({ underline: value });
  }
  get stroke(): number {
    return this.textStyle.stroke;
  }
  set stroke(value: number) {
    this.change({ stroke: value });
  }
  get strokeColor(): string {
    return this.textStyle.strokeColor;
  }
  set strokeColor(value: string) {
    this.change({ strokeColor: value });
  }
  get letterSpacing(): number {
    return this.textStyle.letterSpacing;
  }
  set letterSpacing(value: number) {
    this.change({ letterSpacing: value });
  }
  get align(): Align {
    return this.ownAlign;
  }
  set align(value: Align) {
    if (value === this.ownAlign) return;
    this.ownAlign = value;
    this.textChanged();
  }
  get valign(): VAlign {
    return this.ownVAlign;
  }
  set valign(value: VAlign) {
    if (value === this.ownVAlign) return;
    this.ownVAlign = value;
    this.textChanged();
  }
  /** Space between lines in pixels. */
  get leading(): number {
    return this.ownLeading;
  }
  set leading(value: number) {
    this.ownLeading = value;
    this.textChanged();
  }
  /** Minimum height of a line in pixels. */
  get lineHeight(): number {
    return this.ownLineHeight;
  }
  set lineHeight(value: number) {
    this.ownLineHeight = value;
    this.textChanged();
  }
  get wordWrap(): boolean {
    return this.wraps;
  }
  set wordWrap(value: boolean) {
    this.wraps = value;
    this.textChanged();
  }

  get contentWidth(): number {
    return this.layout.width;
  }
  get contentHeight(): number {
    return this.layout.height;
  }

  /** Width in which lines wrap and are aligned; NaN without a fixed width. */
  protected get areaWidth(): number {
    return this.hasFixedWidth ? this.width : Number.NaN;
  }
  protected get areaHeight(): number {
    return this.hasFixedHeight ? this.height : Number.NaN;
  }

  protected get layout(): TextLayout {
    const width = this.areaWidth;
    if (!this.laidOut || !Object.is(width, this.laidOutWidth)) {
      this.laidOutWidth = width;
      this.laidOut = this.layOut(width);
    }
    return this.laidOut;
  }

  protected layOut(width: number, items = this.flow()): TextLayout {
    this.waitsForFont = false;
    for (const item of items) if ('text' in item) this.askForFont(item.text, item.style);
    const { wraps: wordWrap, ownAlign: align, ownLeading: leading, ownLineHeight: lineHeight } = this;
    return layOutText(items, { width, wordWrap, align, leading, lineHeight });
  }

  private askForFont(text: string, style: TextStyle): void {
    const state = fonts.stateOf(fontMetricsOf(style, text).font, text);
    if (state === 'ready') return;
    if (state === 'coming') this.waitsForFont = true;
    fonts.on('loaded', substituted, fontArrived);
    substituted.add(this);
  }

  protected override measure(): Size {
    return this.layout;
  }

  /** Discards the layout and redraws the text. Call this after any change to the text or its style. */
  textChanged(): void {
    this.fullStyle = null;
    this.laidOut = null;
    redrawSoon(this);
    if (!(this.hasFixedWidth && this.hasFixedHeight)) this.sizeChanged();
  }

  /** Redraws the text after its font has loaded. Nodes around the text are only laid out again if necessary. */
  fontChanged(): void {
    const { width, height } = this.layout;
    this.laidOut = null;
    redrawSoon(this);
    const { layout } = this;
    if (layout.width !== width || layout.height !== height || layout.inlines.length > 0) this.textChanged();
  }

  protected override onResize(): void {
    redrawSoon(this);
  }

  protected override setOnStage(on: boolean): void {
    super.setOnStage(on);
    if (on) registerStageText(this);
    else {
      unregisterStageText(this);
      if (!this.destroyed) this.letters.clear();
    }
  }

  protected override onDestroy(): void {
    substituted.delete(this);
  }

  /** Distance from the top of the node to the text. Depends on the vertical alignment. */
  protected get layoutTop(): number {
    const height = this.areaHeight;
    return Number.isNaN(height) ? 0 : (height - this.layout.height) * VALIGN_FACTOR[this.ownVAlign];
  }

  protected override get hasGreyLook(): boolean {
    return !this.layout.texts.some(({ letters }) => letters.bitmap);
  }

  protected override greyChanged(): void {
    redrawSoon(this);
  }

  redraw(): void {
    const { layout } = this;
    if (this.waitsForFont) this.letters.clear();
    else this.letters.show(this.isTurnedGrey ? greyLayout(layout) : layout, 0, this.layoutTop, stage.resolution);
    this.drawAgain();
  }
}

const greyLayout = (layout: TextLayout): TextLayout => ({
  ...layout,
  texts: layout.texts.map((text) => ({ ...text, style: greyStyle(text.style) })),
});
