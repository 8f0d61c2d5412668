import { KeyPackPage } from '#features/activities/activity/view/KeyPackPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CmdPayType } from '#protocol/net';
import { KeyPackViewUI } from '#ui/activity/KeyPackView';
import { FlopProxy, flopCost } from '../FlopProxy';
import { CARDS } from '../FlopRules';

/** Gifts with tickets. */
export class FlopGiftView extends view(KeyPackViewUI, eOpenRefId.Flop, KeyPackPage) {
  static override readonly NAME: string = 'FlopGiftView';
  protected readonly records = FlopProxy.re.records;
  protected override readonly payType = CmdPayType.flopType;
  protected readonly buy = FlopProxy.re.sendFlopTakeGiftReward;

  protected override get useless() {
    const flop = this.records.get();
    const [ticket] = flop && flop.indexMap.size >= CARDS ? flopCost(flop) : [];
    return ticket && { itemId: ticket.itemRefId, why: Language.y123 };
  }
}
