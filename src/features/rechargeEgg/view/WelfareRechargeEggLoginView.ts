import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { open } from '#kit/view/tap';
import { CmdEnumActivityType } from '#protocol/net';
import { WelfRechargeEggLoginViewUI } from '#ui/welfare/rechargeEgg/WelfRechargeEggLoginView';
import { activityView } from '../../activity/view/activityView';
import { daysOf } from './daysOf';

const { rechargeEgg } = CmdEnumActivityType;

/** Tells of the eggs after a login. */
export class WelfareRechargeEggLoginView extends activityPage(
  WelfRechargeEggLoginViewUI,
  rechargeEgg,
  eOpenRefId.rechargeEgg,
) {
  static override readonly NAME: string = 'WelfareRechargeEggLoginView';

  protected override onInitUI(): void {
    const activity = activityView(this, rechargeEgg);
    if (!activity) return;
    const { imgEnter, lbDesc } = this.ui;
    lbDesc.text = daysOf(activity);
    imgEnter.clickHandler = () => {
      open(imgEnter, 'WelfareRechargeEggView');
      this.destroy();
    };
  }
}
