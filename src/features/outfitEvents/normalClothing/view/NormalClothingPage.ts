import type { Node } from '#engine/Node';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopItemBuyType } from '#framework/enums/shops';
import { NormalClothingProxy } from '../NormalClothingProxy';

/** A dialog of one event: its argument says of which. */
export abstract class NormalClothingPage<U extends Node = Node> extends ActivityRecordPage<U> {
  protected readonly records = NormalClothingProxy.re.records;

  protected override getActivityId(): string {
    return this.args;
  }
}

/** Some limits begin anew each day or week. All others do with the next event, and are none for life. */
export const limited = <G extends { readonly buyType: number }>(goods: G): G & { readonly limit?: string } =>
  goods.buyType === ShopItemBuyType.LIFE_LONG ? goods : { ...goods, limit: ShopProxy.re.getStockLimitsName(goods) };
