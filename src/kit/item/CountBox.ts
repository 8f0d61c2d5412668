import type { Button } from '#engine/ui/Button';
import { Utils } from '#framework/util/Utils';
import { CountBoxUI } from '#ui/kit/item/CountBox';

/** Lets the player choose a number with buttons or by typing. Raises 'change' with each new number. */
export class CountBox extends CountBoxUI {
  /** Minimum for typed numbers. Invalid input is replaced by this number. */
  leastTyped = 1;
  private ownCount = 1;
  private ownMax = 1;

  constructor() {
    super();
    this.bindStep(this.btnReduce, -1);
    this.bindStep(this.btnAdd, 1);
    this.btnMax.clickHandler = () => this.step(Number.POSITIVE_INFINITY);
    this.choose(1);
    // Clear the input on focus, so that typed digits replace the old number.
    this.input.on('focus', this, () => {
      this.input.text = '';
    });
    this.input.on('change', this, () => {
      const { text, focus } = this.input;
      if (focus && !text) return;
      const typed = Number(text);
      this.choose(Number.isInteger(typed) ? Math.max(typed, this.leastTyped) : this.leastTyped);
    });
  }

  /** Makes the button `btnMax` add this number. By default, the button selects the maximum. */
  set leap(by: number) {
    this.btnMax.label = `+${by}`;
    this.btnMax.clickHandler = () => this.step(by);
  }

  get count(): number {
    return this.ownCount;
  }

  /** Chosen number, limited to the range from 1 to `max`; 0 if `max` is 0. */
  set count(value: number) {
    this.choose(Math.max(value, 1));
  }

  private choose(value: number): void {
    const count = Math.max(Math.min(value, this.ownMax), 0);
    const isNew = count !== this.ownCount;
    this.ownCount = count;
    const { input } = this;
    input.prompt = String(count);
    // Show the new number, but leave a focused empty input empty: the player is about to type.
    if (input.text || !input.focus) input.text = input.prompt;
    // Grey, not disabled: a button that is held down has to receive 'mouseup' to stop counting.
    this.btnReduce.gray = count <= 1;
    this.btnAdd.gray = this.btnMax.gray = count >= this.ownMax;
    if (isNew) this.event('change', count);
  }

  get max(): number {
    return this.ownMax;
  }

  set max(value: number) {
    this.ownMax = value;
    this.count = this.ownCount;
  }

  /**
   * Calls `redraw`, which may reset the count. Then selects the player's old choice again, limited to the new maximum.
   */
  keepChoice(redraw: () => void): void {
    const { count } = this;
    redraw();
    this.count = count;
  }

  private bindStep(button: Button, by: number): void {
    button.clickHandler = () => this.step(by);
    button.on('mousedown', this, () => Utils.startFuncTick(this, () => this.step(by)));
    for (const end of ['mouseup', 'mouseout']) button.on(end, this, Utils.stopFuncTick);
  }

  private step(by: number): void {
    this.count = this.ownCount + by;
  }
}
