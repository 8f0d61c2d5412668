import type { VAlign } from '../text/TextStyle';
import { Label } from './Label';
import { ALIGN_FACTOR, LineBox } from './LineBox';

/** Minimum scale of labels that shrink to fit a row, so that their text stays legible. */
const MIN_LABEL_SCALE = 0.5;

/** Arranges its children in a row. If they don't fit, labels with `shrink` get smaller. */
export class HBox extends LineBox {
  private ownAlign: VAlign | undefined;

  override get line(): 'row' {
    return 'row';
  }

  /** Vertical alignment of the children. If unset, each child keeps its own y. */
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
      child.y = (height - child.displayHeight) * ALIGN_FACTOR[this.ownAlign]! + child.pivotY * Math.abs(child.scaleY);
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
    const share = Math.max(MIN_LABEL_SCALE, (this.width - taken) / wanted);
    for (const label of labels) label.room = share < 1 ? label.fullWidth * share : Number.POSITIVE_INFINITY;
  }
}
