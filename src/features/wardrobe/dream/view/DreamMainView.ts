import { PlayerProxy } from '#data/player/PlayerProxy';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { eShopId } from '#framework/enums/shops';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { DreamTypeEnum } from '#framework/enums/troupe';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { DreamMainViewUI } from '#ui/dream/DreamMainView';

/** Dye workshop, which sells suits piece by piece. Shown as a page of the contest view `DyRankActivityNewView`. */
export class DreamMainView extends view(DreamMainViewUI) {
  protected override onInitUI(): void {
    void this.ui.shop.show(DreamTypeEnum.Ordinary, [ShopProxy.re.requestShopInfo(eShopId.ColouredGlaze)]);
    // Mark today's new goods as seen, which clears their badge.
    void PlayerProxy.re.sendPlayerSaveTempData(TEMP_DATA_KEY.COLOURED_GLAZE_NEW, `${TimerUtils.getNowZeroPoint()}`);
  }
}
