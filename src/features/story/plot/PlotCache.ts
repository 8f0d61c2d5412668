import type { Node } from '#engine/Node';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import type { DressModelBox } from '#features/wardrobe/dress/DressModelBox';

/** How a figure stands after it came in: off its place, and how large. */
export interface Stance {
  x: number;
  y: number;
  zoom: number;
}

/** What goes on from line to line of a scene. */
export class PlotCache {
  femaleModel: DressModelBox | null = null;
  /** What she wears, her piece for this line too. */
  customList: readonly number[] = [];
  maleModel: Skeleton | null = null;
  maleModelId = 0;
  maleModelFace = '';
  effectUrl = '';
  effectSk: Skeleton | null = null;
  /** Who stood there last, and how. */
  who = '';
  stance: Stance = { x: 0, y: 0, zoom: 1 };

  disposeMaleModel(): void {
    this.maleModel?.destroy();
    this.maleModel = null;
    this.maleModelId = 0;
    this.maleModelFace = '';
  }

  disposeEffect(): void {
    this.effectSk?.destroy();
    this.effectSk = null;
    this.effectUrl = '';
  }

  /** Takes them off a line that goes: the next one shows them again. */
  release(line: Node): void {
    for (const shared of [this.femaleModel, this.maleModel, this.effectSk]) {
      if (line.contains(shared)) shared?.removeSelf();
    }
  }

  dispose(): void {
    this.femaleModel?.destroy();
    this.femaleModel = null;
    this.disposeMaleModel();
    this.disposeEffect();
  }
}
