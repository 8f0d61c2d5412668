import type { Node } from '#engine/Node';
import { RecordPage } from '#features/activities/activity/view/RecordPage';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { NormalClothingProxy } from '../NormalClothingProxy';

/** A dialog of one event: its argument says of which. */
export abstract class NormalClothingPage<U extends Node = Node> extends RecordPage<U> {
  protected readonly records = NormalClothingProxy.re.records;

  protected override getActivityId(): string {
    return this.args;
  }
}

/** Some limits begin anew each day or week. */
export const limited = <G extends { readonly buyType: number }>(goods: G) => ({
  ...goods,
  limit: ShopProxy.re.getStockLimitsName(goods),
});
