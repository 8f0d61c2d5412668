import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { closeAt } from '#kit/view/closeAt';
import { pushView } from '#kit/view/tap';
import { BuildingNewStarAuditionExceedDialogUI } from '#ui/buildingNewStar/BuildingNewStarAuditionExceedDialog';
import { newStarSchedule } from './weekDays';

/** Message that the player has lost a rank in the auditions to another player. */
export class BuildingNewStarAuditionExceedDialog extends view(
  BuildingNewStarAuditionExceedDialogUI,
  eOpenRefId.BuildingStar,
) {
  protected override onInitUI(): void {
    const { btnContinue, btnLater } = this.ui;
    closeAt(this, newStarSchedule().audition.end);
    btnLater.clickHandler = () => this.destroy();
    btnContinue.clickHandler = () => {
      pushView(btnContinue, 'BuildingNewStarAuditionView');
      this.destroy();
    };
  }
}
