import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { WelfarePushViewUI } from '#ui/welfare/WelfarePushView';
import { pushRewards } from './push';

/** What subscribing to the news of the street brings. */
export class WelfarePushView extends view(WelfarePushViewUI, eOpenRefId.WeiXinPush) {
  protected override onInitUI(): void {
    this.ui.listReward.array = pushRewards();
  }
}
