/*
 * Shows the subscription rewards with a button that leads to the matching tab of `WelfareDialog`.
 * An event announces that the dialog has closed, whether or not the player followed the
 * invitation.
 */
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { WelfarePushDialogUI } from '#ui/welfare/WelfarePushDialog';
import { eWelfareType } from '../welfareTabs';
import { subscriptionRewards } from './push';

/** Invites the player to subscribe to the game's news. */
export class WelfareWeiXinPushDialog extends view(WelfarePushDialogUI) {
  static override readonly NAME: string = 'WelfareWeiXinPushDialog';

  protected override onInitUI(): void {
    const { imgBg, listReward, imgGo } = this.ui;
    imgBg.skin = 'ui/welfare/push/wb_04.png';
    listReward.array = subscriptionRewards();
    imgGo.clickHandler = () => {
      // The new view is pushed first, because `imgGo` is part of this dialog and is destroyed
      // along with it.
      pushView(imgGo, 'WelfareDialog', [eWelfareType.WeiXinPush]);
      this.destroy();
    };
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.WEI_XIN_CLOSE);
  }
}
