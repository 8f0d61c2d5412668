import type { VAlign } from '../text/TextStyle';
import { LineBox, SHARE } from './LineBox';

/** A row. */
export class HBox extends LineBox {
  private ownAlign: VAlign | undefined;

  override get line(): 'row' {
    return 'row';
  }

  /** How the children stand in the height of the row; unset, each keeps its own y. */
  get align(): VAlign | undefined {
    return this.ownAlign;
  }
  set align(value: VAlign | undefined) {
    this.ownAlign = value;
    this.refresh();
  }

  protected override arrange(): void {
    if (this.hasFixedWidth) this.shareRoom('width', this.width);
    const { shown } = this;
    const height = this.hasFixedHeight ? this.height : Math.max(0, ...shown.map((child) => child.displayHeight));
    let x = 0;
    for (const child of shown) {
      child.x = x + child.pivotX * Math.abs(child.scaleX);
      x += child.displayWidth + this.space;
      if (!this.ownAlign) continue;
      child.y = (height - child.displayHeight) * SHARE[this.ownAlign]! + child.pivotY * Math.abs(child.scaleY);
    }
  }
}
