import { view } from '#framework/view/view';
import type { CmdObservatoryStageQuickReward } from '#protocol/net';
import { ObservatoryAutoRewardUI } from '#ui/observatory/ObservatoryAutoReward';

/** What each of several tries brought. */
export class ObservatoryAutoReward extends view(ObservatoryAutoRewardUI)<readonly CmdObservatoryStageQuickReward[]> {
  protected override updateUI(): void {
    this.ui.list.array = [...this.args];
  }
}
