/**
 * Divides an area into shelves from top to bottom, each with a list of free gaps. Adding a box
 * takes the left end of a gap, and first trims the shelf if it was empty. Removing a box returns
 * its gap, merges it with its neighbours and joins empty shelves again. Callers have to keep the
 * returned rectangle, because its position is what identifies the box on removal.
 */
export interface PixelRect {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

interface Gap {
  x: number;
  width: number;
}

interface Shelf {
  y: number;
  height: number;
  /** Free gaps from left to right. Adjacent ones are merged. */
  gaps: Gap[];
}

/** Packs boxes into a fixed area, in rows ("shelves") of similar height. Boxes can be removed again. */
export class Shelves {
  private readonly shelves: Shelf[];

  constructor(
    private readonly width: number,
    height: number,
  ) {
    this.shelves = [{ y: 0, height, gaps: [{ x: 0, width }] }];
  }

  /**
   * Picks the lowest shelf that is high enough and has a wide enough gap, or returns null and
   * changes nothing. A box 20 high may join a used shelf of up to 20 * 1.5 + 8 = 38.
   */
  add(width: number, height: number): PixelRect | null {
    let best: Shelf | null = null;
    for (const shelf of this.shelves) {
      if (shelf.height < height || (best && shelf.height >= best.height)) continue;
      // Don't put a low box on a much higher shelf. An empty shelf is fine: `cut` reduces its height to the box.
      if (!this.isEmpty(shelf) && shelf.height > height * 1.5 + 8) continue;
      if (shelf.gaps.some((gap) => gap.width >= width)) best = shelf;
    }
    if (!best) return null;
    if (this.isEmpty(best)) this.cut(best, height);
    const gap = best.gaps.find((g) => g.width >= width)!;
    const spot = { x: gap.x, y: best.y, width, height };
    gap.x += width;
    gap.width -= width;
    if (gap.width === 0) best.gaps.splice(best.gaps.indexOf(gap), 1);
    return spot;
  }

  /**
   * Expects a rectangle from `add` that hasn't been removed yet. Its `y` still finds the shelf,
   * since only empty shelves are cut or merged.
   */
  remove({ x, y, width }: PixelRect): void {
    const shelf = this.shelves.find((s) => s.y === y)!;
    const after = shelf.gaps.findIndex((gap) => gap.x > x);
    const index = after < 0 ? shelf.gaps.length : after;
    shelf.gaps.splice(index, 0, { x, width });
    mergeAt(shelf.gaps, index);
    if (this.isEmpty(shelf)) this.mergeEmpty(this.shelves.indexOf(shelf));
  }

  get isUnused(): boolean {
    return this.shelves.length === 1 && this.isEmpty(this.shelves[0]!);
  }

  private isEmpty(shelf: Shelf): boolean {
    // A gap as wide as the area leaves no room for boxes. A full shelf has no gaps, so it compares
    // undefined and isn't empty.
    return shelf.gaps[0]?.width === this.width;
  }

  /**
   * Cutting a shelf of 256 at `y` 0 for a box 40 high leaves 40 there and adds an empty shelf of
   * 216 at `y` 40. Inserting it right after keeps the shelves sorted, which `mergeEmpty` relies
   * on.
   */
  private cut(shelf: Shelf, height: number): void {
    const rest = shelf.height - height;
    if (rest === 0) return;
    shelf.height = height;
    const below = { y: shelf.y + height, height: rest, gaps: [{ x: 0, width: this.width }] };
    this.shelves.splice(this.shelves.indexOf(shelf) + 1, 0, below);
  }

  /**
   * The shelf below goes first, because removing it doesn't shift `index` or the shelf above.
   */
  private mergeEmpty(index: number): void {
    const shelf = this.shelves[index]!;
    const below = this.shelves[index + 1];
    if (below && this.isEmpty(below)) {
      shelf.height += below.height;
      this.shelves.splice(index + 1, 1);
    }
    const above = this.shelves[index - 1];
    if (above && this.isEmpty(above)) {
      above.height += shelf.height;
      this.shelves.splice(index, 1);
    }
  }
}

/**
 * Joins the gap with its right neighbour, then its left: 10 to 30 between 0 to 10 and 30 to 50
 * becomes 0 to 50.
 */
function mergeAt(gaps: Gap[], index: number): void {
  const gap = gaps[index]!;
  const next = gaps[index + 1];
  if (next && gap.x + gap.width === next.x) {
    gap.width += next.width;
    gaps.splice(index + 1, 1);
  }
  const before = gaps[index - 1];
  if (before && before.x + before.width === gap.x) {
    before.width += gap.width;
    gaps.splice(index, 1);
  }
}
