import { Graphics } from 'pixi.js';
import { Node } from '../Node';
import { ScrollBar } from './ScrollBar';

/** Base class of lists and panels: shows a part of its content, which the player can scroll. */
export abstract class ScrollArea extends Node {
  readonly vScrollBar = new ScrollBar(true);
  readonly hScrollBar = new ScrollBar(false);
  /** Visible margin around the area, in pixels. Keeps badges on the corners of cells from being cut off. */
  edge = 0;
  private cover: Graphics | null = null;

  protected constructor(readonly content: Node) {
    super();
    this.clip = true;
    super.addChildAt(content, 0);
    for (const bar of this.bars) {
      super.addChildAt(bar, this.children.length);
      bar.attach(this, content);
      bar.on('change', this, this.onScroll);
    }
  }

  protected get bars(): readonly ScrollBar[] {
    return [this.vScrollBar, this.hScrollBar];
  }

  get vScrollBarSkin(): string {
    return this.vScrollBar.skin;
  }
  set vScrollBarSkin(value: string) {
    this.vScrollBar.skin = value;
  }

  protected onScroll(): void {
    this.content.pos(-this.hScrollBar.value, -this.vScrollBar.value);
  }

  /** Updates the scroll range to the size of the content, and masks content that is larger than the area. */
  protected setExtent(width: number, height: number): void {
    const view = { width: this.width, height: this.height };
    this.vScrollBar.setRange(0, Math.max(0, height - view.height), view.height);
    this.hScrollBar.setRange(0, Math.max(0, width - view.width), view.width);
    this.vScrollBar.pos(view.width - this.vScrollBar.width, 0).height = view.height;
    this.hScrollBar.pos(0, view.height - this.hScrollBar.height).width = view.width;
    this.setCover(width > view.width || height > view.height);
  }

  /** Adds or removes the mask. Each mask costs draw calls, so there is none while all content fits. */
  private setCover(on: boolean): void {
    if (on && !this.cover) {
      this.cover = this.addOwn(new Graphics().rect(0, 0, 1, 1).fill(0xffffff));
      this.content.view.mask = this.cover;
    } else if (!on && this.cover) {
      this.content.view.mask = null;
      this.removeOwn(this.cover);
      this.cover.destroy();
      this.cover = null;
    }
    const { edge } = this;
    this.cover?.position.set(-edge, -edge);
    this.cover?.scale.set(this.width + 2 * edge, this.height + 2 * edge);
  }
}
