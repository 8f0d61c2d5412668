import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import { Script } from '#engine/Script';
import type { Label } from '#engine/ui/Label';

const RISE = '#57a74f';
const FALL = '#ea4d49';
const LASTS = 500;

/** On a label with a number: its colour tells for a moment that it rose or fell, and it leaps with it. */
export class CommonLabelEffectScript extends Script {
  private last: number | null = null;
  private color = '';
  private isFalling = false;

  /** The first one has nothing to be compared with. */
  updateNumber(value: number): void {
    const { last } = this;
    this.last = value;
    if (last === null || value === last) return;
    if (value > last) this.numberAdd();
    else this.numberSub();
  }

  /** What comes next counts something else. */
  forget(): void {
    this.numberRestore();
    this.last = null;
  }

  /** A fall is not hidden by the rise that follows it. */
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
    label.sway.from({ scaleX: 1.3, scaleY: 1.3 }, LASTS, ease.swingOut);
    clock.once(LASTS, this, this.numberRestore);
  }

  override onDestroy(): void {
    clock.clearAll(this);
  }
}
