import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { pushView } from '#kit/view/tap';
import { CmdEnumActivityType } from '#protocol/net';
import { WelfRechargeEggLoginViewUI } from '#ui/rechargeEgg/WelfRechargeEggLoginView';

const { rechargeEgg } = CmdEnumActivityType;

/** Announces the egg activity after the login. */
export class WelfareRechargeEggLoginView extends activityPage(
  WelfRechargeEggLoginViewUI,
  rechargeEgg,
  eOpenRefId.rechargeEgg,
) {
  static override readonly NAME: string = 'WelfareRechargeEggLoginView';

  protected override onInitUI(): void {
    const activity = bindActivity(this, rechargeEgg);
    if (!activity) return;
    const { imgEnter, lbDesc } = this.ui;
    lbDesc.text = `${Language.p44}:${formatDateRange(activity.openTime, activity.closeTime)}`;
    imgEnter.clickHandler = () => {
      pushView(imgEnter, 'WelfareRechargeEggView');
      this.destroy();
    };
  }
}
