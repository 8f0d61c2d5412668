import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BuildingNewStarSchemeRankPreViewUI } from '#ui/buildingNewStar/BuildingNewStarSchemeRankPreView';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { showOtherLineUp } from './showOtherLineUp';

/** Shows the outfit and partners of a player in the audition ranking. The argument is the player's id. */
export class BuildingNewStarSchemeRankPreView extends view(
  BuildingNewStarSchemeRankPreViewUI,
  eOpenRefId.BuildingStar,
)<number> {
  protected override listens(): EventHandlers {
    return { [CmdCode.ItemBc]: () => this.ui.listClothing.refresh() };
  }

  protected override onInitUI(): void {
    void BuildingStarNewProxy.re
      .sendBuildingStarNewViewRankPlayer(this.args)
      .then(({ target }) => showOtherLineUp(this.ui, target));
  }
}
