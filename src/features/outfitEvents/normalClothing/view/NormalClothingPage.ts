import type { Node } from '#engine/Node';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopItemBuyType } from '#framework/enums/shops';
import { NormalClothingProxy } from '../NormalClothingProxy';

/** Base class for the dialogs of an event. Their argument is the activity id. */
export abstract class NormalClothingPage<U extends Node = Node> extends ActivityRecordPage<U> {
  protected readonly records = NormalClothingProxy.re.records;

  protected override getActivityId(): string {
    return this.args;
  }
}

/**
 * Adds the label of a limit that is reset each day, week or month. `LIFE_LONG` limits keep the default label, because
 * they are reset with the next event.
 */
export const withLimitLabel = <G extends { readonly buyType: number }>(goods: G): G & { readonly limit?: string } =>
  goods.buyType === ShopItemBuyType.LIFE_LONG ? goods : { ...goods, limit: ShopProxy.re.getStockLimitsName(goods) };
