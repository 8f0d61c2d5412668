import { Language } from '#framework/Language';
import { type AlertArgs, CommonAlertDialog } from '#kit/dialog/CommonAlertDialog';

/** Explains that the payment continues outside the game. */
export class PayTipsDialog extends CommonAlertDialog {
  static override readonly NAME: string = 'PayTipsDialog';

  protected override get alertArgs(): AlertArgs {
    const { zz28, zz29, zz30 } = Language;
    return { ...super.alertArgs, content: zz29, title: zz28, confirmTitle: zz30, isSingleBtn: true };
  }
}
