import { type Callback, call } from '../Handler';
import type { Node } from '../Node';
import { Box } from './Box';
import { Button } from './Button';

/** Any node with a `selected` property can be an item of a group. */
export interface GroupItem extends Node {
  selected: boolean;
}

const isItem = (node: Node): node is GroupItem => 'selected' in node;

/** Group of items, such as tabs, of which at most one is selected. Raises 'change' with the new index. */
export abstract class ItemGroup extends Box {
  /** Called with the new index when the selection changes, by a tap or by code. */
  selectHandler: Callback | null = null;
  private index = -1;
  private ownSpace = 0;
  private ownLabels = '';
  private ownSkin = '';
  private runs: 'horizontal' | 'vertical' = 'horizontal';

  protected abstract makeItem(): Button;

  /** The children that can be selected. */
  get items(): readonly GroupItem[] {
    return this.children.filter(isItem);
  }

  get selectedIndex(): number {
    return this.index;
  }
  set selectedIndex(value: number) {
    if (value === this.index) return;
    this.index = value;
    this.showSelection();
    this.event('change', value);
    call(this.selectHandler, value);
  }

  get selectedItem(): GroupItem | null {
    return this.items[this.index] ?? null;
  }

  /** Labels of the items, separated by commas. Setting them replaces all children with one new item per label. */
  get labels(): string {
    return this.ownLabels;
  }
  set labels(value: string) {
    this.destroyChildren();
    this.ownLabels = '';
    if (value) for (const label of value.split(',')) this.addLabel(label);
  }
  /** Skin of the group's buttons, including those that `labels` or `addLabel` creates later. */
  get skin(): string {
    return this.ownSkin;
  }
  set skin(value: string) {
    this.ownSkin = value;
    for (const item of this.items) if (item instanceof Button) item.skin = value;
  }
  /** Gap between two items, in pixels. */
  get space(): number {
    return this.ownSpace;
  }
  set space(value: number) {
    this.ownSpace = value;
    this.sizeChanged();
  }
  get direction(): 'horizontal' | 'vertical' {
    return this.runs;
  }
  set direction(value: 'horizontal' | 'vertical') {
    this.runs = value;
    this.sizeChanged();
  }

  addItem<T extends GroupItem>(item: T): T {
    return this.addChild(item);
  }

  /** Adds a new item with this label at the end. */
  addLabel(label: string): Button {
    this.ownLabels += this.ownLabels ? `,${label}` : label;
    const item = this.makeItem();
    // Analytics report taps by node name. Scenes don't name these items, so number them like the cells of a list.
    item.$varName = `item${this.items.length}`;
    item.skin = this.ownSkin;
    item.label = label;
    return this.addItem(item);
  }

  protected override childChanged(child: Node): void {
    if (isItem(child)) {
      this.bind();
      this.showSelection();
    }
    if (this.hasFixedWidth && this.hasFixedHeight) this.onResize();
    else super.childChanged(child);
  }

  private bind(): void {
    for (const [index, item] of this.items.entries()) item.on('click', this, this.onItemTap, [index]);
  }

  private onItemTap(index: number): void {
    this.selectedIndex = index;
  }

  private showSelection(): void {
    for (const [index, item] of this.items.entries()) {
      if (item.selected !== (index === this.index)) item.selected = index === this.index;
    }
  }

  /** Places the items in a row or column. In a row of fixed width, items created from `labels` are equally wide. */
  protected override onResize(): void {
    const items = this.items.filter((item) => item.visible);
    const across = this.runs === 'horizontal';
    if (this.ownLabels && across && this.hasFixedWidth) {
      const width = this.shareOf(items.length);
      for (const item of items) item.width = width;
    }
    this.place(items, across);
  }

  protected shareOf(count: number): number {
    return (this.width - this.ownSpace * (count - 1)) / count;
  }

  /** Positions the items one after another, beginning at `start`. Returns the end of the last item in pixels. */
  protected place(items: readonly GroupItem[], across: boolean, start = 0): number {
    let at = start;
    for (const item of items) {
      if (across) item.x = at + item.pivotX * item.scaleX;
      else item.y = at + item.pivotY * item.scaleY;
      at += (across ? item.displayWidth : item.displayHeight) + this.ownSpace;
    }
    return at - this.ownSpace;
  }
}
