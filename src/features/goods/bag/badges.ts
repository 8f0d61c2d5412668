import { ItemUtils } from '#data/item/ItemUtils';
import { badges } from '#data/redpoint/badges';
import { ItemComposeRefMgr } from '#data/ref/tables/ItemRefs';

export const COMPOSE_BADGE_PATH = 'bag.compose';

/** Badge of the bag's recipe tab. Visible while the player has all ingredients for a recipe. */
export const RPBagCtrl = badges({
  fnId: 0,
  below: () => COMPOSE_BADGE_PATH,
  bag: true,
  lights: {
    '': () =>
      ItemComposeRefMgr.it.getItemComposeRefByShow().some((recipe) => ItemUtils.isCostEnough(recipe.consumeGoods)),
  },
});
