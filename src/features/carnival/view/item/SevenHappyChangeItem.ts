import { SevenHappyChangeItemUI } from '#ui/sevenHappy/item/SevenHappyChangeItem';
import { type Exchange, showExchange } from '../../../activity/view/showExchange';

/** Goods for the tokens of the carnival. */
export class SevenHappyChangeItem extends SevenHappyChangeItemUI {
  override $varName = 'SevenHappyChangeItem';

  set dataSource(exchange: Exchange | undefined) {
    if (exchange) showExchange(this, exchange);
  }
}
