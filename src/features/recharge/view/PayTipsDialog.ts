import { Language } from '#framework/Language';
import { type AlertArgs, CommonAlertDialog } from '#kit/dialog/CommonAlertDialog';

/** Tells where the payment goes on, before the platform takes over. */
export class PayTipsDialog extends CommonAlertDialog {
  static override readonly NAME: string = 'PayTipsDialog';

  protected override get alertArgs(): AlertArgs {
    const { zz28, zz29, zz30 } = Language;
    return [zz29, super.alertArgs[1], undefined, zz28, zz30, true];
  }
}
