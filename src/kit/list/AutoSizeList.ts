import type { Node } from '#engine/Node';
import { List } from '#engine/ui/List';

/** Position and size of a cell in the scroll direction, in pixels. */
interface CellRange {
  readonly start: number;
  readonly size: number;
}

/** List whose cells can have different heights, or different widths if the list scrolls horizontally. */
export class AutoSizeList<T = any, C extends Node = any> extends List<T, C> {
  private sizeOf: ((item: T, index: number) => number) | null = null;
  private cellRanges: readonly CellRange[] = [];

  /** Sets the function that returns the size of each cell. Set the list's width and height before. */
  enableAutoCellSize(sizeOf: (item: T, index: number) => number): void {
    if (!(this.width > 0 && this.height > 0)) throw new Error('The list width and height is necessary');
    this.sizeOf = sizeOf;
    this.array = this.data;
  }

  override get array(): readonly T[] {
    return super.array;
  }
  override set array(value: readonly T[] | null | undefined) {
    this.measureAll(value ?? []);
    super.array = value;
  }

  private measureAll(items: readonly T[]): void {
    const { sizeOf } = this;
    if (!sizeOf) return;
    const space = this.isHorizontal ? this.spaceX : this.spaceY;
    let start = 0;
    this.cellRanges = items.map((item, index) => {
      const stretch = { start, size: sizeOf(item, index) };
      start += stretch.size + space;
      return stretch;
    });
  }

  /** Returns the scroll position that shows an element at the start of the list's visible area. */
  getScrollValAt(index: number): number {
    return this.cellRanges[Math.min(Math.max(index, 0), this.cellRanges.length - 1)]?.start ?? 0;
  }

  protected override get lineLength(): number {
    return this.sizeOf ? 1 : super.lineLength;
  }
  protected override lineStart(line: number): number {
    return this.sizeOf ? this.getScrollValAt(line) : super.lineStart(line);
  }
  protected override lineSize(line: number): number {
    return this.sizeOf ? (this.cellRanges[line]?.size ?? 0) : super.lineSize(line);
  }
  protected override lineAt(offset: number): number {
    if (!this.sizeOf) return super.lineAt(offset);
    let low = 0;
    let high = Math.max(0, this.cellRanges.length - 1);
    while (low < high) {
      const middle = (low + high + 1) >> 1;
      if (this.cellRanges[middle]!.start <= offset) low = middle;
      else high = middle - 1;
    }
    return low;
  }

  protected override placeCell(cell: C, index: number): void {
    super.placeCell(cell, index);
    if (!this.sizeOf) return;
    if (this.isHorizontal) cell.width = this.lineSize(index);
    else cell.height = this.lineSize(index);
  }
}
