import { view } from '#framework/view/view';
import { AstrologyFeedbackUI } from '#ui/observatory/AstrologyFeedback';
import { ObservatoryProxy } from '../ObservatoryProxy';
import type { AstrologyGuest } from '../ObservatoryRefMgr';
import { AstrologyOutcome } from '../ObservatoryRules';
import { showAstrologyReward } from '../showAstrologyReward';
import { hasLeftObservatory } from './hasLeftObservatory';
import { showAstrologyGuest } from './showAstrologyGuest';

const ENDS: Readonly<Record<number, 'goodEnd' | 'badEnd' | 'normalEnd'>> = {
  [AstrologyOutcome.good]: 'goodEnd',
  [AstrologyOutcome.bad]: 'badEnd',
  [AstrologyOutcome.normal]: 'normalEnd',
};

const wordsOf = (guest: AstrologyGuest, ending: number): string => {
  const end = ENDS[ending];
  return end ? guest[end] : '';
};

/** Partner's words after an astrology question. Closing the view shows the player's reward. */
export class AstrologyFeedback extends view(AstrologyFeedbackUI)<readonly [guest: number, ending: number]> {
  protected override onInitUI(): void {
    const [refId, ending] = this.args;
    const refMgr = ObservatoryProxy.re.getRefMgr(ObservatoryProxy.re.curActivityId ?? '');
    const guest = refMgr?.getAstrologyGuestRef(refId);
    if (refMgr && guest) showAstrologyGuest(this.ui, refMgr.getConfigRef().type, guest, wordsOf(guest, ending));
    this.ui.mouseEnabled = true;
    this.ui.clickHandler = () => this.destroy();
  }

  protected override onClose(): void {
    if (!hasLeftObservatory()) showAstrologyReward();
  }
}
