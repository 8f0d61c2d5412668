import type { Node } from '#engine/Node';
import { Image } from '#engine/ui/Image';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { FigurePanel } from '#kit/figure/FigurePanel';

/** The picture behind every home, in tiles. */
export function showRooms(tiles: Node): void {
  for (const [i, tile] of tiles.children.entries()) {
    if (tile instanceof Image) tile.skin = BigResPathUtils.getHomeBg(i + 1);
  }
}

/** The lady of the house, as large as her box. */
export const standIn = (box: Node): FigurePanel => box.addChild(new FigurePanel().size(box.width, box.height));
