import { type Callback, call } from '../Handler';
import type { Size } from '../Node';
import type { PointerEvent } from '../Stage';
import { type FlowItem, type InlineElement, type InlineItem, linkAt } from '../text/layout';
import { Markup, type MarkupPart, parseMarkup, styleEntries, type TagAttributes } from '../text/markup';
import { TextNode } from '../text/TextNode';
import { Clip } from './Clip';
import { Image } from './Image';

/** Handlers for taps on pictures, by the name that markup uses in `onClick`. */
const handlers = new Map<string, Callback>();

/** Picture inside rich text. Uses the size set in the markup, otherwise the size of the image file. */
class InlinePicture implements InlineElement {
  readonly node = new Image();
  isWaiting = true;

  private readonly said: TagAttributes;

  /** `room` returns the text width in pixels. Pictures can't be wider. Widths in percent refer to this value. */
  constructor(
    private readonly attributes: TagAttributes,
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
  /** Scale that shrinks a picture to the width of the text. 1 if the picture fits. */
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
class InlineClip implements InlineElement {
  readonly node = new Clip();
  readonly width: number;
  readonly height: number;

  constructor(attributes: TagAttributes) {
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
      // Show nothing until the timer's first tick, which then shows the animation's first cell.
      node.index = -1;
      node.play();
    }
    this.width = node.clipWidth * scale;
    this.height = node.clipHeight * scale;
  }
}

type InlineNode = InlinePicture | InlineClip;

/** Rich text with pictures and links. Wraps at `boxWidth`. Raises 'link' with the address of a tapped link. */
export class HtmlBox extends TextNode {
  /** Whether pictures are loaded only when `loadPictures` is called, instead of at once. */
  lazy = false;
  private markup = Markup.ours('');
  private parts: readonly MarkupPart[] | null = null;
  private inlines: (InlineNode | undefined)[] = [];
  private boxW = Number.NaN;
  private boxH = Number.NaN;

  /** Registers a handler for taps on pictures with `<img onClick='name'>`. The handler receives the pointer event. */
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
  /** Replaces the shown text. Throws an error if a tag in the markup has no closing ">". */
  set html(value: Markup) {
    const parts = parseMarkup(value.source, this.textStyle);
    this.destroyChildren();
    this.markup = value;
    this.inlines = parts.map((part) => this.makeInline(part));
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

  // Setting `width` or `height` has no effect: use `boxWidth` and `boxHeight`. Scenes contain sizes that were made for
  // plain labels and would squeeze rich text.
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

  /** Loads waiting pictures (see `lazy`) that begin above `bottom`, in pixels from the top of the text. */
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
    // Listen only after `load`: a cached picture has loaded by now, and needs no second layout.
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

  /** Only accepts taps on links, unless the text has a click listener. Other taps go to the node below. */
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
    // Don't pass the tap on to click listeners of the surrounding nodes.
    event.stopPropagation();
    this.event('link', link);
  }
}
