import type { Size } from '../Node';
import { Button } from './Button';
import type { Label } from './Label';

const GAP = 10;

/** Check box with its label on the right. */
export class CheckBox extends Button {
  constructor() {
    super();
    this.toggle = true;
  }

  /** Number of state pictures in the skin. By default two: unchecked and checked. */
  override get stateNum(): number {
    return this.look.stateNum ?? 2;
  }

  protected override get state(): number {
    return this.selected ? this.stateNum - 1 : 0;
  }

  protected override get faceSize(): Size {
    const { width, height } = this.part ?? { width: 0, height: 0 };
    const scale = this.hasFixedHeight && height > 0 ? this.height / height : 1;
    return { width: width * scale, height: height * scale };
  }

  protected override measure(): Size {
    const { width, height } = this.faceSize;
    if (!this.label) return super.measure();
    const label = this.labelNode;
    return { width: width + GAP + label.contentWidth, height: Math.max(height, label.contentHeight) };
  }

  protected override childChanged(): void {
    this.sizeChanged();
  }

  protected override placeLabel(label: Label): void {
    const { width, height } = this.faceSize;
    label.pos(width + GAP, (height - label.contentHeight) / 2);
  }
}
