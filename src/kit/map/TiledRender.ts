import { type MapData, Orientation } from './MapData';

/** Shows and hides the ground tiles of single map cells. A cell is given by its column and row. */
export interface CellRenderer {
  showGrid(x: number, y: number): void;
  hideGrid(x: number, y: number): void;
}

interface Range {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

const has = ({ left, top, right, bottom }: Range, x: number, y: number): boolean =>
  x >= left && x <= right && y >= top && y <= bottom;

/**
 * Shows the map cells that enter the viewport and hides those that leave it. On isometric maps, the rows and columns in
 * a `Range` are those of the screen, not those of the map.
 */
export class TiledRender {
  private last: Range | null = null;
  private readonly isIsometric: boolean;

  constructor(
    private readonly map: MapData,
    private readonly ground: CellRenderer,
  ) {
    this.isIsometric = map.orientation === Orientation.isometric;
  }

  draw(x: number, y: number, width: number, height: number): void {
    const { last, ground } = this;
    const next = this.range(x, y, width, height);
    const { left, top, right, bottom } = next;
    if (last && left === last.left && top === last.top && right === last.right && bottom === last.bottom) return;
    this.last = next;
    this.each(next, last, (column, row) => ground.showGrid(column, row));
    if (last) this.each(last, next, (column, row) => ground.hideGrid(column, row));
  }

  /** Forgets the visible range, so that the next `draw` shows all cells again. */
  clear(): void {
    this.last = null;
  }

  private range(x: number, y: number, width: number, height: number): Range {
    const { tileWidth, tileHeight, width: mapWidth } = this.map;
    if (!this.isIsometric) {
      return {
        left: Math.floor(x / tileWidth),
        top: Math.floor(y / tileHeight),
        right: Math.floor((x + width) / tileWidth),
        bottom: Math.floor((y + height) / tileHeight),
      };
    }
    const [halfWidth, halfHeight] = [tileWidth / 2, tileHeight / 2];
    return {
      left: Math.ceil((x - mapWidth / 2) / halfWidth) - 1,
      top: Math.ceil(y / halfHeight) - 2,
      right: Math.floor((x + width - mapWidth / 2) / halfWidth) + 1,
      bottom: Math.floor((y + height) / halfHeight),
    };
  }

  /** Calls `visit` for each cell of `range` that isn't in `other`. */
  private each(range: Range, other: Range | null, visit: (column: number, row: number) => void): void {
    for (let row = range.top; row <= range.bottom; row++) {
      for (let column = range.left; column <= range.right; column++) {
        if (other && has(other, column, row)) continue;
        if (!this.isIsometric) visit(column, row);
        // Diamond-shaped cells are staggered: each screen row of an isometric map has a cell only in every other
        // column.
        else if ((row + column) % 2 === 0) visit((row + column) / 2, (row - column) / 2);
      }
    }
  }
}
