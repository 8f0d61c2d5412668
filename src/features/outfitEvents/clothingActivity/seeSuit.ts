import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { gameHooks } from '#framework/hooks';
import { open } from '#kit/view/tap';

/** A suit as large as the screen, before its own backdrop; one that has none stands before that of the page. */
export function seeSuit(control: Node, suit: number, ground: Image): void {
  const pieces = ClothingSuitRefMgr.it.getClothingSuitRefById(suit)?.clothingRefIds ?? [];
  open(control, 'CommonClothingActivityPreView', [suit, gameHooks.clothingBackground(pieces) || ground.skin]);
}
