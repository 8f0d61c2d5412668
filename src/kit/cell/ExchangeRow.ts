import { ExchangeRowUI } from '#ui/frame/exchangeRow';
import { type ExchangeOffer, showExchange } from '../view/exchange';

/** List row with an offer to exchange an activity's tokens for goods. */
export class ExchangeRow extends ExchangeRowUI {
  set dataSource(exchange: ExchangeOffer) {
    showExchange(this, exchange);
  }
}
