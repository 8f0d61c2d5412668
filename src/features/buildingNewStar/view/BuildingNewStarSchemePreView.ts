/*
 * Requests a match report by the number passed as the view's argument, and draws its target when
 * the answer arrives. `onInitUI` ignores the result of the request, because the answer reaches the
 * view through `listens`, which hands `target` to `showTarget`.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Listens } from '#framework/facade/Bodies';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BuildingNewStarSchemePreViewUI } from '#ui/buildingNewStar/BuildingNewStarSchemePreView';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { showTarget } from './showTarget';

/** What somebody brought to a match, by the number of its report. */
export class BuildingNewStarSchemePreView extends view(BuildingNewStarSchemePreViewUI, eOpenRefId.BuildingStar)<
  number | bigint
> {
  protected override listens(): Listens {
    return { [CmdCode.BuildingStarNewViewReportTarget]: ({ target }) => showTarget(this.ui, target) };
  }

  protected override onInitUI(): void {
    void BuildingStarNewProxy.re.sendBuildingStarNewViewReportTarget(this.args);
  }
}
