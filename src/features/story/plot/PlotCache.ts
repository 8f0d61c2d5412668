import type { Node } from '#engine/Node';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import type { DressModelBox } from '#features/wardrobe/dress/DressModelBox';

/** Position and scale of a figure after its entrance, relative to its usual position. */
export interface Stance {
  x: number;
  y: number;
  zoom: number;
}

/** Models and effects that are kept from line to line of a scene. */
export class PlotCache {
  femaleModel: DressModelBox | null = null;
  /** Ids of the clothes that the heroine's model wears. */
  customList: readonly number[] = [];
  maleModel: Skeleton | null = null;
  maleModelId = 0;
  maleModelFace = '';
  effectUrl = '';
  effectSk: Skeleton | null = null;
  /** Type and id of the last figure. If the next line shows it again, `stance` still applies. */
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

  /** Removes the shared models from a line that is being destroyed, so that the next line can show them again. */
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
