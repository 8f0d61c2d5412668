import { Language } from '#framework/Language';
import { SilkRoadAutoEndItemUI } from '#ui/silkRoad/item/SilkRoadAutoEndItem';

/** Reason why the caravan's automatic trade ended. */
export enum eAutoTradeEnd {
  energy = 0,
  player = 1,
  refused = 2,
}

export class SilkRoadAutoEndItem extends SilkRoadAutoEndItemUI {
  show(reason: eAutoTradeEnd): void {
    const { zz96, zz97, caravanHeld } = Language;
    this.lbEnd.text = {
      [eAutoTradeEnd.energy]: zz96,
      [eAutoTradeEnd.player]: zz97,
      [eAutoTradeEnd.refused]: caravanHeld,
    }[reason];
  }
}
