import { RPMgr } from '#data/redpoint/RPMgr';
import { BuildingStarMainName as Door, BuildingStarTheatreMain as Place } from '#framework/enums/troupe';
import { BuildingStarScriptGagsShowTwoItemUI } from '#ui/buildingStar/item/BuildingStarScriptGagsShowTwoItem';
import { buildingStarCtrl } from '../../badges';

/** List row with two plays. The last row may have only one play. */
export class BuildingStarScriptGagsShowTwoItem extends BuildingStarScriptGagsShowTwoItemUI {
  /** Ids of the plays in this row, e.g. "1,2". */
  set dataSource(pair: string) {
    const plays = pair.split(',').map(Number);
    for (const [i, cell] of [this.view1, this.view2].entries()) {
      const play = plays[i];
      cell.visible = play !== undefined;
      if (play === undefined) continue;
      cell.setData(play);
      const { BuildingStar2: TROUPE, BuildingStar7: TASKS } = Place;
      RPMgr.setNode(cell, buildingStarCtrl.path(Door.BuildingStar2, TROUPE, TASKS, play));
    }
  }
}
