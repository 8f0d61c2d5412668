const DIAGONAL = Math.SQRT2;
/**
 * Weight of the estimated remaining distance in the A* search. Values above 1 make the search much faster, but the path
 * may be longer than the shortest one.
 */
const HEURISTIC_WEIGHT = 2;

/** Grid of walkable cells with A* path finding. */
export class PathGrid {
  private readonly open: Uint8Array;
  // State of the current path search, by cell. A cell's entries are valid only if its `stamp` equals `search`, the
  // number of the current search. So the arrays never have to be cleared.
  private readonly stamp: Uint32Array;
  private readonly cost: Float32Array;
  private readonly guess: Float32Array;
  private readonly from: Int32Array;
  private readonly done: Uint8Array;
  private heap: number[] = [];
  private search = 0;

  constructor(
    readonly columns: number,
    readonly rows: number,
  ) {
    const cells = columns * rows;
    this.open = new Uint8Array(cells);
    this.stamp = new Uint32Array(cells);
    this.cost = new Float32Array(cells);
    this.guess = new Float32Array(cells);
    this.from = new Int32Array(cells);
    this.done = new Uint8Array(cells);
  }

  setWalkable(x: number, y: number, walkable: boolean): void {
    if (this.contains(x, y)) this.open[y * this.columns + x] = walkable ? 1 : 0;
  }

  isWalkable(x: number, y: number): boolean {
    return this.contains(x, y) && this.open[y * this.columns + x] === 1;
  }

  contains(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x < this.columns && y < this.rows;
  }

  /** Cell indices (row x columns + column) from start to goal, both included. Empty if there is no path. */
  find(startX: number, startY: number, goalX: number, goalY: number): number[] {
    if (!this.contains(startX, startY) || !this.contains(goalX, goalY)) return [];
    const { columns, rows, open, stamp, cost, guess, from, done } = this;
    const start = startY * columns + startX;
    const goal = goalY * columns + goalX;
    if (start === goal) return [start];
    if (!open[goal]) return [];
    const search = ++this.search;
    const distance = (x: number, y: number): number => {
      const [dx, dy] = [Math.abs(x - goalX), Math.abs(y - goalY)];
      return (Math.max(dx, dy) + (DIAGONAL - 1) * Math.min(dx, dy)) * HEURISTIC_WEIGHT;
    };
    this.heap = [];
    stamp[start] = search;
    cost[start] = 0;
    done[start] = 0;
    guess[start] = distance(startX, startY);
    from[start] = -1;
    this.push(start);
    for (let cell = this.pop(); cell >= 0; cell = this.pop()) {
      if (done[cell]) continue;
      if (cell === goal) return this.pathTo(goal);
      done[cell] = 1;
      const x = cell % columns;
      const y = (cell - x) / columns;
      for (let dy = -1; dy <= 1; dy++) {
        for (let dx = -1; dx <= 1; dx++) {
          const [nx, ny] = [x + dx, y + dy];
          if (nx < 0 || ny < 0 || nx >= columns || ny >= rows) continue;
          const next = ny * columns + nx;
          if (!open[next] || next === cell) continue;
          const isDiagonal = dx !== 0 && dy !== 0;
          // Don't move diagonally between two blocked cells.
          if (isDiagonal && !open[y * columns + nx] && !open[ny * columns + x]) continue;
          const total = cost[cell]! + (isDiagonal ? DIAGONAL : 1);
          if (stamp[next] === search && (done[next] || total >= cost[next]!)) continue;
          stamp[next] = search;
          done[next] = 0;
          cost[next] = total;
          guess[next] = total + distance(nx, ny);
          from[next] = cell;
          this.push(next);
        }
      }
    }
    return [];
  }

  /** Shortens a path: removes cells where actors can walk in a straight line instead. */
  smooth(way: readonly number[]): number[] {
    if (way.length < 3) return [...way];
    const kept = [way[0]!];
    for (let i = 1; i < way.length - 1; i++) {
      if (!this.isStraight(kept.at(-1)!, way[i + 1]!)) kept.push(way[i]!);
    }
    return [...kept, way.at(-1)!];
  }

  /**
   * Whether actors can walk in a straight line between two cells. As in `find`, they can't pass diagonally between two
   * blocked cells.
   */
  private isStraight(from: number, to: number): boolean {
    const [x0, x1] = [from % this.columns, to % this.columns];
    const [y0, y1] = [Math.floor(from / this.columns), Math.floor(to / this.columns)];
    const steps = Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0)) * 4;
    let [lastX, lastY] = [x0, y0];
    for (let step = 1; step <= steps; step++) {
      const x = Math.round(x0 + ((x1 - x0) * step) / steps);
      const y = Math.round(y0 + ((y1 - y0) * step) / steps);
      if (!this.isWalkable(x, y)) return false;
      const isDiagonal = x !== lastX && y !== lastY;
      if (isDiagonal && !this.isWalkable(lastX, y) && !this.isWalkable(x, lastY)) return false;
      [lastX, lastY] = [x, y];
    }
    return true;
  }

  private pathTo(goal: number): number[] {
    const way = [];
    for (let cell = goal; cell >= 0; cell = this.from[cell]!) way.push(cell);
    return way.reverse();
  }

  // Priority queue (binary heap) of cells. The cell with the shortest estimated path comes first.

  private push(cell: number): void {
    const { heap, guess } = this;
    let at = heap.push(cell) - 1;
    while (at > 0) {
      const above = (at - 1) >> 1;
      if (guess[heap[above]!]! <= guess[cell]!) break;
      heap[at] = heap[above]!;
      at = above;
    }
    heap[at] = cell;
  }

  private pop(): number {
    const { heap, guess } = this;
    const first = heap[0];
    const last = heap.pop();
    if (first === undefined || last === undefined) return -1;
    if (heap.length === 0) return first;
    let at = 0;
    for (;;) {
      let below = at * 2 + 1;
      if (below >= heap.length) break;
      if (below + 1 < heap.length && guess[heap[below + 1]!]! < guess[heap[below]!]!) below++;
      if (guess[last]! <= guess[heap[below]!]!) break;
      heap[at] = heap[below]!;
      at = below;
    }
    heap[at] = last;
    return first;
  }
}
