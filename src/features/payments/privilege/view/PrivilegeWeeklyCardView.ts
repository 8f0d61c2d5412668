import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { PrivilegeWeeklyCardViewUI } from '#ui/privilege/PrivilegeWeeklyCardView';
import { PrivilegeProxy } from '../PrivilegeProxy';

/** Lists the privileges for sale. Privileges for locked game features are left out. */
export class PrivilegeWeeklyCardView extends view(PrivilegeWeeklyCardViewUI, 0, BaseTabMediator) {
  protected override listens(): EventHandlers {
    const { SystemPrivilegeInfo, SystemPrivilegeBuyBc, SystemPrivilegeDailyReward, ProductInfo } = CmdCode;
    return onAny([SystemPrivilegeInfo, SystemPrivilegeBuyBc, SystemPrivilegeDailyReward, ProductInfo], this.updateUI);
  }

  protected override updateUI(): void {
    this.ui.list.array = PrivilegeProxy.re.getRefs();
  }
}
