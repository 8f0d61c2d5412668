import type { Node } from '../Node';
import { Box } from './Box';

/** Base class of rows and columns, which place their visible children one after another. */
export abstract class LineBox extends Box {
  private ownSpace = 0;

  /** Gap between two children, in pixels. */
  get space(): number {
    return this.ownSpace;
  }
  set space(value: number) {
    this.ownSpace = value;
    this.refresh();
  }

  protected abstract arrange(): void;

  /** Updates the positions of the children. */
  refresh(): void {
    this.sizeChanged();
  }

  protected override onResize(): void {
    this.arrange();
  }

  protected override childChanged(child: Node): void {
    if (this.hasFixedWidth && this.hasFixedHeight) this.arrange();
    else super.childChanged(child);
  }

  protected get shown(): readonly Node[] {
    return this.children.filter((child) => child.visible);
  }

  /** Distributes the remaining space among the children whose `grow` is above 0, in proportion to `grow`. */
  protected shareRoom(side: 'width' | 'height', room: number): void {
    const { shown } = this;
    const total = shown.reduce((sum, child) => sum + child.grow, 0);
    if (total === 0) return;
    const isAcross = side === 'width';
    const taken = shown.reduce(
      (sum, child) => {
        if (child.grow > 0) return sum;
        return sum + (isAcross ? child.displayWidth : child.displayHeight);
      },
      this.ownSpace * (shown.length - 1),
    );
    const spare = Math.max(0, room - taken);
    for (const child of shown) {
      const scale = Math.abs(isAcross ? child.scaleX : child.scaleY) || 1;
      if (child.grow > 0) child[side] = (spare * child.grow) / total / scale;
    }
  }
}

/** Share of the free space before a child, by alignment: 0 for left and top, 1 for right and bottom. */
export const ALIGN_FACTOR: Readonly<Record<string, number>> = {
  top: 0,
  left: 0,
  middle: 0.5,
  center: 0.5,
  bottom: 1,
  right: 1,
};
