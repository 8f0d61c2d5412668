import { KeyPackPage } from '#features/activities/activity/view/KeyPackPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { KeyPackViewUI } from '#ui/activity/KeyPackView';
import { isEmptied, TalaashProxy } from '../TalaashProxy';

/** Gifts with keys for the board. */
export class TalaashPackView extends view(KeyPackViewUI, eOpenRefId.Talaash, KeyPackPage) {
  static override readonly NAME: string = 'TalaashPackView';
  protected readonly records = TalaashProxy.re.records;
  protected readonly buy = TalaashProxy.re.buyGift;

  protected override get useless() {
    const board = this.records.get();
    return board && isEmptied(board) ? { itemId: TalaashProxy.itemId, why: Language.y123 } : undefined;
  }
}
