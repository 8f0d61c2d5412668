import { KeyPackPage } from '#features/activities/activity/view/KeyPackPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { KeyPackViewUI } from '#ui/activity/KeyPackView';
import { GlazedPagodaProxy, isWon } from '../GlazedPagodaProxy';

/** Gifts with bells. */
export class GlazedPagodaGiftView extends view(KeyPackViewUI, eOpenRefId.GlazedPagoda, KeyPackPage) {
  static override readonly NAME: string = 'GlazedPagodaGiftView';
  protected readonly records = GlazedPagodaProxy.re.records;
  protected readonly buy = GlazedPagodaProxy.re.sendBuyGift;

  protected override get useless() {
    const pagoda = this.records.get();
    return pagoda && isWon(pagoda) ? { itemId: GlazedPagodaProxy.itemId, why: Language.pagodaTop } : undefined;
  }
}
