import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { gameHooks } from '#framework/hooks';
import { pushView } from '#kit/view/tap';

/** Opens a full-screen preview of a suit. `ground` is the background if the suit has none or `keepsGround` is true. */
export function showSuitPreview(control: Node, suit: number, ground: Image, keepsGround = false): void {
  const pieces = ClothingSuitRefMgr.it.getClothingSuitRefById(suit)?.clothingRefIds ?? [];
  const own = keepsGround ? '' : gameHooks.clothingBackground(pieces);
  pushView(control, 'CommonClothingActivityPreView', [suit, own || ground.skin]);
}
