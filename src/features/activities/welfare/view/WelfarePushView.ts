/*
 * Fills the tab's reward list from `subscriptionRewards` when the UI is set up; the invitation
 * dialog gets its rewards from the same function.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { WelfarePushViewUI } from '#ui/welfare/WelfarePushView';
import { subscriptionRewards } from './push';

/** Rewards for subscribing to the game's news. */
export class WelfarePushView extends view(WelfarePushViewUI, eOpenRefId.WeiXinPush) {
  protected override onInitUI(): void {
    this.ui.listReward.array = subscriptionRewards();
  }
}
