import { Language } from '#framework/Language';
import { type AlertArgs, CommonAlertDialog } from '#kit/dialog/CommonAlertDialog';

/** Notice before a payment: the player leaves the game to pay, and should return afterwards. */
export class PayTipsDialog extends CommonAlertDialog {
  static override readonly NAME: string = 'PayTipsDialog';

  protected override get alertArgs(): AlertArgs {
    const { zz28, zz29, zz30 } = Language;
    return { ...super.alertArgs, content: zz29, title: zz28, confirmTitle: zz30, isSingleBtn: true };
  }
}
