import { type Callback, call } from '../Handler';
import type { Size } from '../Node';
import type { PointerEvent } from '../Stage';
import { type FlowItem, type Inline, type InlineItem, linkAt } from '../text/layout';
import { type Attributes, Markup, type MarkupPart, parseMarkup, styleEntries } from '../text/markup';
import { TextNode } from '../text/TextNode';
import { Clip } from './Clip';
import { Image } from './Image';

/** Tap handlers that markup can refer to, by name. */
const handlers = new Map<string, Callback>();

/** Picture in a text. Takes its size from the markup, otherwise from the image file. */
class InlinePicture implements Inline {
  readonly node = new Image();
  isWaiting = true;

  private readonly said: Attributes;

  /** `room` returns the width of the text, for sizes in percent and as the maximum width of the picture. */
  constructor(
    private readonly attributes: Attributes,
    private readonly room: () => number,
  ) {
    this.said = { ...attributes, ...Object.fromEntries(styleEntries(attributes.style)) };
  }

  private get wanted(): Size {
    const { width = '', height = '' } = this.said;
    const share = width.endsWith('%') ? this.room() / 100 : 1;
    return { width: Number.parseFloat(width) * share, height: Number.parseFloat(height) };
  }

  load(): void {
    this.isWaiting = false;
    this.node.skin = this.attributes.src ?? '';
  }

  get width(): number {
    return this.whole.width * this.scale;
  }
  get height(): number {
    return this.whole.height * this.scale;
  }
  /** Shrinks a picture that is wider than the text. */
  private get scale(): number {
    const { width } = this.whole;
    return width > this.room() ? this.room() / width : 1;
  }
  private get whole(): Size {
    const { wanted, own } = this;
    const shape = own.width > 0 && own.height > 0 ? own.width / own.height : 0;
    return {
      width: wanted.width > 0 ? wanted.width : wanted.height > 0 && shape > 0 ? wanted.height * shape : own.width,
      height: wanted.height > 0 ? wanted.height : wanted.width > 0 && shape > 0 ? wanted.width / shape : own.height,
    };
  }
  private get own(): Size {
    return this.node.texture ?? { width: 0, height: 0 };
  }
}

/** Animated picture in a text, such as a chat emoji. */
class InlineClip implements Inline {
  readonly node = new Clip();
  readonly width: number;
  readonly height: number;

  constructor(attributes: Attributes) {
    const whole = (name: string, otherwise: number): number => Number.parseInt(attributes[name] ?? '', 10) || otherwise;
    const scale = Number.parseFloat(attributes.s ?? '') || 1;
    const { node } = this;
    node.clipX = whole('clipx', 1);
    node.clipY = whole('clipy', 1);
    node.clipWidth = whole('w', 0);
    node.clipHeight = whole('h', 0);
    node.interval = whole('interval', 50);
    node.skin = attributes.src ?? '';
    if (node.total > 1) {
      // Start before the first cell, because the first tick already moves on by one.
      node.index = -1;
      node.play();
    }
    this.width = node.clipWidth * scale;
    this.height = node.clipHeight * scale;
  }
}

type InlineNode = InlinePicture | InlineClip;

/**
 * Rich text with several styles, pictures and links. It is as large as its content. Lines wrap at `boxWidth`, which
 * also results from setting both `left` and `right`. Raises 'link' with the address of a tapped link.
 */
export class HtmlBox extends TextNode {
  /** Delays loading pictures until `loadPictures` reaches them. */
  lazy = false;
  private markup = Markup.ours('');
  private parts: readonly MarkupPart[] | null = null;
  private inlines: (InlineNode | undefined)[] = [];
  private boxW = Number.NaN;
  private boxH = Number.NaN;

  /** Registers a tap handler that markup can refer to: `<img onClick='name'>`. It receives the pointer event. */
  static registerHandler(name: string, handler: Callback): void {
    handlers.set(name, handler);
  }

  constructor() {
    super();
    this.wordWrap = true;
  }

  get html(): Markup {
    return this.markup;
  }
  /** Throws an error if a tag has no closing ">". */
  set html(value: Markup) {
    const parts = parseMarkup(value.source, this.textStyle);
    this.destroyChildren();
    this.markup = value;
    this.inlines = parts.map((part) => this.makeInline(part));
    this.textChanged();
  }

  /** Adds markup at the end without reloading the existing pictures. */
  append(html: Markup): void {
    const parts = parseMarkup(html.source, this.textStyle);
    this.markup = Markup.ours(this.markup.source + html.source);
    this.inlines.push(...parts.map((part) => this.makeInline(part)));
    this.textChanged();
  }

  /** Width at which lines wrap and within which they are aligned. NaN = as wide as the content. */
  get boxWidth(): number {
    return this.boxW;
  }
  set boxWidth(value: number) {
    this.boxW = value;
    this.textChanged();
  }
  /** Height within which the text is aligned vertically. NaN = as high as the content. */
  get boxHeight(): number {
    return this.boxH;
  }
  set boxHeight(value: number) {
    this.boxH = value;
    this.textChanged();
  }

  // Ignore sizes that are set from outside, for example by a scene made for a plain label: they would squeeze the text.
  override get width(): number {
    return super.width;
  }
  override set width(_value: number) {}
  override get height(): number {
    return super.height;
  }
  override set height(_value: number) {}
  override size(): this {
    return this;
  }
  override stretch(width: number): void {
    if (width !== this.boxW) this.boxWidth = width;
  }

  protected override get areaWidth(): number {
    return this.boxW;
  }
  protected override get areaHeight(): number {
    return this.boxH;
  }

  protected override measure(): Size {
    const { width, height } = this.layout;
    return { width: this.boxW > 0 ? this.boxW : width, height: this.boxH > 0 ? this.boxH : height };
  }

  /** Loads the pending pictures that start above `bottom`, in pixels from the top of the text. */
  loadPictures(bottom: number): void {
    for (const { inline, y } of this.layout.inlines) {
      if (inline instanceof InlinePicture && inline.isWaiting && y <= bottom) inline.load();
    }
  }

  private makeInline(part: MarkupPart): InlineNode | undefined {
    if (part.link !== undefined) this.mouseEnabled ??= true;
    if (!('element' in part)) return undefined;
    const { element, attributes } = part;
    const inline = element === 'clip' ? new InlineClip(attributes) : new InlinePicture(attributes, () => this.boxW);
    const handler = attributes.onclick;
    if (handler) inline.node.on('click', this, this.onPictureTap, [handler]);
    this.addChild(inline.node);
    if (inline instanceof InlinePicture && !this.lazy) inline.load();
    // Listen after `load`: a picture from the cache is part of the first layout and needs no second one.
    inline.node.on('loaded', this, this.textChanged);
    return inline;
  }

  private onPictureTap(name: string, event: PointerEvent): void {
    call(handlers.get(name), event);
  }

  override textChanged(): void {
    this.parts = null;
    super.textChanged();
  }

  protected override flow(): readonly FlowItem[] {
    this.parts ??= parseMarkup(this.markup.source, this.textStyle);
    return this.parts.map((part, index) => {
      const inline = this.inlines[index];
      return inline ? ({ ...part, inline } as InlineItem) : (part as FlowItem);
    });
  }

  protected override childChanged(): void {}

  protected override onResize(): void {
    super.onResize();
    const top = this.layoutTop;
    for (const { inline, x, y } of this.layout.inlines)
      (inline as InlineNode).node.pos(x, y + top).size(inline.width, inline.height);
  }

  /** Taps between the links go to the node below, unless this node has a click listener. */
  override hits(x: number, y: number): boolean {
    if (!super.hits(x, y)) return false;
    return this.hasListener('click') || linkAt(this.layout, x, y - this.layoutTop) !== undefined;
  }

  override event(type: string, data?: unknown): boolean {
    if (type === 'click') this.follow(data as PointerEvent);
    return super.event(type, data);
  }

  private follow(event: PointerEvent): void {
    const { x, y } = this.globalToLocal({ x: event.stageX, y: event.stageY });
    const link = linkAt(this.layout, x, y - this.layoutTop);
    if (link === undefined || !this.hasListener('link')) return;
    // A tap on a link only opens the link, and doesn't count as a tap on the nodes around the text.
    event.stopPropagation();
    this.event('link', link);
  }
}
