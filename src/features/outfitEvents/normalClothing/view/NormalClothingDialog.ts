import type { Node } from '#engine/Node';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopItemBuyType } from '#framework/enums/shops';
import { NormalClothingProxy } from '../NormalClothingProxy';

/** Base class for the dialogs of an outfit event. The argument of these dialogs is the activity id. */
export abstract class NormalClothingDialog<U extends Node = Node> extends ActivityRecordPage<U> {
  protected readonly records = NormalClothingProxy.re.records;

  protected override getActivityId(): string {
    return this.args;
  }
}

/** Adds a label for the period of the purchase limit: day, week or month. Limits for the whole event get none. */
export const withLimitLabel = <G extends { readonly buyType: number }>(goods: G): G & { readonly limit?: string } =>
  goods.buyType === ShopItemBuyType.LIFE_LONG ? goods : { ...goods, limit: ShopProxy.re.getStockLimitsName(goods) };
