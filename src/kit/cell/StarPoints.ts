import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import { StarPointsUI } from '#ui/frame/starPoints';

const POINTS = [0, 1, 2, 3, 4];
const STEP = 116;

interface Point extends Node {
  readonly imgLight: Image;
  readonly imgWillLight: Image;
}

/** Shows a partner's progress to the next star: five steps, drawn as a row of small stars. */
export class StarPoints extends StarPointsUI {
  /**
   * Lights the first `lit` of five stars, and highlights the star at index `chosen`. A tap on a star calls `choose`.
   */
  show(lit: number, chosen = -1, choose?: (point: number) => void): void {
    this.imgLine.width = Math.max(10, STEP * Math.min(lit, POINTS.length - 1));
    this.listPoint.renderHandler = (cell: Point, index: number) => {
      cell.imgLight.skin = `ui/kit/${index < lit ? 'star' : 'starOff'}.png`;
      cell.imgWillLight.visible = index === chosen;
    };
    this.listPoint.tapHandler = (_item, _cell, index) => choose?.(index);
    this.listPoint.array = POINTS;
  }
}
