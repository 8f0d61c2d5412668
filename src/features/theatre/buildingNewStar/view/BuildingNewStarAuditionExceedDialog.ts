import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { closeAt } from '#kit/view/closeAt';
import { pushView } from '#kit/view/tap';
import { BuildingNewStarAuditionExceedDialogUI } from '#ui/buildingNewStar/BuildingNewStarAuditionExceedDialog';
import { thisWeek } from './weekDays';

/** Message that another player has overtaken this one in the heat ranking. */
export class BuildingNewStarAuditionExceedDialog extends view(
  BuildingNewStarAuditionExceedDialogUI,
  eOpenRefId.BuildingStar,
) {
  protected override onInitUI(): void {
    const { btnContinue, btnLater } = this.ui;
    closeAt(this, thisWeek().audition.end);
    btnLater.clickHandler = () => this.destroy();
    btnContinue.clickHandler = () => {
      pushView(btnContinue, 'BuildingNewStarAuditionView');
      this.destroy();
    };
  }
}
