import { ExchangeRowUI } from '#ui/frame/exchangeRow';
import { type Exchange, showExchange } from '../view/exchange';

/** List row that exchanges an activity's tokens for goods. */
export class ExchangeRow extends ExchangeRowUI {
  set dataSource(exchange: Exchange) {
    showExchange(this, exchange);
  }
}
