import type { Button } from '#engine/ui/Button';
import { Utils } from '#framework/util/Utils';
import { CountBoxUI } from '#ui/kit/item/CountBox';

/** Chooses how many: by steps, by holding a button, by typing, or all. Raises 'change' with every new count. */
export class CountBox extends CountBoxUI {
  /** What any text that is no count of things stands for. */
  leastTyped = 1;
  private ownCount = 1;
  private ownMax = 1;

  constructor() {
    super();
    this.bindStep(this.btnReduce, -1);
    this.bindStep(this.btnAdd, 1);
    this.btnMax.clickHandler = () => this.step(Number.POSITIVE_INFINITY);
    this.choose(1);
    // She writes another number, and not a digit before or behind the one that stands there.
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

  /** The last button takes a large step in place of all. */
  set leap(by: number) {
    this.btnMax.label = `+${by}`;
    this.btnMax.clickHandler = () => this.step(by);
  }

  get count(): number {
    return this.ownCount;
  }

  /** At least 1, as long as there is one. */
  set count(value: number) {
    this.choose(Math.max(value, 1));
  }

  private choose(value: number): void {
    const count = Math.max(Math.min(value, this.ownMax), 0);
    const isNew = count !== this.ownCount;
    this.ownCount = count;
    const { input } = this;
    input.prompt = String(count);
    // News of her money may come before her first digit.
    if (input.text || !input.focus) input.text = input.prompt;
    // Grey, not disabled: a finger that holds one down must still be heard when it lets go.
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

  /** Her choice outlives a redraw that would begin anew, as far as there is enough for it. */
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
