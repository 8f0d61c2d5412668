import { KeyPackPage } from '#features/activities/activity/view/KeyPackPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KeyPackViewUI } from '#ui/activity/KeyPackView';
import { GlazedPagodaProxy, uselessBell } from '../GlazedPagodaProxy';

/** Gift packs with bells for the pagoda lottery. */
export class GlazedPagodaGiftView extends view(KeyPackViewUI, eOpenRefId.GlazedPagoda, KeyPackPage) {
  static override readonly NAME: string = 'GlazedPagodaGiftView';
  protected readonly records = GlazedPagodaProxy.re.records;
  protected readonly useless = uselessBell;
  protected readonly buy = GlazedPagodaProxy.re.sendBuyGift;
}
