import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { FeastRewardUI } from '#ui/feast/FeastReward';
import { FeastProxy } from '../FeastProxy';
import { FeastPage } from './FeastPage';
import { feastGoalRows } from './feastGoalRows';

/** Rewards for the number of times that the player has taken part in negotiations. */
export class FeastReward extends view(FeastRewardUI, eOpenRefId.Feast, FeastPage) {
  protected override updateUI(): void {
    const { re } = FeastProxy;
    this.ui.list.array = feastGoalRows(re.getNegotiaveCountRefs(), Language.w120, {
      now: re.getTotalNegotiaveCount(),
      taken: re.getNegotiaveRewards(),
      hint: Language.w157,
      take: re.sendReceptionNegotiaveCountReward,
    });
  }
}
