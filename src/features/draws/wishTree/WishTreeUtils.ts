import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { type PoolInfoRef, PoolInfoRefMgr } from '#data/ref/tables/CommonRefs';
import { isLotteryOpen } from '#data/ref/tables/LotteryRules';
import type { Node } from '#engine/Node';
import { WishType } from '#framework/enums/activities';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { pushView } from '#kit/view/tap';

export const WishTreeUtils = {
  /** Open lottery pools that have a page in the wish tree, in display order. */
  getPoolRefs: (): PoolInfoRef[] =>
    PoolInfoRefMgr.it
      .getAllRefs()
      .filter((pool) => pool.sort > 0 && isLotteryOpen(pool, TimerUtils.serverTime))
      .sort((a, b) => a.sort - b.sort),

  /** Opens the wish tree on the page for this type of pool, or shows a tip if no such pool is open. */
  jumpToWish(type: WishType, tapped?: Node): void {
    if (!WishTreeUtils.getPoolRefs().some((pool) => pool.type === type)) {
      gameHooks.showTips(Language.p171);
      return;
    }
    // Close the wish card dialog if the player comes from there. Otherwise, it would reappear after the wish tree.
    ViewMgr.it.popByName('WishTreeCardDialog');
    pushView(tapped, 'WishTreeView', [type]);
  },

  /** Price of a draw that is paid with a wish card. */
  cardPrice(): ItemVO | undefined {
    return ItemUtils.design2itemList(PoolInfoRefMgr.it.getPoolInfoRefById(WishType.CARD)?.oncePrice)[0];
  },
};
