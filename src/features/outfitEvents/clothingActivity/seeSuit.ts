import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { gameHooks } from '#framework/hooks';
import { pushView } from '#kit/view/tap';

/**
 * A suit as large as the screen, before its own backdrop. One that has none stands before that of the page, as all do
 * where the page keeps its own.
 */
export function seeSuit(control: Node, suit: number, ground: Image, keepsGround = false): void {
  const pieces = ClothingSuitRefMgr.it.getClothingSuitRefById(suit)?.clothingRefIds ?? [];
  const own = keepsGround ? '' : gameHooks.clothingBackground(pieces);
  pushView(control, 'CommonClothingActivityPreView', [suit, own || ground.skin]);
}
