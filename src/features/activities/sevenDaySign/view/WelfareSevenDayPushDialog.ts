/*
 * Fills the popup with the name of the advertised gift and leads to the sign-in tab of the welfare
 * dialog. Background and button act alike: they open that dialog and close this one.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { popupHiddenToday } from '#features/activities/activity/popupHiddenToday';
import { eWelfareType } from '#features/activities/welfare/welfareTabs';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { WelfarePushOneDialogUI } from '#ui/sevenDaySign/WelfarePushOneDialog';
import { ADVERTISED_GIFT_DAY } from '../SevenDaySignProxy';
import { SevenSignRefMgr } from '../SevenSignRefMgr';

/** Login popup that advertises the gift for the second day of the seven-day sign-in */
export class WelfareSevenDayPushDialog extends view(WelfarePushOneDialogUI) {
  static override readonly NAME: string = 'WelfareSevenDayPushDialog';

  protected override onInitUI(): void {
    const { imgBg, btnGo, boxSelect, lbGift } = this.ui;
    for (const control of [imgBg, btnGo]) {
      control.clickHandler = () => {
        pushView(control, 'WelfareDialog', [eWelfareType.sevenLogin]);
        this.destroy();
      };
    }
    // Uses the same key as `getSlap`, which reads this setting before it shows the popup. Change
    // the key in both places, or the checkbox no longer has an effect.
    boxSelect.bind(popupHiddenToday(Language.p834));
    const gift = ItemUtils.getItemName(Number(SevenSignRefMgr.it.getSevenSignRefById(ADVERTISED_GIFT_DAY)?.icon));
    lbGift.text = StringUtil.format(Language.secondDay, gift);
  }
}
