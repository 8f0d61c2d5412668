import type { Align } from '../text/TextStyle';
import { ALIGN_FACTOR, LineBox } from './LineBox';

/** Arranges its children in a column. */
export class VBox extends LineBox {
  private ownAlign: Align | undefined;

  override get line(): 'column' {
    return 'column';
  }

  /** Horizontal alignment of the children. If unset, each child keeps its own x. */
  get align(): Align | undefined {
    return this.ownAlign;
  }
  set align(value: Align | undefined) {
    this.ownAlign = value;
    this.refresh();
  }

  protected override arrange(): void {
    if (this.hasFixedHeight) this.shareRoom('height', this.height);
    const { shown } = this;
    const width = this.hasFixedWidth ? this.width : Math.max(0, ...shown.map((child) => child.displayWidth));
    let y = 0;
    for (const child of shown) {
      child.y = y + child.pivotY * Math.abs(child.scaleY);
      y += child.displayHeight + this.space;
      if (!this.ownAlign) continue;
      child.x = (width - child.displayWidth) * ALIGN_FACTOR[this.ownAlign]! + child.pivotX * Math.abs(child.scaleX);
    }
  }
}
