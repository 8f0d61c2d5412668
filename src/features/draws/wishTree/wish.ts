import { DressViewType } from '#features/wardrobe/dress/DressUtil';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { WishTreeCostType } from '#protocol/net';
import { type DrawGesture, drawClothes } from './drawn';
import { WishTreeProxy } from './WishTreeProxy';

/** Draws from a pool of the wish tree and shows the prizes. With `stroke`, the player has to swipe first. */
export function wish(pool: number, kind: WishTreeCostType, stroke?: DrawGesture): Promise<boolean> {
  const isTen = kind === WishTreeCostType.TenSummon;
  const { PriorityWishTreeDressDetail } = DialogViewManager;
  return drawClothes(() => WishTreeProxy.re.sendWishTreeReq(pool, kind), stroke, {
    type: DressViewType.WishTree,
    isTen,
    showAll(items) {
      const args = [items, null, pool, isTen] as const;
      DialogViewManager.ins().pushWithPriority(PriorityWishTreeDressDetail, 'WishTreeDressDetailDialog', args);
    },
  });
}
