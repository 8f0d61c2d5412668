/*
 * Keeps the bag's red point current: the collected `bag` callback only requests a throttled check,
 * and that check walks the shown recipes and switches the point at `COMPOSE_PATH` on or off.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { RPBaseCtrl, type RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { ItemComposeRefMgr } from '#data/ref/tables/ItemRefs';

export const COMPOSE_PATH = 'bag.compose';

/** Something in the bag can be composed. */
class BagCtrl extends RPBaseCtrl {
  private readonly compose = this.checker(0, () => {
    const recipes = ItemComposeRefMgr.it.getItemComposeRefByShow();
    const isAny = recipes.some((recipe) => ItemUtils.isCostEnough(recipe.consumeGoods));
    this.toggle(isAny, COMPOSE_PATH);
  });

  override collect(): RPCtrlCollectVO {
    return { bag: () => this.compose.throttle() };
  }
}

export const RPBagCtrl = new BagCtrl();
