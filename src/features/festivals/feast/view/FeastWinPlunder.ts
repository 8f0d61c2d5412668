import { FightProxy } from '#features/story/battle/FightProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { FeastWinPlunderUI } from '#ui/feast/FeastWinPlunder';

/** Result of a successful plunder: the score that the player took from another player. */
export class FeastWinPlunder extends view(FeastWinPlunderUI, eOpenRefId.Feast) {
  protected override updateUI(): void {
    this.ui.lbScore.text = `+${FightProxy.re.customReward[0] ?? 0}`;
    celebrate(this.ui, 'great', 'zhandoushengli');
  }
}
