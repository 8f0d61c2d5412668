import type { ItemVO } from '#data/item/ItemVO';
import { PoolInfoRefMgr } from '#data/ref/tables/CommonRefs';
import { WishType } from '#framework/enums/activities';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { lotteryCostItems } from '#kit/item/getLotteryCost';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { WishTreeCostType } from '#protocol/net';
import { WishTreeProxy } from '../WishTreeProxy';
import { WishTreeUtils } from '../WishTreeUtils';
import { DrawnDialog, type RepeatDrawButton } from './DrawnDialog';

const { OnceSummon, TenSummon } = WishTreeCostType;

/** Prizes of a draw at the wish tree, with a button to draw again. */
export class WishTreeDressDetailDialog extends DrawnDialog<
  readonly [items: readonly ItemVO[], closed: null, pool: number, isTen: boolean]
> {
  protected again(): RepeatDrawButton | null {
    const [, , id, isTen] = this.args;
    const pool = PoolInfoRefMgr.it.getPoolInfoRefById(id);
    if (!pool || pool.type === WishType.CARD) return null;
    const kind = isTen ? TenSummon : OnceSummon;
    return {
      label: isTen ? Language.wishTen : Language.wishOne,
      cost: !isTen && WishTreeProxy.re.isFree(id) ? [] : lotteryCostItems(id, kind),
      // Draws are only possible in the wish tree's view: open the view if it was closed.
      run: () =>
        ViewMgr.it.getMediator('WishTreeView')
          ? EventCenter.event(NotifyName.Wish_Draw, [kind, pool])
          : WishTreeUtils.jumpToWish(pool.type),
    };
  }

  /**
   * Asks for a rating of the game if the server has requested it. Doesn't call `super`, which would play the animation
   * of prizes that fly to the counters.
   */
  protected override onClose(): void {
    const { re } = WishTreeProxy;
    if (!re.iosRating) return;
    re.iosRating = false;
    SdkPlatform.instance.ratedApp(null, () => {});
  }
}
