import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { BargainUnlockStageViewUI } from '#ui/bargain/BargainUnlockStageView';

/** Announces that the next deal is unlocked. When this view closes, the main view selects that deal. */
export class BargainUnlockStageView extends view(BargainUnlockStageViewUI, eOpenRefId.acquisition) {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override finalClose(): void {
    AppFacade.it.eventAll(NotifyName.BargainUnlock);
  }
}
