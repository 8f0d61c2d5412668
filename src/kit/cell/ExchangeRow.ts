import { ExchangeRowUI } from '#ui/frame/exchangeRow';
import { type Exchange, showExchange } from '../view/exchange';

/** Goods for tokens. */
export class ExchangeRow extends ExchangeRowUI {
  set dataSource(exchange: Exchange) {
    showExchange(this, exchange);
  }
}
