import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { ScoreRewardDialogUI } from '#ui/feast/ScoreRewardDialog';
import { FeastProxy } from '../FeastProxy';
import { FeastPage } from './FeastPage';
import { feastGoalRows } from './feastGoalRows';

/** Rewards for the number of feasts that all players have completed together. */
export class ScoreRewardDialog extends view(ScoreRewardDialogUI, eOpenRefId.Feast, FeastPage) {
  protected override updateUI(): void {
    const { re } = FeastProxy;
    this.ui.list.array = feastGoalRows(re.getFeastRefs(), Language.w132, {
      now: re.getLv(),
      taken: re.getFeastRewards(),
      hint: Language.w158,
      take: re.sendReceptionFeastCountReward,
    });
  }
}
