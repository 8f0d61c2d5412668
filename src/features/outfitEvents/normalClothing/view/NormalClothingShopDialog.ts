import { exchangeRows } from '#features/activities/activity/goodsRows';
import { view } from '#framework/view/view';
import { NormalClothingShopDialogUI } from '#ui/normalClothing/NormalClothingShopDialog';
import { type NormalClothing, NormalClothingProxy } from '../NormalClothingProxy';
import { ExchangeCategory, toNormalClothingExchange } from '../NormalClothingRules';
import { NormalClothingDialog, withLimitLabel } from './NormalClothingDialog';

/** Exchanges tokens for goods that aren't part of the event's outfit. */
export class NormalClothingShopDialog extends view(NormalClothingShopDialogUI, 0, NormalClothingDialog)<string> {
  protected override show({ activity, exchangeItem, exchanges }: NormalClothing): void {
    const { activityId } = activity;
    this.ui.list.array = exchangeRows(
      exchanges
        .filter(({ place }) => place === ExchangeCategory.shop)
        .map(toNormalClothingExchange)
        .map(withLimitLabel),
      {
        count: exchangeItem.of,
        buy: (refId, count) => NormalClothingProxy.re.requestNormalClothingExchange(activityId, refId, count),
      },
    );
  }
}
