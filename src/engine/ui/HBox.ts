import type { VAlign } from '../text/TextStyle';
import { Label } from './Label';
import { LineBox, SHARE } from './LineBox';

/** However full a row is, its letters can be read. */
const LEAST_LETTERS = 0.5;

/** A row. Labels that may shrink do so when it is too full. */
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
    if (this.hasFixedWidth) {
      this.shrinkLabels();
      this.shareRoom('width', this.width);
    }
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

  private shrinkLabels(): void {
    const { shown } = this;
    const labels = shown.filter(
      (child): child is Label => child instanceof Label && child.shrink && !child.hasFixedWidth && child.grow === 0,
    );
    if (labels.length === 0) return;
    const others = shown.filter((child) => child.grow === 0 && !labels.includes(child as Label));
    const taken = others.reduce((sum, child) => sum + child.displayWidth, this.space * (shown.length - 1));
    const wanted = labels.reduce((sum, { fullWidth }) => sum + fullWidth, 0);
    const share = Math.max(LEAST_LETTERS, (this.width - taken) / wanted);
    for (const label of labels) label.room = share < 1 ? label.fullWidth * share : Number.POSITIVE_INFINITY;
  }
}
