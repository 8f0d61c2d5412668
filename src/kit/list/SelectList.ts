import { type Callback, call, Handler } from '#engine/Handler';
import { hooks } from '#engine/hooks';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { SysLog } from '#framework/log/loggers';
import { AutoSizeList } from './AutoSizeList';

interface SelectableCell extends Node {
  setSelected?(selected: boolean): void;
}

/** List with single or multiple selection. It calls `setSelected` on its cells. */
export class SelectList<T = any, C extends Node = any> extends AutoSizeList<T, C> {
  private single = false;
  private multi = false;
  private chosen: readonly number[] = [];
  private clickOnly = false;
  private hearsDoubleClick = false;
  private spreads = false;
  private isForbidden: (index: number) => boolean = () => false;
  private mouseFn: Callback | null = null;
  private renderFn: Callback | null = null;

  constructor() {
    super();
    this.renderHandler = Handler.build(this, this.onRender);
    this.tapHandler = (_item, _cell, index, tap) => this.onTap(index, tap);
  }

  get singleSelectEnable(): boolean {
    return this.single;
  }
  set singleSelectEnable(value: boolean) {
    if (this.multi) SysLog.error('靠！单选双选不能一起设！');
    this.single = value;
  }
  get multiSelectEnable(): boolean {
    return this.multi;
  }
  set multiSelectEnable(value: boolean) {
    if (this.single) SysLog.error('靠！单选双选不能一起设！');
    this.multi = value;
  }

  /**
   * Sets the handler for taps on elements. Its arguments are the event, the element's index, and whether the element
   * was selected before the tap. Without `clickOnly`, the handler also gets 'mousedown' and 'mouseup' events and, with
   * `needDoubleClick`, 'doubleclick' events.
   */
  addMouseFn(handler: Callback, clickOnly = false, needDoubleClick = false): void {
    this.mouseFn = handler;
    this.clickOnly = clickOnly;
    this.hearsDoubleClick = needDoubleClick;
    this.bindCells();
  }
  /** Sets which elements the player can't select: those for which `filter` returns true. */
  addSelectFilterFn(filter: (index: number) => boolean): void {
    this.isForbidden = filter;
  }
  /**
   * Sets the function that fills each cell. If `toCenter` is true and the elements don't fill a row, their cells are
   * spread evenly over the width of the list.
   */
  addRenderFn(handler: Callback, toCenter = false): void {
    this.renderFn = handler;
    this.spreads = toCenter;
  }

  override get array(): readonly T[] {
    return super.array;
  }
  override set array(value: readonly T[] | null | undefined) {
    if (Math.max(-1, ...this.chosen) >= (value?.length ?? 0)) this.chosen = [];
    super.array = value;
  }

  override get selectedIndex(): number {
    return super.selectedIndex;
  }
  override set selectedIndex(value: number) {
    if (this.multi || !this.single) SysLog.error('靠！只用于单选！');
    if (value === this.selection || this.isForbidden(value)) return;
    const old = this.selection;
    this.selection = value;
    this.setSelected(old, false);
    this.setSelected(value, true);
    call(this.selectHandler, value);
  }

  get multiSelectedIndex(): readonly number[] {
    return this.chosen;
  }
  set multiSelectedIndex(value: readonly number[]) {
    this.chosen = value;
    this.refresh();
  }

  override hasSelected(index: number): boolean {
    if (this.single) return index === this.selection;
    return this.multi && this.chosen.includes(index);
  }

  /** Draws the cell of an element as selected or not, if the cell is visible. Doesn't change the selection. */
  setSelected(index: number, selected: boolean): void {
    (this.getCell(index) as SelectableCell | null)?.setSelected?.(selected);
  }

  /** Selects an element, or deselects a selected one. Only for lists with multiple selection. */
  setMultiSelect(index: number): void {
    if (!this.multi || this.isForbidden(index)) return;
    const selected = !this.chosen.includes(index);
    this.chosen = selected ? [...this.chosen, index] : this.chosen.filter((other) => other !== index);
    this.setSelected(index, selected);
  }

  unSelectAll(): void {
    if (this.single) this.selectedIndex = -1;
    if (this.multi) this.multiSelectedIndex = [];
  }

  protected override bindCell(cell: C): void {
    super.bindCell(cell);
    if (!this.mouseFn || this.clickOnly) return;
    for (const type of ['mousedown', 'mouseup', ...(this.hearsDoubleClick ? ['doubleclick'] : [])]) {
      cell.on(type, this, this.onMouse);
    }
  }

  private onTap(index: number, tap: PointerEvent): void {
    const wasSelected = this.hasSelected(index);
    if (this.single) this.selectedIndex = index;
    else this.setMultiSelect(index);
    call(this.mouseFn, tap, index, wasSelected);
  }

  private onMouse(event: PointerEvent): void {
    call(this.mouseFn, event, this.indexOf(event.currentTarget), false);
  }

  private onRender(cell: SelectableCell, index: number): void {
    try {
      if (this.spreads && this.length < this.repeatX) {
        const gap = (this.width - cell.width * this.length) / (this.length + 1);
        cell.x = gap * (index + 1) + cell.width * index;
      }
      call(this.renderFn, cell, index);
    } catch (error) {
      hooks.failed(error, 'list');
    }
    cell.setSelected?.(this.hasSelected(index) && !this.isForbidden(index));
  }
}
