import { CyclicityCollectItemUI } from '#ui/cyclicityActivity/item/CyclicityCollectItem';
import { type Exchange, showExchange } from '../../../activity/view/showExchange';

/** Goods for the fair's tokens. */
export class CyclicityCollectItem extends CyclicityCollectItemUI {
  override $varName = 'CyclicityCollectItem';

  set dataSource(exchange: Exchange | undefined) {
    if (exchange) showExchange(this, exchange);
  }
}
