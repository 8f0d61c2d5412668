/*
 * Fills the list from the view's arguments, one cell per reward record, using a fresh array
 * because the arguments are read-only.
 */
import { view } from '#framework/view/view';
import type { CmdObservatoryStageQuickReward } from '#protocol/net';
import { ObservatoryAutoRewardUI } from '#ui/observatory/ObservatoryAutoReward';

/** Rewards of quick attempts at a contest stage. */
export class ObservatoryAutoReward extends view(ObservatoryAutoRewardUI)<readonly CmdObservatoryStageQuickReward[]> {
  protected override updateUI(): void {
    this.ui.list.array = [...this.args];
  }
}
