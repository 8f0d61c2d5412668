import type { ItemVO } from '#data/item/ItemVO';
import { PoolInfoRefMgr } from '#data/ref/tables/CommonRefs';
import { WishType } from '#framework/enums/activities';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { lotteryItems } from '#kit/item/getLotteryCost';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { WishTreeCostType } from '#protocol/net';
import { WishTreeProxy } from '../WishTreeProxy';
import { WishTreeUtils } from '../WishTreeUtils';
import { type Again, DrawnDialog } from './DrawnDialog';

const { OnceSummon, TenSummon } = WishTreeCostType;

/** What the wish tree gave. */
export class WishTreeDressDetailDialog extends DrawnDialog<
  readonly [items: readonly ItemVO[], closed: null, pool: number, isTen: boolean]
> {
  protected again(): Again | null {
    const [, , id, isTen] = this.args;
    const pool = PoolInfoRefMgr.it.getPoolInfoRefById(id);
    if (!pool || pool.type === WishType.CARD) return null;
    const kind = isTen ? TenSummon : OnceSummon;
    return {
      label: isTen ? Language.wishTen : Language.wishOne,
      cost: !isTen && WishTreeProxy.re.isFree(id) ? [] : lotteryItems(id, kind),
      // The stroke needs the tree.
      run: () =>
        ViewMgr.it.getMediator('WishTreeView')
          ? EventCenter.event(NotifyName.Wish_Draw, [kind, pool])
          : WishTreeUtils.jumpToWish(pool.type),
    };
  }

  /** Somebody who is glad may say so; her gains stay where they are. */
  protected override onClose(): void {
    const { re } = WishTreeProxy;
    if (!re.iosRating) return;
    re.iosRating = false;
    SdkPlatform.instance.ratedApp(null, () => {});
  }
}
