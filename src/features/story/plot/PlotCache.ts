import type { Node } from '#engine/Node';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import type { DressModelBox } from '#features/wardrobe/dress/DressModelBox';

/** Position offset and scale of a figure in a story scene, after the figure's entrance animation. */
export interface Stance {
  x: number;
  y: number;
  zoom: number;
}

/** Character models and effects that a scene's dialogue lines share, so that they are loaded only once. */
export class PlotCache {
  femaleModel: DressModelBox | null = null;
  /** Ids of the clothes on the heroine's model. The model is only dressed again when these change. */
  customList: readonly number[] = [];
  maleModel: Skeleton | null = null;
  maleModelId = 0;
  maleModelFace = '';
  effectUrl = '';
  effectSk: Skeleton | null = null;
  /** Kind and id of the figure in the previous dialogue line. `stance` is reset when another figure appears. */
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

  /**
   * Detaches the shared models from a dialogue line that is being destroyed, so that the next line can show them again.
   */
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
