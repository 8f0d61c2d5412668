import { ItemUtils } from '#data/item/ItemUtils';
import { EasyPassExchangeItemUI } from '#ui/easyPass/item/EasyPassExchangeItem';
import { showExchange } from '../../../activity/view/showExchange';
import { EasyPassProxy } from '../../EasyPassProxy';
import type { ExchangeRow } from '../../Season';

/** Goods for the tokens of the pass. */
export class EasyPassExchangeItem extends EasyPassExchangeItemUI {
  override $varName = 'EasyPassExchangeItem';

  set dataSource(row: ExchangeRow | undefined) {
    if (!row) return;
    const { re } = EasyPassProxy;
    showExchange(this, {
      goods: ItemUtils.design2itemList(row.reward)[0]!,
      cost: ItemUtils.design2itemList(row.cost),
      left: re.exchangesLeft(row),
      exchange: (count) => re.sendDynamicEasyPassExchange(row.sort, count),
    });
  }
}
