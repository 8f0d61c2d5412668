import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import { Script } from '#engine/Script';
import type { Label } from '#engine/ui/Label';

const RISE = '#57a74f';
const FALL = '#ea4d49';
const HIGHLIGHT_MS = 500;

/** Highlights changes of the number in a label for half a second: green after a rise, red after a fall. */
export class CommonLabelEffectScript extends Script {
  private last: number | null = null;
  private color = '';
  private isFalling = false;

  /** Highlights the label if the value differs from that of the previous call. The first call only stores the value. */
  updateNumber(value: number): void {
    const { last } = this;
    this.last = value;
    if (last === null || value === last) return;
    if (value > last) this.numberAdd();
    else this.numberSub();
  }

  /**
   * Ends the highlight and forgets the previous value. Call this when the label is about to show a different quantity.
   */
  forget(): void {
    this.numberRestore();
    this.last = null;
  }

  /** Highlights the label in green. Does nothing while the red highlight is visible. */
  numberAdd(): void {
    if (!this.isFalling) this.flash(RISE);
  }

  numberSub(): void {
    this.flash(FALL);
    this.isFalling = true;
  }

  numberRestore(): void {
    clock.clear(this, this.numberRestore);
    if (this.color) (this.owner as Label).color = this.color;
    this.color = '';
    this.isFalling = false;
  }

  private flash(color: string): void {
    this.numberRestore();
    const label = this.owner as Label;
    this.color = label.color;
    label.color = color;
    label.sway.from({ scaleX: 1.3, scaleY: 1.3 }, HIGHLIGHT_MS, ease.swingOut);
    clock.once(HIGHLIGHT_MS, this, this.numberRestore);
  }

  override onDestroy(): void {
    clock.clearAll(this);
  }
}
