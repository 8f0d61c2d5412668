import { ExchangeRowUI } from '#ui/frame/exchangeRow';
import { type Exchange, showExchange } from '../view/exchange';

/** Goods for tokens. */
export class ExchangeRow extends ExchangeRowUI {
  override $varName = 'ExchangeRow';

  set dataSource(exchange: Exchange | undefined) {
    if (exchange) showExchange(this, exchange);
  }
}
