import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopRefMgr } from '#features/goods/shop/ShopRefs';
import { eShopId } from '#framework/enums/shops';
import { DreamTypeEnum } from '#framework/enums/troupe';
import { view } from '#framework/view/view';
import { DreamMainNewViewUI } from '#ui/dream/DreamMainNewView';
import { dreamHooks } from '../hooks';

/** Clothes shop of the theatre. Sells suits piece by piece, some only to players with a high audition rank. */
export class DreamMainNewView extends view(DreamMainNewViewUI) {
  protected override onInitUI(): void {
    const { shop, viewRes, viewRes1 } = this.ui;
    const { consumeResources = [] } = ShopRefMgr.it.getShopRefById(eShopId.buildingStarShop) ?? {};
    for (const [index, counter] of [viewRes, viewRes1].entries()) counter.dataSource = consumeResources[index] ?? 0;
    const ready = [ShopProxy.re.requestShopInfo(eShopId.buildingStarShop), dreamHooks.askLastSeason()];
    void shop.show(DreamTypeEnum.Yunxiang, ready);
  }
}
