import { clock } from '../Clock';
import { ease } from '../ease';
import { type Callback, call } from '../Handler';
import { hooks } from '../hooks';
import { Node, type Size } from '../Node';
import type { PointerEvent } from '../Stage';
import { Box } from './Box';
import { ScrollArea } from './ScrollArea';
import type { ScrollBar } from './ScrollBar';

/** Node that shows one element of a list. The list sets `dataSource`, and `selected` if the node has it. */
export interface Cell extends Node {
  dataSource?: unknown;
  selected?: boolean;
}

/** Type of the element that a cell shows. */
export type CellData<C> = C extends { dataSource: infer T } ? T : any;

type CellClass<C> = new () => C;
/** Class of the cells, or a function that creates a cell. */
export type CellSource<C extends Node = Node> = CellClass<C> | (() => C);

type TapHandler<T, C> = (item: T, cell: C, index: number, tap: PointerEvent) => unknown;

/** Distance in pixels over which new cells slide into the list. */
const RISE = 40;
const RISE_MS = 260;
const LINE_MS = 22;
/** Number of frames over which the visible cells are filled, to avoid a single slow frame. */
const FILL_FRAMES = 3;

const isClass = <C extends Node>(source: CellSource<C>): source is CellClass<C> => source.prototype instanceof Node;

/** Parent of all cells. Ignores their anchors `left` and `right`, because the list itself places the cells. */
class Cells extends Box {
  override get line(): 'row' {
    return 'row';
  }
}

/** Scrolling list or grid. Shows the elements of `array` in cells, which are reused when they scroll out of sight. */
export class List<T = any, C extends Node = any> extends ScrollArea {
  /** Called with the cell and its index each time a cell is filled. */
  renderHandler: Callback | null = null;
  /** Called with the new index when the selection changes, by a tap or by code. */
  selectHandler: Callback | null = null;
  protected data: readonly T[] = [];
  private highest = Number.POSITIVE_INFINITY;
  private source: CellSource<C> | null = null;
  private columnsWanted = 0;
  private rowsWanted = 0;
  private gapX = 0;
  private gapY = 0;
  private across: 'vertical' | 'horizontal' | 'none' = 'vertical';
  protected selection = -1;
  private tapped: TapHandler<T, C> | null = null;
  private selects = false;
  private first: Size | null = null;
  private readonly shown = new Map<number, C>();
  private spare: C[] = [];
  /** Indexes of visible elements whose cells are still to be filled. */
  private unfilled = new Set<number>();

  constructor() {
    super(new Cells());
    this.scroll = 'vertical';
    for (const bar of this.bars) bar.on('reachend', this, this.onReachEnd);
  }

  get itemRender(): CellSource<C> | null {
    return this.source;
  }
  set itemRender(value: CellSource<C> | null) {
    if (value === this.source) return;
    // Discard the old elements: the new cells may need elements of another type.
    if (this.source) this.data = [];
    this.source = value;
    this.dropCells();
    this.refresh();
  }

  /**
   * Columns of a vertical list; 0 = as many as fit. In a horizontal list without a width: columns visible at once, such
   * as 4.5 to hint that the list scrolls.
   */
  get repeatX(): number {
    return this.columnsWanted;
  }
  set repeatX(value: number) {
    this.columnsWanted = value;
    this.refresh();
  }
  /** Rows of a horizontal list; 0 = as many as fit. In a vertical list without a height: rows visible at once. */
  get repeatY(): number {
    return this.rowsWanted;
  }
  set repeatY(value: number) {
    this.rowsWanted = value;
    this.refresh();
  }
  get spaceX(): number {
    return this.gapX;
  }
  set spaceX(value: number) {
    this.gapX = value;
    this.refresh();
  }
  get spaceY(): number {
    return this.gapY;
  }
  set spaceY(value: number) {
    this.gapY = value;
    this.refresh();
  }
  /** Maximum height in pixels if no height is set. The list grows with its rows up to this height, then it scrolls. */
  get maxHeight(): number {
    return this.highest;
  }
  set maxHeight(value: number) {
    this.highest = value;
    this.refresh();
  }
  /** Direction in which the list scrolls. */
  get scroll(): 'vertical' | 'horizontal' | 'none' {
    return this.across;
  }
  set scroll(value: 'vertical' | 'horizontal' | 'none') {
    this.endFilling();
    this.across = value;
    this.vScrollBar.touchScrollEnable = value === 'vertical';
    this.hScrollBar.touchScrollEnable = value === 'horizontal';
    this.refresh();
  }
  protected get isHorizontal(): boolean {
    return this.across === 'horizontal';
  }
  get scrollBar(): ScrollBar {
    return this.isHorizontal ? this.hScrollBar : this.vScrollBar;
  }

  /** Called with the element, the cell, the index and the pointer event when the player taps a cell. */
  get tapHandler(): TapHandler<T, C> | null {
    return this.tapped;
  }
  set tapHandler(value: TapHandler<T, C> | null) {
    this.tapped = value;
    this.bindCells();
  }
  /** Whether a tap on a cell selects it. */
  get selectEnable(): boolean {
    return this.selects;
  }
  set selectEnable(value: boolean) {
    this.selects = value;
    this.bindCells();
  }

  /**
   * Elements to show. A new array keeps the scroll position and the selected index, or reduces them if the array is too
   * short.
   */
  get array(): readonly T[] {
    return this.data;
  }
  set array(value: readonly T[] | null | undefined) {
    this.data = value ?? [];
    if (this.selection >= this.data.length) this.selection = this.data.length - 1;
    this.refresh();
    this.event('filled');
  }
  get length(): number {
    return this.data.length;
  }
  getItem(index: number): T | null {
    return this.data[index] ?? null;
  }

  /** Visible cells, in the order of their elements. */
  get cells(): readonly C[] {
    return [...this.shown].sort(([a], [b]) => a - b).map(([, cell]) => cell);
  }
  /** Returns the cell of an element, or null if the element isn't visible. */
  getCell(index: number): C | null {
    return this.shown.get(index) ?? null;
  }

  get selectedIndex(): number {
    return this.selection;
  }
  set selectedIndex(value: number) {
    if (value === this.selection) return;
    this.selection = value;
    this.showSelection();
    this.event('change', value);
    call(this.selectHandler, value);
  }
  get selectedItem(): T | null {
    return this.getItem(this.selection);
  }

  /** Index of the first visible element. Setting it scrolls to that element. */
  get startIndex(): number {
    return this.lineAt(this.scrollBar.value) * this.lineLength;
  }
  set startIndex(value: number) {
    this.scrollTo(value);
  }

  /**
   * Scrolls without animation until the row or column of an element is the first visible one, or until the end of the
   * list.
   */
  scrollTo(index: number): void {
    this.scrollBar.stopScroll();
    this.scrollBar.value = this.offsetOf(index);
  }
  tweenTo(index: number, ms = 200, done?: Callback): void {
    this.scrollBar.tweenTo(this.offsetOf(index), ms, done);
  }
  private offsetOf(index: number): number {
    const line = Math.floor(Math.min(Math.max(index, 0), this.length - 1) / this.lineLength);
    return line < 0 ? 0 : this.lineStart(line);
  }

  // In the following methods, a "line" is a row of a vertical list or a column of a horizontal list.

  protected get lineCount(): number {
    return this.length && Math.ceil(this.length / this.lineLength);
  }
  protected lineStart(line: number): number {
    return line * this.pitch;
  }
  protected lineSize(_line: number): number {
    return this.isHorizontal ? this.cellSize.width : this.cellSize.height;
  }
  /**
   * Returns the index of the line (row or column) at a scroll position. The gap after a line counts as part of that
   * line.
   */
  protected lineAt(offset: number): number {
    return Math.min(Math.max(0, Math.floor(offset / this.pitch)), Math.max(0, this.lineCount - 1));
  }
  private get pitch(): number {
    return this.isHorizontal ? this.cellSize.width + this.gapX : this.cellSize.height + this.gapY;
  }

  /** Number of cells in a line (a row, or a column of a horizontal list). */
  protected get lineLength(): number {
    const wanted = this.isHorizontal ? this.rowsWanted : this.columnsWanted;
    if (wanted > 0) return wanted;
    const { width, height } = this.cellSize;
    if (this.isHorizontal) return this.hasFixedHeight ? howMany(this.height, height, this.gapY) : 1;
    if (this.hasFixedWidth) return howMany(this.width, width, this.gapX);
    return this.rowsWanted === 1 ? Math.max(1, this.length) : 1;
  }

  /** Size of the first cell created. All other cells are assumed to have the same size. */
  protected get cellSize(): Size {
    if (!this.first && this.source) {
      const cell = this.makeCell(this.source);
      this.first = { width: cell.displayWidth, height: cell.displayHeight };
      // Hide this cell: it was only created to measure its size, and the list may have no elements yet.
      cell.visible = false;
      this.spare.push(cell);
    }
    return this.first ?? { width: 0, height: 0 };
  }

  /** Returns the size in pixels of this number of lines (rows, or columns of a horizontal list). */
  private extent(lines: number): Size {
    if (lines === 0) return { width: 0, height: 0 };
    const along = this.lineStart(lines - 1) + this.lineSize(lines - 1);
    const inLine = Math.min(this.lineLength, this.length);
    if (this.isHorizontal) return { width: along, height: inLine * (this.cellSize.height + this.gapY) - this.gapY };
    return { width: inLine * (this.cellSize.width + this.gapX) - this.gapX, height: along };
  }

  protected override measure(): Size {
    const wanted = this.isHorizontal ? this.columnsWanted : this.rowsWanted;
    const { width, height } = this.extent(Math.min(this.lineCount, wanted || Number.POSITIVE_INFINITY));
    return { width, height: Math.min(height, this.highest) };
  }

  protected override childChanged(): void {}

  protected override onResize(): void {
    this.content.size(this.width, this.height);
    this.update();
    for (const [index, cell] of this.shown) this.placeCell(cell, index);
  }

  /** Updates all visible cells with the current data, spread over several frames. */
  refresh(): void {
    if (this.hasFixedWidth && this.hasFixedHeight) this.update();
    else this.sizeChanged();
    for (const index of this.shown.keys()) this.unfilled.add(index);
    this.fillSoon();
  }

  private update(): void {
    this.fitRows();
    const { width, height } = this.extent(this.lineCount);
    this.setExtent(width, height);
    this.recycleCells();
    this.fillSoon();
  }

  /** Stretches cells that are anchored both left and right to the current width of their column. */
  private fitRows(): void {
    const [first] = this.content.children;
    if (!first || !this.isWide(first)) return;
    for (const cell of this.content.children) this.fitWidth(cell);
    this.first = { width: first.displayWidth, height: first.displayHeight };
    for (const [index, cell] of this.shown) this.placeCell(cell, index);
  }

  private fitWidth(cell: Node): void {
    if (!this.isWide(cell)) return;
    const columns = this.columnsWanted || 1;
    cell.width = ((this.width + this.gapX) / columns - this.gapX) / cell.scaleX;
  }

  private isWide({ left, right }: Node): boolean {
    return !Number.isNaN(left + right) && !this.isHorizontal && this.hasFixedWidth;
  }

  protected override onScroll(): void {
    super.onScroll();
    this.recycleCells();
    // Fill cells that scroll into view immediately, unless the list is being filled over several frames (`held`).
    if (!this.scrollBar.held) this.fill(this.unfilled.size);
  }

  /** Releases cells that scrolled out of sight for reuse. Marks elements that became visible as unfilled. */
  private recycleCells(): void {
    const [from, to] = this.inSight();
    for (const [index, cell] of this.shown) {
      if (index >= from && index < to) continue;
      this.shown.delete(index);
      this.unfilled.delete(index);
      this.spare.push(cell);
      cell.visible = false;
    }
    for (let index = from; index < to; index++) if (!this.shown.has(index)) this.unfilled.add(index);
    for (const index of this.unfilled) if (index < from || index >= to) this.unfilled.delete(index);
  }

  private inSight(): [number, number] {
    if (!this.source || this.length === 0) return [0, 0];
    const start = this.scrollBar.value - this.edge;
    const view = (this.isHorizontal ? this.width : this.height) + 2 * this.edge;
    const end = this.lineAt(start + view - 0.01) + 1;
    return [this.lineAt(start) * this.lineLength, Math.min(end * this.lineLength, this.length)];
  }

  private fillSoon(): void {
    if (this.unfilled.size === 0) {
      this.endFilling();
      return;
    }
    if (this.scrollBar.held) return;
    // Block scrolling until all cells are filled, or the player could scroll a half-filled list.
    this.scrollBar.held = true;
    clock.callLater(this, this.fillShare);
    this.frameLoop(1, this.fillShare);
  }

  private fillShare(): void {
    const [from, to] = this.inSight();
    this.fill(Math.max(1, Math.ceil((to - from) / FILL_FRAMES)));
  }

  private fill(count: number): void {
    for (const index of [...this.unfilled].sort((a, b) => a - b).slice(0, count)) {
      if (this.destroyed) return;
      this.unfilled.delete(index);
      this.renderCell(index);
    }
    if (this.unfilled.size === 0) this.endFilling();
  }

  private endFilling(): void {
    this.scrollBar.held = false;
    this.clearTimer(this.fillShare);
  }

  private renderCell(index: number): void {
    const cell = this.shown.get(index) ?? this.takeCell(index);
    if (!cell) return;
    cell.visible = true;
    this.placeCell(cell, index);
    try {
      (cell as Cell).dataSource = this.data[index];
      call(this.renderHandler, cell, index);
    } catch (error) {
      // Report the error and continue, so that the other cells are still shown.
      hooks.failed(error, 'list');
    }
    if ('selected' in cell) (cell as Cell).selected = this.hasSelected(index);
  }

  private takeCell(index: number): C | null {
    if (!this.source) return null;
    const used = this.spare.pop();
    const cell = used ?? this.makeCell(this.source);
    this.shown.set(index, cell);
    if (!used) this.letRise(cell, index);
    return cell;
  }

  private letRise(cell: C, index: number): void {
    const line = Math.floor((index - this.startIndex) / this.lineLength);
    cell.sway.from(this.isHorizontal ? { x: RISE } : { y: RISE }, RISE_MS, ease.quartOut, Math.max(0, line) * LINE_MS);
  }

  private makeCell(source: CellSource<C>): C {
    const cell = isClass(source) ? new source() : source();
    cell.name ||= `item${this.content.numChildren}`;
    cell.$varName ??= cell.name;
    this.content.addChild(cell);
    this.fitWidth(cell);
    this.bindCell(cell);
    return cell;
  }

  protected bindCells(): void {
    for (const cell of this.content.children) this.bindCell(cell as C);
  }

  /** Listens for taps on a cell only if a tap selects the cell or calls `tapHandler`. */
  protected bindCell(cell: C): void {
    if (this.selects || this.tapped) cell.on('click', this, this.onCellTap);
    else cell.off('click', this, this.onCellTap);
  }

  protected placeCell(cell: C, index: number): void {
    const line = Math.floor(index / this.lineLength);
    const inLine = index % this.lineLength;
    const along = this.lineStart(line);
    const { width, height } = this.cellSize;
    if (this.isHorizontal) cell.pos(along, inLine * (height + this.gapY));
    else cell.pos(inLine * (width + this.gapX), along);
  }

  private dropCells(): void {
    this.content.destroyChildren();
    this.shown.clear();
    this.spare = [];
    this.first = null;
  }

  private onCellTap(tap: PointerEvent): void {
    const cell = tap.currentTarget as C;
    const index = this.indexOf(cell);
    if (index < 0) return;
    if (this.selects) this.selectedIndex = index;
    this.tapped?.(this.data[index]!, cell, index, tap);
  }

  protected indexOf(cell: Node): number {
    for (const [index, shown] of this.shown) if (shown === cell) return index;
    return -1;
  }

  hasSelected(index: number): boolean {
    return index === this.selection;
  }

  protected showSelection(): void {
    for (const [index, cell] of this.shown) {
      if ('selected' in cell) (cell as Cell).selected = this.hasSelected(index);
    }
  }

  private onReachEnd(): void {
    this.event('reachend');
  }
}

const howMany = (room: number, size: number, gap: number): number =>
  size + gap > 0 ? Math.max(1, Math.floor((room + gap + 0.01) / (size + gap))) : 1;
