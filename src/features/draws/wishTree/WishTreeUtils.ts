import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { type PoolInfoRef, PoolInfoRefMgr } from '#data/ref/tables/CommonRefs';
import { isPoolThere } from '#data/ref/tables/LotteryRules';
import type { Node } from '#engine/Node';
import { WishType } from '#framework/enums/activities';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { pushView } from '#kit/view/tap';

export const WishTreeUtils = {
  /** Those that have a page, in their order. */
  getPoolRefs: (): PoolInfoRef[] =>
    PoolInfoRefMgr.it
      .getAllRefs()
      .filter((pool) => pool.sort > 0 && isPoolThere(pool, TimerUtils.serverTime))
      .sort((a, b) => a.sort - b.sort),

  /** For everything that leads to the tree. */
  jumpToWish(type: WishType, tapped?: Node): void {
    if (!WishTreeUtils.getPoolRefs().some((pool) => pool.type === type)) {
      gameHooks.showTips(Language.p171);
      return;
    }
    // Who has no card is led from there to the tree that lies below it: it would stay alone when she leaves.
    ViewMgr.it.popByName('WishTreeCardDialog');
    pushView(tapped, 'WishTreeView', [type]);
  },

  /** What a wish paid with a card costs. */
  cardPrice(): ItemVO | undefined {
    return ItemUtils.design2itemList(PoolInfoRefMgr.it.getPoolInfoRefById(WishType.CARD)?.oncePrice)[0];
  },
};
