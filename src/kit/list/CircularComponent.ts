import { clock } from '#engine/Clock';
import { type Callback, call, Handler } from '#engine/Handler';
import { Node } from '#engine/Node';

/** Item that `CircularComponent` places on the rim of its wheel. */
export interface CircularItem extends Node {
  readonly radius: number;
  copy(): CircularItem;
  /** Angle on the rim in radians, set by the wheel: 0 = right of the centre, π/2 = below it. */
  radian: number;
  selected: boolean;
}

/** Vertical centre of the wheel: half of the design height of 1334 pixels. */
const CENTER_Y = 667;
const VISIBLE = 5;

/**
 * Wheel of selectable items, of which up to five are visible on the lower rim. When the first or last visible item is
 * selected, the wheel turns by one item to show the next.
 */
export class CircularComponent<T = any> extends Node {
  radius = 0;
  item: CircularItem | null = null;
  /** Called for each item when `array` is set, with the item and its index. */
  renderHander: Callback | null = null;
  /** Called with the index of the newly selected item. */
  selectHander: Callback | null = null;
  private host: Node | null = null;
  private data: readonly T[] = [];
  private items: CircularItem[] = [];
  private index = -1;
  /** Angles in radians: `arc` is the visible part of the wheel's rim, `step` the distance between two items. */
  private arc = 0;
  private step = 0;
  private turn = { whole: 0, done: 0 };

  get owner(): Node | null {
    return this.host;
  }
  set owner(value: Node | null) {
    this.host = value;
    if (!value) return;
    value.addChild(this);
    this.mouseThrough = true;
    this.pos(value.width / 2, CENTER_Y);
  }

  build(): void {
    const { radius } = this;
    const itemRadius = this.item?.radius ?? 0;
    if (radius < itemRadius) throw new Error(`参数错误: 圆盘半径${radius}圆盘item半径${itemRadius}`);
    this.arc = this.x <= radius ? 2 * Math.asin(this.x / radius) : Math.PI;
    this.step = 4 * Math.asin(itemRadius / (2 * radius));
  }

  get array(): readonly T[] {
    return this.data;
  }
  set array(value: readonly T[] | null | undefined) {
    this.stopTurn();
    for (const item of this.items) item.destroy();
    this.data = value ?? [];
    const middle = (Math.min(VISIBLE, this.data.length) - 1) / 2;
    this.items = this.data.map((_, index) => {
      const item = this.item!.copy();
      item.radian = Math.PI / 2 + this.step * (middle - index);
      item.on('click', this, this.onTap, [index]);
      return item;
    });
    for (const [index, item] of this.items.entries()) {
      this.showInArc(item);
      call(this.renderHander, item, index);
      this.place(item);
    }
  }

  get selectedIndex(): number {
    return this.index;
  }
  set selectedIndex(value: number) {
    if (value === this.index) return;
    this.index = value;
    if (value === -1) return;
    this.applySelection(value);
    call(this.selectHander, value);
  }

  private onTap(index: number): void {
    this.selectedIndex = index;
  }

  private applySelection(selected: number): void {
    this.stopTurn();
    for (const [index, item] of this.items.entries()) item.selected = index === selected;
    if (this.items.length <= VISIBLE) return;
    const shown = [...this.items.keys()].filter((index) => this.items[index]!.parent === this);
    const margin = (this.arc - VISIBLE * this.step) / 2;
    if (selected === shown[0] && selected > 0) this.startTurn(margin - this.step);
    else if (selected === shown.at(-1) && selected < this.items.length - 1) this.startTurn(this.step - margin);
  }

  private startTurn(angle: number): void {
    this.turn = { whole: angle, done: 0 };
    this.frameLoop(1, this.onTurn);
  }

  private stopTurn(): void {
    this.clearTimer(this.onTurn);
  }

  private onTurn(): void {
    const { whole, done } = this.turn;
    if (Math.abs(done) >= Math.abs(whole)) {
      this.stopTurn();
      return;
    }
    const part = whole / Math.max(1, clock.delta);
    this.turn.done += part;
    for (const item of this.items) {
      item.radian += part;
      this.showInArc(item);
      this.place(item);
    }
  }

  private showInArc(item: CircularItem): void {
    const isShown = Math.abs(item.radian - Math.PI / 2) <= this.arc / 2;
    if (isShown && item.parent !== this) this.addChild(item);
    else if (!isShown) item.removeSelf();
  }

  private place(item: CircularItem): void {
    const x = this.radius * Math.cos(item.radian);
    item.pos(x, Math.sqrt(this.radius ** 2 - x ** 2));
  }

  protected override onDestroy(): void {
    for (const handler of [this.renderHander, this.selectHander]) if (handler instanceof Handler) handler.recover();
    for (const item of [...this.items, this.item]) item?.destroy();
    this.items = [];
    this.item = null;
  }
}
