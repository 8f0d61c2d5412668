import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CommonAlertTopDialog } from '#kit/dialog/CommonAlertTopDialog';

/** Says why the session is over. What still opens by itself, such as the end of a battle, comes below it. */
export class SessionEndDialog extends CommonAlertTopDialog {
  static override readonly NAME: string = 'SessionEndDialog';

  protected override listens(): EventHandlers {
    return {
      ...super.listens(),
      [NotifyName.OpenView]: (name) => {
        if (name !== SessionEndDialog.NAME) ViewMgr.it.push(SessionEndDialog, this.args);
      },
    };
  }
}
