import { ExchangeRowUI } from '#ui/frame/exchangeRow';
import { type ExchangeOffer, showExchange } from '../view/exchange';

/** List row that exchanges an activity's tokens for goods. */
export class ExchangeRow extends ExchangeRowUI {
  set dataSource(exchange: ExchangeOffer) {
    showExchange(this, exchange);
  }
}
