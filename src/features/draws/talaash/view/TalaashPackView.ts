import { KeyPackPage } from '#features/activities/activity/view/KeyPackPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KeyPackViewUI } from '#ui/activity/KeyPackView';
import { TalaashProxy, uselessKey } from '../TalaashProxy';

/** Gift packs with keys for the pet board. */
export class TalaashPackView extends view(KeyPackViewUI, eOpenRefId.Talaash, KeyPackPage) {
  static override readonly NAME: string = 'TalaashPackView';
  protected readonly records = TalaashProxy.re.records;
  protected readonly useless = uselessKey;
  protected readonly buy = TalaashProxy.re.buyGift;
}
