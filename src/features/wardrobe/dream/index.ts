import { addContestPage } from '#features/contests/rankContest/contestPages';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopRefMgr } from '#features/goods/shop/ShopRefs';
import { colouredGlazeCtrl } from '#features/wardrobe/dress/shopBadges';
import { eSystemType } from '#framework/enums/eSystemType';
import { eShopId } from '#framework/enums/shops';
import { Language } from '#framework/Language';
import type { Feature } from '#platform/Feature';

const STAR_SHOP = 11903;

/** Shops that sell suits piece by piece: the dye workshop and the theatre's costume shop. */
export const dreamFeature: Feature = {
  ways: { [STAR_SHOP]: 'DreamMainNewView' },
  plug() {
    addContestPage({
      order: 5,
      title: () => Language.x91,
      isOpen: () => ShopProxy.re.shopIsOpen(eShopId.ColouredGlaze),
      view: 'DreamMainView',
      badge: colouredGlazeCtrl,
      help: eSystemType.colouredGlaze,
      counters: () => ShopRefMgr.it.getShopRefById(eShopId.ColouredGlaze)?.consumeResources.slice(0, 2) ?? [],
    });
  },
};
