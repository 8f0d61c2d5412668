/*
 * Shows an invitation whose picture and button both lead to the theatre. A tap passes two checks,
 * first that the feature is open to the player and then that the season's activity is running,
 * before the main view opens and the popup goes away.
 */
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { popupHiddenToday } from '#features/activities/activity/popupHiddenToday';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdEnumActivityType } from '#protocol/net';
import { BuildingStarLoginPumpDialogUI } from '#ui/buildingStar/BuildingStarLoginPumpDialog';

/** Popup after login that invites the player to the theatre. Can be hidden for the rest of the day. */
export class BuildingStarLoginPumpDialog extends view(BuildingStarLoginPumpDialogUI, eOpenRefId.BuildingStar) {
  protected override onInitUI(): void {
    const { imgActivity, btnGo, boxSelect } = this.ui;
    // Ties the checkbox to a choice stored per day, under the key `Language.m123`.
    boxSelect.bind(popupHiddenToday(Language.m123));
    for (const control of [imgActivity, btnGo]) {
      control.on('click', this, () => {
        if (!OpenMgr.checkTipsOpen(eOpenRefId.BuildingStar)) return;
        if (DynamicActivityProxy.re.activityIsOpen(CmdEnumActivityType.buildingStar)) {
          pushView(control, 'BuildingStarMainView');
          // Only a successful visit closes the popup. If a check fails, it stays open.
          this.destroy();
        } else gameHooks.showTips(Language.p765);
      });
    }
  }
}
