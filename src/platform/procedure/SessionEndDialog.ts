import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CommonAlertTopDialog } from '#kit/dialog/CommonAlertTopDialog';

/** Shows why the session has ended. Moves above views that open later, such as the end of a battle. */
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
