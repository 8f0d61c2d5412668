import { clock } from '../Clock';
import { Node, type Size } from '../Node';
import { ScrollArea } from './ScrollArea';

export type ScrollDirection = 'vertical' | 'horizontal' | 'both' | 'none';

/** Contains the children of a panel and calls `changed` when one of them changes. */
class PanelContent extends Node {
  changed: () => void = () => {};

  protected override childChanged(): void {
    this.changed();
  }

  get extent(): Size {
    const { width, height } = this.measure();
    return { width: width * this.scaleX, height: height * this.scaleY };
  }
}

/** Scrollable container for any nodes. Its children are added to `content`, not to the panel itself. */
export class Panel extends ScrollArea {
  declare readonly content: PanelContent;
  private way: ScrollDirection = 'vertical';

  constructor() {
    super(new PanelContent());
    this.content.changed = () => this.contentChanged();
    this.scroll = 'vertical';
  }

  get scroll(): ScrollDirection {
    return this.way;
  }
  set scroll(value: ScrollDirection) {
    this.way = value;
    this.vScrollBar.touchScrollEnable = value === 'vertical' || value === 'both';
    this.hScrollBar.touchScrollEnable = value === 'horizontal' || value === 'both';
  }

  private contentChanged(): void {
    if (this.hasFixedWidth && this.hasFixedHeight) clock.callLater(this, this.refresh);
    else this.sizeChanged();
  }

  /**
   * Updates the scroll range to the size of the content. Also runs at the end of each frame in which the content
   * changed.
   */
  refresh(): void {
    if (this.destroyed) return;
    const { width, height } = this.content.extent;
    this.setExtent(width, height);
  }

  scrollTo(x: number, y: number): void {
    this.refresh();
    this.hScrollBar.value = x;
    this.vScrollBar.value = y;
  }

  protected override measure(): Size {
    return this.content.extent;
  }

  protected override onResize(): void {
    this.content.size(this.width, this.height);
    this.refresh();
  }

  protected override childChanged(): void {}

  override get numChildren(): number {
    return this.content.numChildren;
  }
  override addChild<T extends Node>(child: T): T {
    return this.content.addChild(child);
  }
  override addChildAt<T extends Node>(child: T, index: number): T {
    return this.content.addChildAt(child, index);
  }
  override removeChild<T extends Node>(child: T): T {
    return this.content.removeChild(child);
  }
  override removeChildAt(index: number): Node | null {
    return this.content.removeChildAt(index);
  }
  override removeChildren(): void {
    this.content.removeChildren();
  }
  override destroyChildren(): void {
    if (this.destroyed) super.destroyChildren();
    else this.content.destroyChildren();
  }
  override getChildAt(index: number): Node | null {
    return this.content.getChildAt(index);
  }
  override getChildIndex(child: Node): number {
    return this.content.getChildIndex(child);
  }
  override setChildIndex(child: Node, index: number): void {
    this.content.setChildIndex(child, index);
  }
  override getChildByName(name: string): Node | null {
    return this.content.getChildByName(name);
  }
  override sortChildren(compare: (a: Node, b: Node) => number): void {
    this.content.sortChildren(compare);
  }
}
