import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BuildingNewStarSchemePreViewUI } from '#ui/buildingNewStar/BuildingNewStarSchemePreView';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { showOtherLineUp } from './showOtherLineUp';

/** Shows the opponent's outfit and partners in an audition match. The argument is the id of the match report. */
export class BuildingNewStarSchemePreView extends view(BuildingNewStarSchemePreViewUI, eOpenRefId.BuildingStar)<
  number | bigint
> {
  protected override onInitUI(): void {
    void BuildingStarNewProxy.re
      .sendBuildingStarNewViewReportTarget(this.args)
      .then(({ target }) => showOtherLineUp(this.ui, target));
  }
}
