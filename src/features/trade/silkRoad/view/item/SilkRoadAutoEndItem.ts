import { Language } from '#framework/Language';
import { SilkRoadAutoEndItemUI } from '#ui/silkRoad/item/SilkRoadAutoEndItem';

/** Reason why the caravan's automatic trade ended. */
export enum eEnd {
  energy = 0,
  player = 1,
  refused = 2,
}

export class SilkRoadAutoEndItem extends SilkRoadAutoEndItemUI {
  show(reason: eEnd): void {
    const { zz96, zz97, caravanHeld } = Language;
    this.lbEnd.text = { [eEnd.energy]: zz96, [eEnd.player]: zz97, [eEnd.refused]: caravanHeld }[reason];
  }
}
