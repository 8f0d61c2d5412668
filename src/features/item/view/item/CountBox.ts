import { CountBoxUI } from '#ui/item/item/CountBox';

/** Chooses how many: by steps, by typing, or all. Raises 'change' with every new count. */
export class CountBox extends CountBoxUI {
  override $varName = 'CountBox';
  private ownCount = 1;
  private ownMax = 1;

  constructor() {
    super();
    this.btnReduce.clickHandler = () => this.step(-1);
    this.btnAdd.clickHandler = () => this.step(1);
    this.btnMax.clickHandler = () => {
      this.count = this.ownMax;
    };
    this.input.text = '1';
    this.input.on('change', this, () => {
      this.count = Number(this.input.text);
    });
  }

  get count(): number {
    return this.ownCount;
  }

  /** At least 1, as long as there is one. */
  set count(value: number) {
    const count = Math.max(Math.min(Math.max(value, 1), this.ownMax), 0);
    const isNew = count !== this.ownCount;
    this.ownCount = count;
    this.input.text = String(count);
    if (isNew) this.event('change', count);
  }

  get max(): number {
    return this.ownMax;
  }

  set max(value: number) {
    this.ownMax = value;
    this.count = this.ownCount;
  }

  private step(by: number): void {
    this.count = this.ownCount + by;
  }
}
